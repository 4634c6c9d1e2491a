#pragma once

#include "engine/clock.h"

// People tap twice by accident. What a tap brings up in its own place mustn't take the second one.
class TapGuard {
 public:
  void Start() { mStart = Clock::GetTime(); }
  bool IsSecondTap() const { return Clock::GetTime() - mStart < DOUBLE_TAP_SECONDS; }

 private:
  static constexpr double DOUBLE_TAP_SECONDS = 0.7;
  double mStart = -DOUBLE_TAP_SECONDS;
};
