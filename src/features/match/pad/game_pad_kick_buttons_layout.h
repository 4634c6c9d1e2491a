#pragma once

#include "core/controller/base_controller.h"
#include "features/match/pad/input_button.h"
#include "model/match/types.h"

// The three hold buttons, as the kick and the sprint of a tick's input.
class GamePadKickButtonsLayout final : public BaseController {
 public:
  // A power kick wins over a kick. A new press needs a moment since the last one, and since the sprint button
  // was held; one that is held goes on.
  KickState GetKickState();
  SprintState GetSprintState();

 private:
  Child<InputButton> ibKick{this, "Kick"};
  Child<InputButton> ibPowerKick{this, "PowerKick"};
  Child<InputButton> ibSprint{this, "Sprint"};
  KickState mPreviousKickState = KickState::UP;
  double mLastTapTime = 0;
};
