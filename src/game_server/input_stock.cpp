#include "game_server/input_stock.h"

#include <algorithm>
#include <cstdint>

void InputStock::Add(const SimInput& input) {
  const int first = mIsInUse ? GetDueId() : mInputs.empty() ? input.id : mInputs.front().id;
  const bool isFarOff = input.id <= mCurrent.id || int64_t(input.id) - first > LARGEST_SIZE;
  if (isFarOff || GetSize() == LARGEST_SIZE) return;
  const auto place = std::ranges::lower_bound(mInputs, input.id, {}, &SimInput::id);
  if (place == mInputs.end() || place->id != input.id) mInputs.insert(place, input);
}

const SimInput& InputStock::Use() {
  if (!mIsInUse && GetSize() < 2) return mCurrent;
  const int dueId = mIsInUse ? GetDueId() : mInputs.front().id;
  mIsInUse = true;
  const auto isUsedUp = [&](const SimInput& input) {
    return input.id < dueId && input.HasSameControls(mCurrent);
  };
  const auto next = std::ranges::find_if_not(mInputs, isUsedUp);
  if (next != mInputs.end() && next->id <= dueId) {
    mCurrent = *next;
    mCurrent.applyCount = 1;
    mInputs.erase(mInputs.begin(), next + 1);
  } else {
    mInputs.erase(mInputs.begin(), next);
    mCurrent.applyCount = std::min(mCurrent.applyCount + 1, INT16_MAX);  // as many as a snapshot can tell
  }
  return mCurrent;
}
