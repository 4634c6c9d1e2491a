#pragma once

#include "engine/image.h"
#include "features/collection/inventory/emoji_view.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/drag_drop_item_view.h"
#include "ui/widgets/price_layout.h"

// An emoji in the lists of an EmojiPage, which does what it is tapped and dragged for.
class EmojiRow final : public BaseLayout {
 public:
  static EmojiRow& Create(Node& parent, const Ref<GoalEmoji>& emoji);

  const Ref<GoalEmoji>& GetEmoji() const { return mEmoji; }
  DragDropItemView& GetDragDropItemView() { return *dragDropItemView; }
  DefaultButton& GetBuyButton() { return *btnBuy; }
  DefaultButton& GetWatchAdButton() { return *btnWatchAd; }
  void RefreshEquipped() { trEquipped->SetActive(mEmoji->IsEquipped()); }
  // How it can be had: for ads, or for its price. Where it isn't `isSoldHere`, the shop says that.
  void ShowOffer(bool isVisible, bool isSoldHere);
  void SetWatchedCount(float watched, float required) { plWatchAd->SetRewardedAdPrice(watched, required); }

  // What follows the finger is the emoji alone.
  void ShowAsDragged(const Ref<GoalEmoji>& emoji);

 private:
  void Refresh();

  Child<Image> imgBg{this, "Bg"};
  Child<Node> trLock{this, "Lock"}, trAdIcon{this, "AdIcon"}, trEquipped{this, "Equipped"},
      trNew{this, "New"};
  Child<EmojiView> emojiView{this, "Emoji"};
  Child<DragDropItemView> dragDropItemView{this, ""};
  Child<DefaultButton> btnBuy{this, "BuyButton"}, btnWatchAd{this, "WatchAdButton"};
  Child<Node> trBuyText{this, "BuyButton/Text"};
  Child<PriceLayout> plBuy{this, "BuyButton/PriceLayout"}, plWatchAd{this, "WatchAdButton/PriceLayout"};

  Ref<GoalEmoji> mEmoji;
};
