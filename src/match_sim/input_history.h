#pragma once

#include <vector>

#include "match_sim/sim_player.h"

// What a player's inputs are told by, so that none is missed on a line that loses some: the newest ones, and of those
// before them the ones with which the controls changed. Whoever hears of them goes on with the last one in between
// (InputBuffer), and so a message says all about the last third of a second.
class InputHistory {
 public:
  explicit InputHistory(int newestCount);

  int newestCount;  // how many are told whatever they say

  void Add(const SimInput& input);                                // once a tick
  const std::vector<SimInput>& GetTold() const { return mTold; }  // the oldest first

 private:
  static constexpr int LENGTH = 20;  // ticks

  std::vector<SimInput> mInputs, mTold;
};
