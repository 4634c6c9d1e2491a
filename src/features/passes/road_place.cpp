#include "features/passes/road_place.h"

#include <algorithm>

RoadPlace::RoadPlace(const std::vector<int>& steps, int value) {
  const int count = int(steps.size());
  if (count == 0) return;
  step = int(std::ranges::upper_bound(steps, value) - steps.begin()) - 1;
  const int next = std::min(step + 1, count - 1);
  from = next > 0 ? steps[next - 1] : 0;
  to = steps[next];
  share = step == count - 1 ? 1
          : to > from       ? std::clamp(float(value - from) / float(to - from), 0.f, 1.f)
                            : 0;
  isEnd = step == count - 1;
}

float RoadPlace::GetColumn() const {
  if (isEnd) return float(step);
  return step < 0 ? (share - 1) / 2 : float(step) + share;
}
