#include "model/leagues/trophy_road_records.h"

#include "model/record_table.h"

RECORD_TABLE(TrophyRoadBadge, TrophyRoadPoint, TrophyRoadReward)
