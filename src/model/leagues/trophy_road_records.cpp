#include "model/leagues/trophy_road_records.h"

#include "model/leagues/types.h"
#include "model/record_table.h"

RECORD_TABLE(TrophyRoadBadge, TrophyRoadPoint, TrophyRoadReward)

const TrophyBadgeType* TrophyRoadBadge::GetBadgeType() const { return TrophyBadgeType::GetById(id); }
