#include "model/requests/match_requests.h"

#include "model/analytics_records.h"
#include "model/request_table.h"
#include "model/requests/catalogue.h"
#include "model/responses/match_responses.h"

REQUEST_TABLE(MATCH_REQUESTS, AddLagFeedbackRequest, GetMatchHistoryRequest, GetLastMatchRequest,
              SaveMatchRecordRequest, GetMatchRecordRequest, SetMatchReplayExistsRequest,
              AddVexoAnalyticsEventRequest, GetVexoTvMatchRequest)
