#pragma once

#include "engine/canvas.h"
#include "features/collection/inventory/emoji_view.h"

// A place of the wheel. It lights up and trembles while an emoji is dragged.
class EmojiSlotItemLayout final : public BaseLayout {
 public:
  void SetEmoji(const Ref<GoalEmoji>& emoji);  // null: it is empty
  void StartAnim();
  void StopAnim();

 private:
  Child<GroupFader> lcLight{this, "Light"};
  Child<EmojiView> emojiView{this, "Emoji"};
  Child<Node> trBg{this, "Bg"};
};
