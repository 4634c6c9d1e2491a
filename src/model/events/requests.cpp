#include "model/events/requests.h"

#include "model/events/responses.h"
#include "model/leagues/types.h"
#include "model/request_catalogue.h"
#include "model/request_table.h"
#include "model/rewards/responses.h"
#include "model/shop/product_types.h"

REQUEST_TABLE(EVENT_REQUESTS, GetGameEventsRequest, GetDifferentTargetEventDetailsRequest,
              ClaimDifferentTargetEventRewardRequest, GetSingleTargetEventDetailsRequest,
              ClaimSingleTargetEventRewardRequest, GetHeroEventDetailsRequest, ClaimHeroEventRewardRequest,
              GetDailyEventDetailsRequest, ClaimDailyEventRewardRequest, GetDailyLeagueEventDetailsRequest,
              ClaimDailyLeagueEventRewardRequest, JoinDailyLeagueEventRequest,
              DailyLeagueEventKeepStreakRequest, GetSingleTargetEventLeaderboardRequest,
              GetMyUserSingleTargetEventLeaderboardRequest, GetHeroEventLeaderboardRequest,
              GetMyUserHeroEventLeaderboardRequest, ClaimSingleTargetEventLeaderboardRewardRequest,
              ClaimHeroEventLeaderboardRewardRequest, GetPickTheWinnerEventDetailsRequest,
              GuessMatchPickTheWinnerEventRequest, CollectPickTheWinnerEventRewardRequest,
              GetPickTheWinnerEventLeaderboardRequest)
