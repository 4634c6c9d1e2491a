#pragma once

#include "model/match/records.h"
#include "model/match/types.h"

// Counts the seconds of a match while the ball is in play and nobody has paused it. What is left of a second
// when the game state changes is lost, and a pause owes none.
class MatchClock {
 public:
  // At every change of the game state, and whenever the match's time is set. `now` is the game's time in
  // seconds.
  void Stamp(float now) { mLastUpdateTime = now; }

  // Every frame; true when the match is a second older.
  bool Update(Match& match, float now) {
    if (match.GetGameState() != GameState::PLAYING) return false;
    if (match.gamePlayState != GamePlayState::RESUMED) mLastUpdateTime = now;
    if (now - mLastUpdateTime < 1) return false;
    mLastUpdateTime = now;
    match.currentTime++;
    return true;
  }

 private:
  float mLastUpdateTime = 0;
};
