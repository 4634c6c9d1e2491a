#include "model/account/settings_records.h"

#include "common/find_or_null.h"
#include "model/app_types.h"
#include "model/collection/cosmetic_items.h"
#include "model/collection/item_types.h"
#include "model/match/control_types.h"
#include "model/record_table.h"

RECORD_TABLE(GamePadButtonProperty, InputButtonSettings, AppSettings, EmojiSlotSettings,
             GoalEmojiSlotSettings, UserSettings, UserPrefs)

// ---- The on-screen controls

GamePadButtonProperty::GamePadButtonProperty(const GamePadButtonType* type, Vec2 position, float size,
                                             float opacity)
    : buttonTypeId(type->id), x(position.x), y(position.y), size(size), opacity(opacity) {}

const GamePadButtonType* GamePadButtonProperty::GetButtonType() const {
  return GamePadButtonType::GetById(buttonTypeId);
}

GamePadButtonProperty GamePadButtonType::GetDefaultProperty() const { return {this, {x, y}, size, opacity}; }

Ref<GamePadButtonProperty> InputButtonSettings::FindProperty(const GamePadButtonType& type) const {
  return FindOrNull(buttonProperties, [&](auto& each) { return each->buttonTypeId == type.id; });
}

GamePadButtonProperty InputButtonSettings::GetProperty(const GamePadButtonType& type) const {
  auto changed = FindProperty(type);
  return changed ? *changed : type.GetDefaultProperty();
}

GamePadButtonProperty& InputButtonSettings::EditProperty(const GamePadButtonType& type) {
  if (auto changed = FindProperty(type)) return *changed;
  return *buttonProperties.emplace_back(std::make_shared<GamePadButtonProperty>(type.GetDefaultProperty()));
}

const ResolutionType* AppSettings::GetResolution() const { return ResolutionType::GetById(resolution); }
void AppSettings::SetResolution(const ResolutionType* type) { resolution = type->id; }

// ---- The emoji wheels

template <class Slots>
static EmojiSlotType FindSlot(const Slots& slots, int id) {
  return slots.center == id  ? EmojiSlotType::CENTER
         : slots.up == id    ? EmojiSlotType::UP
         : slots.down == id  ? EmojiSlotType::DOWN
         : slots.left == id  ? EmojiSlotType::LEFT
         : slots.right == id ? EmojiSlotType::RIGHT
                             : EmojiSlotType::NONE;
}

bool EmojiSlotSettings::IsEmojiEquipped(int id) const { return FindSlot(*this, id) != EmojiSlotType::NONE; }
EmojiSlotType EmojiSlotSettings::GetEmojiSlotType(const Emoji& emoji) const {
  return FindSlot(*this, emoji.id);
}

bool GoalEmojiSlotSettings::IsGoalEmojiEquipped(int id) const {
  return FindSlot(*this, id) != EmojiSlotType::NONE;
}
EmojiSlotType GoalEmojiSlotSettings::GetGoalEmojiSlotType(const GoalEmoji& goalEmoji) const {
  return FindSlot(*this, goalEmoji.id);
}
