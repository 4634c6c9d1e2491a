#include "match_sim/input_history.h"

#include <algorithm>

InputHistory::InputHistory(int newestCount) : mNewestCount(std::max(newestCount, 0)) {
  mInputs.reserve(size_t(mNewestCount + LENGTH));
  mTold.reserve(mInputs.capacity());
}

void InputHistory::Add(const SimInput& input) {
  if (mInputs.size() == mInputs.capacity()) mInputs.erase(mInputs.begin());
  mInputs.push_back(input);
  mTold.clear();
  for (size_t i = 0; i < mInputs.size(); i++) {
    const bool isNew = int(mInputs.size() - i) <= mNewestCount;
    const bool isChange = i > 0 && !mInputs[i].HasSameControls(mInputs[i - 1]);
    if (isNew || isChange) mTold.push_back(mInputs[i]);
  }
}
