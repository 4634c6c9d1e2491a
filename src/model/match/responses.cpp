#include "model/match/responses.h"

#include "model/match/history_records.h"
#include "model/record_table.h"

RECORD_TABLE(GetLastMatchResponse, GetVexoTvMatchResponse, GetMatchHistoryResponse, GetMatchRecordResponse)

Ref<MatchRecordData> GetMatchRecordResponse::GetMatchRecordData() const {
  return FromJson<MatchRecordData>(data);
}
