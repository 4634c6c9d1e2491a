#pragma once

#include "core/controller/event_manager.h"

// What screens of later rooms tell a match. The class that sends them derives from the struct, so that they
// are its own: EditControlsDialog::EVENT_EDIT_MODE_ON.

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

struct VersusEvents {
  static inline const int EVENT_HIDE = EventManager::GetNewEventId();
};

// What bots say.
struct BotEmojiEvents {
  static inline const int EVENT_SEND_EMOJI = EventManager::GetNewEventId();       // int player, int item
  static inline const int EVENT_SEND_GOAL_EMOJI = EventManager::GetNewEventId();  // int player, int item
};

// The developers' panels.
struct TestPanelEvents {
  static inline const int EVENT_PLAYER_POWER_UPDATED =
      EventManager::GetNewEventId();  // Ref<PlayerPowerUpdatedData>
  static inline const int EVENT_SELECTED_PLAYER_CHANGED =
      EventManager::GetNewEventId();  // PlayerController*, which may be null
};
