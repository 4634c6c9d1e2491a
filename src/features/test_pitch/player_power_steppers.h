#pragma once

#include "ui/widgets/increase_decrease_view.h"

struct PlayerPower;

// The steppers of the template PlayerPowerPanel, for what a player can do.
class PlayerPowerSteppers {
 public:
  static void Prepare(const BaseController& panel, IncreaseDecreaseView::Listener& listener);
  static void Show(const BaseController& panel, const PlayerPower& power);
  // With the values that they show; false while one of them is 0.
  static bool Read(const BaseController& panel, PlayerPower& power);
  // False for a stepper of something else.
  static bool Change(const IncreaseDecreaseView& view, float value, PlayerPower& power);
};
