#pragma once

#include "model/enumeration.h"

struct GamePadButtonProperty;

// The controls on the screen of a match and where a fresh layout puts them, in the layout's own units.
#define GAME_PAD_BUTTON_TYPES(V, T)            \
  V(T, NONE, 0, 0, 0, 0, 0)                    \
  V(T, JOYSTICK, 1, 500, 350, 1.0F, 0.8F)      \
  V(T, KICK, 4, -325, 300, 1.0F, 0.8F)         \
  V(T, POWER_KICK, 5, -770, 300, 0.8F, 0.8F)   \
  V(T, SPRINT, 6, -600, 630, 0.8F, 0.8F)       \
  V(T, SHOUT, 10, -300, 900, 1.0F, 0.8F)       \
  V(T, EMOJI, 11, -300, 1200, 1.0F, 0.8F)      \
  V(T, CANCEL_AREA, 12, -550, 950, 1.0F, 0.5F) \
  V(T, GOAL_EMOJI, 13, -600, 1200, 1.0F, 0.8F)

struct GamePadButtonType {
  ENUMERATION(GamePadButtonType, GAME_PAD_BUTTON_TYPES)
  int id;
  float x, y;
  float size;  // scale
  float opacity;

  static const GamePadButtonType* GetById(int id) { return FindBy(&GamePadButtonType::id, id); }
  GamePadButtonProperty GetDefaultProperty() const;  // see settings_records.h
};
ENUMERATION_ROWS(GamePadButtonType, GAME_PAD_BUTTON_TYPES)

// The keys that play on a keyboard, by their usual names.
#define INPUT_TYPES(V, T)          \
  V(T, JOYSTICK_UP, 0, "Up")       \
  V(T, JOYSTICK_DOWN, 1, "Down")   \
  V(T, JOYSTICK_LEFT, 2, "Left")   \
  V(T, JOYSTICK_RIGHT, 3, "Right") \
  V(T, POWER_KICK, 6, "X")         \
  V(T, KICK, 7, "Space")           \
  V(T, SPRINT, 8, "S")

struct InputType {
  ENUMERATION(InputType, INPUT_TYPES)
  int id;
  const char* keyCode;
  bool isDisposable = false;
};
ENUMERATION_ROWS(InputType, INPUT_TYPES)
