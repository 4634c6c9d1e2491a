#pragma once

#include "match_sim/match_run.h"
#include "match_sim/record/recorded_match.h"

// Plays a recorded match on a run, in place of its ticks. Each snapshot puts players and ball where the record says,
// and leaves the events that the tick had: kicks, sprints, and the hits that physics finds in it.
class MatchPlayback {
 public:
  // The run has the record's map and no referee.
  MatchPlayback(MatchRun& run, const RecordedMatch& match) : mRun(run), mMatch(match) {}

  void Show(size_t index);

 private:
  void SetPlayers(const MatchRecordSnapshot& snapshot, const MatchRecordSnapshot& next);
  void SetBall(const MatchRecordSnapshot& snapshot);
  void RaiseEvents(const MatchRecordSnapshot& snapshot);
  void Raise(MatchEvent::Type type, const MatchRecordPlayerState& player, KickState kick);

  MatchRun& mRun;
  const RecordedMatch& mMatch;
  MatchState mState;  // scratch
};
