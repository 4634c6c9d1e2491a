#include "model/responses/match_responses.h"

#include "model/league_records.h"
#include "model/match_history_records.h"
#include "model/record_table.h"

RECORD_TABLE(GetLastMatchResponse, GetVexoTvMatchResponse, GetMatchHistoryResponse, GetMatchRecordResponse,
             GetUserLeaderboardResponse, GetGoalLeaderboardResponse)

Ref<MatchRecordData> GetMatchRecordResponse::GetMatchRecordData() const {
  return FromJson<MatchRecordData>(data);
}
