#include "model/leagues/responses.h"

#include "model/leagues/records.h"
#include "model/passes/records.h"
#include "model/passes/trophy_road_records.h"
#include "model/record_table.h"

RECORD_TABLE(GetActiveSeasonResponse, GetLeaguesResponse, GetPassResponse, GetTrophyRoadBadgesResponse,
             GetTrophyRoadRewardsResponse, GetUserLeaderboardResponse, GetGoalLeaderboardResponse)
