#pragma once

#include <string>

#include "match_sim/match_run.h"
#include "model/match/messages.h"
#include "model/match/record_snapshot.h"

// Writes down a match, tick by tick. What happens between two ticks belongs to the later one.
class MatchRecorder {
 public:
  void AddEmoji(const Ref<EmojiData>& emoji) { mSnapshot.emojiDatas.push_back(emoji); }
  void AddShout(const Ref<ShoutData>& shout) { mSnapshot.shoutDatas.push_back(shout); }
  void AddGoalEmoji(const Ref<GoalEmojiData>& emoji) { mSnapshot.goalEmojiDatas.push_back(emoji); }
  void AddGoal() { mSnapshot.isScored = true; }

  void OnTick(const MatchWorld& world, const Match& match);

  // The binary form of a MatchRecordSnapshotList.
  std::string Finish() const;

 private:
  MatchRecordSnapshot mSnapshot;  // the next one; its parts are used again
  std::string mSnapshots;         // those that are finished, which take far less room as bytes
};
