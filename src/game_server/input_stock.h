#pragma once

#include <vector>

#include "match_sim/sim_player.h"

// The inputs of one player as the server uses them: one in each tick, in the order of their ids, although they
// arrive early, late, twice or never.
//   1. Use begins when two are in stock, so that the next may be a little late.
//   2. A tick whose input isn't there repeats the last one and counts that (applyCount). It stands for the id
//      that was due.
//   3. An input that comes after its tick is used up by that, unless its buttons are others: then it is the
//      next one, and all after it wait a tick longer. No press of a button is lost.
class InputStock {
 public:
  void Add(const SimInput& input);
  // Once a tick: the input to play. Until use begins it has the id 0 and isn't counted.
  const SimInput& Use();
  int GetSize() const { return int(mInputs.size()); }

 private:
  static constexpr int LARGEST_SIZE = 100;

  int GetDueId() const { return mCurrent.id + mCurrent.applyCount; }

  std::vector<SimInput> mInputs;  // by id
  SimInput mCurrent;
  bool mIsInUse = false;
};
