#pragma once

#include "core/controller/event.h"
#include "model/values.h"

class PlayerController;
struct PlayerPowerUpdatedData;

// What screens of later rooms tell a match. The class that sends them derives from the struct, so that they
// are its own: EditControlsDialog::EVENT_EDIT_MODE_ON.

struct EditControlsEvents {
  static inline const Event<> EVENT_EDIT_MODE_ON;
  static inline const Event<> EVENT_EDIT_MODE_OFF;
  static inline const Event<> EVENT_SETTINGS_CHANGED;
  static inline const Event<bool> EVENT_DIRECTION_INDICATOR_CHANGED;  // is on
  static inline const Event<> EVENT_GAME_EFFECTS_CHANGED;
  static inline const Event<bool> EVENT_SHOW_FANS_CHANGED;  // are shown
};

struct InputSettingsEvents {
  static inline const Event<> EVENT_GAME_MODE_CHANGED;
};

struct VersusEvents {
  static inline const Event<> EVENT_HIDE;
};

// What bots say.
struct BotEmojiEvents {
  static inline const Event<int, int> EVENT_SEND_EMOJI;       // player, item
  static inline const Event<int, int> EVENT_SEND_GOAL_EMOJI;  // player, item
};

// The developers' panels.
struct TestPanelEvents {
  static inline const Event<Ref<PlayerPowerUpdatedData>> EVENT_PLAYER_POWER_UPDATED;
  static inline const Event<PlayerController*> EVENT_SELECTED_PLAYER_CHANGED;  // or null
};
