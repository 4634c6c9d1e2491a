#pragma once

#include <optional>

#include "model/match/history_records.h"
#include "model/match/record_snapshot.h"

// A match record that has been unpacked and checked once. Whoever plays it may rely on a map that exists, at least one
// snapshot, a ball in each, and players that the record knows. Goals may lack their scorer.
struct RecordedMatch {
  // More than the longest match unpacks to.
  static constexpr size_t MAX_SIZE = 32 << 20;  // bytes

  // None for what can't be played.
  static std::optional<RecordedMatch> Read(const Ref<MatchRecordData>& data);

  Ref<MatchRecordData> data;
  List<Ref<MatchRecordSnapshot>> snapshots;
};
