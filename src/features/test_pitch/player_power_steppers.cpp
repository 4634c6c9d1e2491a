/*
 * Binds each stepper view to a field of PlayerPower through one table, which all four functions go
 * through. A new stepper needs just a row here and a node of that name in the panel.
 */
#include "features/test_pitch/player_power_steppers.h"

#include <algorithm>

#include "model/match/records.h"

namespace {

struct Stepper {
  const char* name;
  // A pointer to a member, so one loop can reach a different field for each row.
  float PlayerPower::* value;
  float min, max, step;
};
constexpr Stepper STEPPERS[] = {
    {"KickStrength", &PlayerPower::kickStrength, 0, 9999, 1},
    {"PowerKickStrength", &PlayerPower::powerKickStrength, 0, 9999, 1},
    {"Mass", &PlayerPower::mass, 0.01f, 10, 0.01f},
    {"PlayerSpeed", &PlayerPower::playerSpeed, 1, 100, 0.1f},
    {"SprintSpeed", &PlayerPower::sprintSpeed, 1, 100, 0.1f},
    {"SprintDuration", &PlayerPower::sprintDuration, 1, 100, 0.1f},
    {"Size", &PlayerPower::playerSize, 0.1f, 10, 0.01f},
};

}  // namespace

void PlayerPowerSteppers::Prepare(const BaseController& panel, IncreaseDecreaseView::Listener& listener) {
  for (const Stepper& stepper : STEPPERS) {
    auto& view = panel.Find<IncreaseDecreaseView>(stepper.name);
    view.SetListener(&listener);
    view.SetMinMaxValue(stepper.min, stepper.max);
    view.SetStepValue(stepper.step);
  }
}

void PlayerPowerSteppers::Show(const BaseController& panel, const PlayerPower& power) {
  for (const Stepper& stepper : STEPPERS)
    panel.Find<IncreaseDecreaseView>(stepper.name).SetCurrentValue(power.*stepper.value);
}

bool PlayerPowerSteppers::Read(const BaseController& panel, PlayerPower& power) {
  // Stops at the first 0 and leaves the later fields unread: with KickStrength at 0, Mass isn't
  // filled. So the power is of use only if the result is true.
  return std::ranges::all_of(STEPPERS, [&](const Stepper& stepper) {
    return (power.*stepper.value = panel.Find<IncreaseDecreaseView>(stepper.name).GetCurrentValue()) != 0;
  });
}

bool PlayerPowerSteppers::Change(const IncreaseDecreaseView& view, float value, PlayerPower& power) {
  // The name of the view's node decides, so a stepper for anything else mustn't bear a name from
  // the table.
  const auto* stepper = std::ranges::find(STEPPERS, view.GetNode().GetName(), &Stepper::name);
  if (stepper == std::end(STEPPERS)) return false;
  power.*stepper->value = value;
  return true;
}
