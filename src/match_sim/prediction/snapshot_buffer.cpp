/*
 * Keeps match states sorted by frame in one vector: the first mCount are in use and the rest are
 * spares, so removing only reorders states or lowers the count.
 */
#include "match_sim/prediction/snapshot_buffer.h"

#include <algorithm>

MatchState* SnapshotBuffer::Find(int frame) {
  for (int i = 0; i < mCount; i++) {
    if (Get(i).frame == frame) return &Get(i);
  }
  return nullptr;
}

namespace {

// With room for all that a crowd around the ball brings, so that no tick has to make any.
MatchState MakeRoomyState() {
  MatchState state;
  state.players.reserve(16);
  for (std::vector<int>& insiders : state.insiders) insiders.reserve(16);
  state.touches.reserve(64);
  return state;
}

}  // namespace

// Apart from the frame, the state still holds what its last use left, so the caller must write all
// of it.
MatchState& SnapshotBuffer::Add(int frame) {
  if (mCount == int(mStates.size())) mStates.push_back(MakeRoomyState());
  int place = mCount++;
  while (place > 0 && Get(place - 1).frame > frame) {
    std::swap(Get(place - 1), Get(place));
    place--;
  }
  Get(place).frame = frame;
  return Get(place);
}

void SnapshotBuffer::RemoveOlds(int frame) {
  int olds = 0;
  while (olds < mCount && Get(olds).frame < frame) olds++;
  // With frames 5, 6, 7 and a limit of 7 this gives 7, 5, 6 and a count of 1: the two old states
  // become spares.
  std::rotate(mStates.begin(), mStates.begin() + olds, mStates.begin() + mCount);
  mCount -= olds;
}

void SnapshotBuffer::RemoveNews(int frame) {
  while (mCount > 0 && Last().frame > frame) mCount--;
}
