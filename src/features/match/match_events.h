#pragma once

#include "core/controller/event_manager.h"

// What the screens of the settings, which are still to come, tell a match. They make these events their own.

struct EditControlsEvents {
  static inline const int EVENT_EDIT_MODE_ON = EventManager::GetNewEventId();
  static inline const int EVENT_EDIT_MODE_OFF = EventManager::GetNewEventId();
  static inline const int EVENT_SETTINGS_CHANGED = EventManager::GetNewEventId();
  static inline const int EVENT_DIRECTION_INDICATOR_CHANGED = EventManager::GetNewEventId();  // bool: is on
  static inline const int EVENT_GAME_EFFECTS_CHANGED = EventManager::GetNewEventId();
  static inline const int EVENT_SHOW_FANS_CHANGED = EventManager::GetNewEventId();  // bool: are shown
};

struct InputSettingsEvents {
  static inline const int EVENT_GAME_MODE_CHANGED = EventManager::GetNewEventId();
};
