#pragma once

#include "core/controller/event.h"

// What the screens of the controls tell a match: EditControlsDialog and InputSettingsActivity.

struct EditControlsEvents {
  static inline const Event<> EVENT_EDIT_MODE_ON;
  static inline const Event<> EVENT_EDIT_MODE_OFF;
  static inline const Event<> EVENT_SETTINGS_CHANGED;
  static inline const Event<bool> EVENT_DIRECTION_INDICATOR_CHANGED;  // is on
  static inline const Event<bool> EVENT_GAME_EFFECTS_CHANGED;         // are shown
  static inline const Event<bool> EVENT_SHOW_FANS_CHANGED;            // are shown
};

struct InputSettingsEvents {
  static inline const Event<> EVENT_GAME_MODE_CHANGED;
};
