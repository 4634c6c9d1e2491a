#pragma once

#include "model/response.h"

struct MatchHistoryItem;
struct MatchRecordData;

// Played matches.

struct GetLastMatchResponse : BaseResponse {
  RECORD(GetLastMatchResponse)
  FIELD(Ref<MatchHistoryItem>, match)
};

struct GetVexoTvMatchResponse : BaseResponse {
  RECORD(GetVexoTvMatchResponse)
  FIELD(Ref<MatchHistoryItem>, match)
};

struct GetMatchHistoryResponse : BaseResponse {
  RECORD(GetMatchHistoryResponse)
  FIELD(List<Ref<MatchHistoryItem>>, matches)
};

struct GetMatchRecordResponse : BaseResponse {
  RECORD(GetMatchRecordResponse)
  FIELD(Text, data)  // a MatchRecordData as JSON

  Ref<MatchRecordData> GetMatchRecordData() const;
};
