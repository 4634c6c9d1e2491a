#pragma once

#include <vector>

#include "match_sim/match_world.h"

// States of the match in the order of their frames, one for each. What is removed is kept for the next that is
// added, so that nothing is allocated once the buffer has had its size.
class SnapshotBuffer {
 public:
  int GetCount() const { return mCount; }
  bool IsEmpty() const { return mCount == 0; }
  MatchState& First() { return mStates[0]; }
  MatchState& Last() { return mStates[size_t(mCount - 1)]; }
  MatchState& Get(int index) { return mStates[size_t(index)]; }
  MatchState* Find(int frame);

  // One to write the frame's state to; the place is that of the frame.
  MatchState& Add(int frame);
  void RemoveOlds(int frame);  // those before it
  void RemoveNews(int frame);  // those after it
  void Clear() { mCount = 0; }

 private:
  std::vector<MatchState> mStates;  // the spare ones last
  int mCount = 0;
};
