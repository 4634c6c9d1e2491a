#pragma once

#include <vector>

#include "engine/action.h"

// Times pieces of code while the game runs; the results are lines of the log.
class ProfileWatch {
 public:
  struct MeasureAction {
    Action action;
    int callCount = 1;
    void Invoke() const {
      for (int i = 0; i < callCount; i++) action();
    }
  };

  static void MeasureProcessWithStopwatch(const std::vector<Action>& actions);
  static void MeasureProcessWithStopwatch(const std::vector<MeasureAction>& actions);
  static void MeasureProcessWithRealTime(const std::vector<Action>& actions);
};
