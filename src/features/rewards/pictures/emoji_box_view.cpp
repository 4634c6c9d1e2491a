/*
 * Shows an emoji type by its name, its emojis and a shine that may repeat. The posted function
 * copies the pointer but not the type, which must therefore still exist when it runs.
 */
#include "features/rewards/pictures/emoji_box_view.h"

#include "features/collection/item_manager.h"
#include "model/collection/item_types.h"

REGISTER(EmojiBoxView, View);

EmojiBoxView& EmojiBoxView::Create(Node& parent, const EmojiType* emojiType, bool isShineAnimEnabled) {
  auto& view = CreatePrefab<EmojiBoxView>(&parent);
  view.SetData(emojiType, isShineAnimEnabled);
  return view;
}

void EmojiBoxView::SetData(const EmojiType* emojiType, bool isShineAnimEnabled) {
  Post([=, this] {
    carouselView->SetData(ItemManager::GetInstance()->GetEmojisByType(emojiType), 5);
    tvTitle->SetText(emojiType->GetDisplayName());
    shine->SetRepeating(isShineAnimEnabled);
  });
}
