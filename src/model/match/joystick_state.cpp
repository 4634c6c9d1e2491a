#include "model/match/joystick_state.h"

#include <cmath>

namespace {

// A shorter push counts as none.
constexpr float SHORTEST = 0.00001F;
constexpr float TO_DEGREES = 57.29578F;
constexpr float TO_RADIANS = 0.017453292F;

JoystickState BuildSector(int index) {
  const float width = 360.0F / JoystickState::STATE_COUNT;
  const float offset = 360 - width / 2;
  JoystickState sector;
  sector.id = static_cast<std::uint8_t>(index);
  sector.startAngle = std::fmod(offset + width * static_cast<float>(index), 360.0F);
  sector.endAngle = std::fmod(offset + width * static_cast<float>(index + 1), 360.0F);
  // Sector 0 reaches across straight up, so the mean of its borders would point down.
  const bool wraps = sector.endAngle < sector.startAngle;
  const float middle = wraps ? 90 : std::fmod(360 - ((sector.startAngle + sector.endAngle) / 2 - 90), 360.0F);
  sector.x = static_cast<float>(std::cos(static_cast<double>(middle) * TO_RADIANS));
  sector.y = static_cast<float>(std::sin(static_cast<double>(middle) * TO_RADIANS));
  sector.angle = std::atan2(sector.y, sector.x) * TO_DEGREES;
  return sector;
}

std::array<JoystickState, JoystickState::STATE_COUNT + 1> BuildStates() {
  std::array<JoystickState, JoystickState::STATE_COUNT + 1> states;
  for (int i = 0; i < JoystickState::STATE_COUNT; ++i) states[i] = BuildSector(i);
  return states;
}

}  // namespace

const std::array<JoystickState, JoystickState::STATE_COUNT + 1> JoystickState::STATES = BuildStates();
const JoystickState* const JoystickState::UP = &STATES[STATE_COUNT];

const JoystickState* JoystickState::GetById(int id) {
  if (id >= 0 && id < STATE_COUNT) return &STATES[id];
  return id == UP->id ? UP : nullptr;
}

const JoystickState* JoystickState::GetByXYValues(float x, float y) {
  const float length = std::sqrt(x * x + y * y);
  // Written so that a stick that reports no number counts as released.
  if (!(length > SHORTEST)) return UP;
  double bearing = std::atan2(x / length, y / length) * TO_DEGREES;
  if (bearing < 0) bearing += 360;
  for (const JoystickState& state : STATES) {
    const bool isAfterStart = bearing >= state.startAngle, isBeforeEnd = bearing <= state.endAngle;
    const bool wraps = state.endAngle < state.startAngle;
    if (wraps ? isAfterStart || isBeforeEnd : isAfterStart && isBeforeEnd) return &state;
  }
  return UP;
}
