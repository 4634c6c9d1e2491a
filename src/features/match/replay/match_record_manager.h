#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

class MatchRecorder;
struct MatchRecordData;

// Records the ranked matches that this device plays by itself, so that they can be seen again:
//   1. A record is opened when such a match starts, if the servers want it.
//   2. Each tick adds a snapshot, with what the players have said since the one before.
//   3. It is closed a moment after the match, packed on the other thread and sent. The backend hears of it when its
//      server has it.
class MatchRecordManager final : public BaseManager<MatchRecordManager>, public GameListener {
 public:
  static constexpr float SENDING_DELAY = 2;  // seconds after the end of the match

  void OnSimulateTick();

  void Hear(Ears& on) override;
  void OnGameMeJoined(const Ref<Match>& match) override;
  void OnGameMatchStarting() override;
  void OnGameGoal(const Ref<Score>& score) override;
  void OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                            const Ref<ScoresData>& scoresData) override;

 private:
  void CloseRecord(int matchId);

  Ref<MatchRecordData> mMatchRecordData;  // null while nothing is recorded, like the next
  Ref<MatchRecorder> mRecorder;
};
