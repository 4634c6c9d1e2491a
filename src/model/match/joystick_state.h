#pragma once

#include <array>
#include <cstdint>

// The stick as a player's input carries it, in one byte: one of 32 sectors, numbered clockwise from straight
// up, or released.
struct JoystickState {
  static constexpr int STATE_COUNT = 32;
  static const std::array<JoystickState, STATE_COUNT + 1> STATES;  // the sectors, then UP
  static const JoystickState* const UP;                            // released, not a direction

  std::uint8_t id = 255;
  float startAngle = 0, endAngle = 0;  // degrees clockwise from straight up
  float x = 0, y = 0;                  // the sector's middle as a direction of length 1; 0 when released
  float angle = 0;                     // the same in degrees anticlockwise from the right, -180 to 180

  // None for an id that no state has.
  static const JoystickState* GetById(int id);
  // The state of a stick pushed by any length; UP when it rests in the middle.
  static const JoystickState* GetByXYValues(float x, float y);
};
