#include "model/settings_records.h"

#include "model/record_table.h"

RECORD_TABLE(GamePadButtonProperty, InputButtonSettings, AppSettings, EmojiSlotSettings,
             GoalEmojiSlotSettings, UserSettings, UserPrefs)
