#include "model/responses/progression_responses.h"

#include "model/league_records.h"
#include "model/pass_records.h"
#include "model/record_table.h"
#include "model/trophy_road_records.h"

RECORD_TABLE(GetActiveSeasonResponse, GetLeaguesResponse, GetPassResponse, GetTrophyRoadBadgesResponse,
             GetTrophyRoadRewardsResponse)
