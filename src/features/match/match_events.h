#pragma once

#include "core/controller/event.h"
#include "model/values.h"

struct EmojiData;
struct GoalEmojiData;
struct Player;
struct Score;
struct ShoutData;

// What other screens tell a pitch. First those of the controls: EditControlsDialog and InputSettingsActivity.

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

// What has happened in a match that is shown again by MatchReplayActivity.
struct MatchReplayEvents {
  static inline const Event<Ref<EmojiData>> EVENT_SHOW_EMOJI;
  static inline const Event<Ref<ShoutData>> EVENT_SHOW_SHOUT;
  static inline const Event<Ref<GoalEmojiData>> EVENT_SHOW_GOAL_EMOJI;
  static inline const Event<Ref<Score>, Ref<Player>> EVENT_GOAL;  // who has scored
};
