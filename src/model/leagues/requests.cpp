#include "model/leagues/requests.h"

#include "model/clubs/responses.h"
#include "model/leagues/responses.h"
#include "model/request_catalogue.h"
#include "model/request_table.h"
#include "model/rewards/responses.h"

REQUEST_TABLE(PROGRESSION_REQUESTS, GetLeaguesRequest, GetTrophyRoadBadgesRequest,
              GetAllRegionsUserLeaderboardRequest, GetAllRegionsClubLeaderboardRequest,
              GetAllRegionsGoalLeaderboardRequest, GetMyRegionUserLeaderboardRequest,
              GetMyRegionClubLeaderboardRequest, GetMyRegionGoalLeaderboardRequest,
              GetMyUserLeaderboardRequest, GetMyClubLeaderboardRequest, GetMyGoalLeaderboardRequest,
              GetActiveSeasonRequest, GetTrophyRoadRewardsRequest, CollectTrophyRewardRequest, GetPassRequest,
              ClaimPassRewardRequest)
