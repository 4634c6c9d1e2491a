#include "model/requests/event_requests.h"

#include "model/product_types.h"
#include "model/progression_types.h"
#include "model/request_table.h"
#include "model/requests/catalogue.h"
#include "model/responses/event_responses.h"
#include "model/responses/reward_responses.h"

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
