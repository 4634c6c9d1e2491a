#pragma once

#include <vector>

// Where a number stands on a road of steps, which rise.
struct RoadPlace {
  RoadPlace(const std::vector<int>& steps, int value);

  int step = -1;         // the last one reached
  int from = 0, to = 0;  // the stretch that it is on: behind the last step still the one that leads there
  float share = 0;       // of that stretch, from 0 to 1
  bool isEnd = false;    // the last step is reached

  // In columns from the middle of the first one. The way to the first step is half a column long.
  float GetColumn() const;
};
