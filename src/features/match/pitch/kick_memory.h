#pragma once

#include <map>

// Tells real kicks from those that a match runs again while it waits for the server: the same kick comes with
// the same input, and shortly after itself.
class KickMemory {
 public:
  static constexpr int LEAST_FRAMES = 11;  // real steps between two kicks of a player

  // True once for each kick.
  bool IsNew(int playerId, int frame, int inputId) {
    auto [last, isFirst] = mLastKicks.try_emplace(playerId, Kick{frame, inputId});
    if (isFirst) return true;
    if (frame - last->second.frame < LEAST_FRAMES || inputId <= last->second.inputId) return false;
    last->second = {frame, inputId};
    return true;
  }
  void Forget(int playerId) { mLastKicks.erase(playerId); }

 private:
  struct Kick {
    int frame, inputId;
  };
  std::map<int, Kick> mLastKicks;
};
