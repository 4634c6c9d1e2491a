#include "model/match/requests.h"

#include "model/analytics/records.h"
#include "model/match/responses.h"
#include "model/request_catalogue.h"
#include "model/request_table.h"

REQUEST_TABLE(MATCH_REQUESTS, AddLagFeedbackRequest, GetMatchHistoryRequest, GetLastMatchRequest,
              SaveMatchRecordRequest, GetMatchRecordRequest, SetMatchReplayExistsRequest,
              AddVexoAnalyticsEventRequest, GetVexoTvMatchRequest)
