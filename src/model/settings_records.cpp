/*
 * Looks up the stored placement of a game pad button, with the button type's own values as the
 * fallback. Reading leaves the settings unchanged; editing adds the missing entry first.
 */
#include "model/settings_records.h"

#include <algorithm>

#include "model/control_types.h"
#include "model/record_table.h"

RECORD_TABLE(GamePadButtonProperty, InputButtonSettings, AppSettings, EmojiSlotSettings,
             GoalEmojiSlotSettings, UserSettings, UserPrefs)

GamePadButtonProperty* InputButtonSettings::FindProperty(const GamePadButtonType& type) const {
  auto found = std::ranges::find(buttonProperties, type.id, &GamePadButtonProperty::buttonTypeId);
  return found == buttonProperties.end() ? nullptr : found->get();
}

// Returns a copy, so changes to it don't reach the settings.
GamePadButtonProperty InputButtonSettings::GetProperty(const GamePadButtonType& type) const {
  if (const GamePadButtonProperty* property = FindProperty(type)) return *property;
  GamePadButtonProperty fresh;
  fresh.buttonTypeId = type.id;
  fresh.x = type.x, fresh.y = type.y;
  fresh.size = type.size;
  fresh.opacity = type.opacity;
  return fresh;
}

GamePadButtonProperty& InputButtonSettings::EditProperty(const GamePadButtonType& type) {
  if (!FindProperty(type))
    buttonProperties.push_back(std::make_shared<GamePadButtonProperty>(GetProperty(type)));
  // The entry lives on the heap, so this reference stays valid when the list grows.
  return *FindProperty(type);
}
