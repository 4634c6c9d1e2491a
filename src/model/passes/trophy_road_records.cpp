#include "model/passes/trophy_road_records.h"

#include "model/account/user_records.h"
#include "model/known.h"
#include "model/leagues/types.h"
#include "model/record_table.h"

RECORD_TABLE(TrophyRoadBadge, TrophyRoadPoint, TrophyRoadReward)

const TrophyBadgeType* TrophyRoadBadge::GetBadgeType() const { return TrophyBadgeType::GetById(id); }

bool TrophyRoadReward::IsReached() const {
  return GetUser() && GetUser()->maxTrophyRoadTrophy >= GetTrophy();
}
