/*
 * Keeps the latest inputs and rebuilds mTold from them at every Add: the newest ones, and older
 * ones whose controls differ from the input before.
 */
#include "match_sim/input_history.h"

#include <algorithm>

InputHistory::InputHistory(int newestCount) : newestCount(newestCount) {
  mInputs.reserve(size_t(std::max(newestCount, 0) + LENGTH));
  mTold.reserve(mInputs.capacity());
}

void InputHistory::Add(const SimInput& input) {
  while (int(mInputs.size()) >= std::max(newestCount, 0) + LENGTH) mInputs.erase(mInputs.begin());
  mInputs.push_back(input);
  mTold.clear();
  for (size_t i = 0; i < mInputs.size(); i++) {
    // Of 10 inputs with a newestCount of 3, the indices 7 to 9 are new; with 0 or less, none is.
    const bool isNew = int(mInputs.size() - i) <= newestCount;
    const bool isChange = i > 0 && !mInputs[i].HasSameControls(mInputs[i - 1]);
    if (isNew || isChange) mTold.push_back(mInputs[i]);
  }
}
