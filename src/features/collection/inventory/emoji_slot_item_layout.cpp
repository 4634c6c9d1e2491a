/*
 * Shows a place's emoji or its empty ground, and runs the endless tweens of a drag.
 */
#include "features/collection/inventory/emoji_slot_item_layout.h"

REGISTER(EmojiSlotItemLayout, BaseLayout);

void EmojiSlotItemLayout::SetEmoji(const Ref<GoalEmoji>& emoji) {
  trBg->SetActive(!emoji);
  emojiView->SetEmoji(emoji);
}

void EmojiSlotItemLayout::StartAnim() {
  // Without this, a second start would stack endless tweens.
  StopAnim();
  Tween::Alpha(*lcLight, 1, 0.5f).Loops(Tween::ENDLESS, Tween::YOYO);
  Node& emoji = emojiView->GetNode();
  Tween::Scale(emoji, 1.2f, 0.15f);
  Tween::Rotation(emoji, 3, 0.15f).From(-3.f).Ease(Ease::LINEAR).Loops(Tween::ENDLESS, Tween::YOYO);
}

void EmojiSlotItemLayout::StopAnim() {
  // Endless tweens must be killed before the reset, or they would overwrite it.
  Tween::Kill(*lcLight);
  lcLight->alpha = 0;
  Node& emoji = emojiView->GetNode();
  Tween::Kill(emoji);
  emoji.SetScale(1);
  emoji.SetRotation(0);
}
