/*
 * Declares a view that shows an emoji through one of two children: a prefab if it moves, otherwise
 * a picture.
 */
#pragma once

#include "model/collection/cosmetic_items.h"
#include "ui/base_layout.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/addressable_prefab_view.h"

// An emoji; some move.
class EmojiView final : public BaseLayout {
 public:
  void SetEmoji(const Ref<GoalEmoji>& emoji);  // null: nothing

 private:
  Child<AddressableImageView> imageView{this, "ImageView"};
  Child<AddressablePrefabView> uiPrefab{this, "UIPrefab"};
};
