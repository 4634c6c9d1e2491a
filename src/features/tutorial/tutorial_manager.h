#pragma once

#include "core/controller/base_manager.h"

// Leads newcomers through their first matches. Still to come: so far everybody has it behind them.
class TutorialManager final : public BaseManager<TutorialManager> {
 public:
  static bool IsUITutorialAvailable() { return false; }  // the screens are being explained
  static bool IsTutorialCompleted() { return true; }
};
