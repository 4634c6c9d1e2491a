/*
 * Shows an emoji as a prefab or a picture.
 */
#include "features/collection/inventory/emoji_view.h"

REGISTER(EmojiView, BaseLayout);

void EmojiView::SetEmoji(const Ref<GoalEmoji>& emoji) {
  // The lambda copies the Ref, so the emoji lives until the posted call runs.
  Post([=, this] {
    const bool isMoving = emoji && emoji->isPrefab;
    uiPrefab->SetVisible(isMoving);
    imageView->SetVisible(emoji && !isMoving);
    if (isMoving) {
      uiPrefab->SetPrefab(emoji->key + "_uiprefab");
    } else if (emoji) {
      imageView->SetImage(emoji->key);
    }
  });
}
