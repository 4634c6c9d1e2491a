#include "model/requests/progression_requests.h"

#include "model/request_table.h"
#include "model/requests/catalogue.h"
#include "model/responses/club_responses.h"
#include "model/responses/match_responses.h"
#include "model/responses/progression_responses.h"
#include "model/responses/reward_responses.h"

REQUEST_TABLE(PROGRESSION_REQUESTS, GetLeaguesRequest, GetTrophyRoadBadgesRequest,
              GetAllRegionsUserLeaderboardRequest, GetAllRegionsClubLeaderboardRequest,
              GetAllRegionsGoalLeaderboardRequest, GetMyRegionUserLeaderboardRequest,
              GetMyRegionClubLeaderboardRequest, GetMyRegionGoalLeaderboardRequest,
              GetMyUserLeaderboardRequest, GetMyClubLeaderboardRequest, GetMyGoalLeaderboardRequest,
              GetActiveSeasonRequest, GetTrophyRoadRewardsRequest, CollectTrophyRewardRequest, GetPassRequest,
              ClaimPassRewardRequest)
