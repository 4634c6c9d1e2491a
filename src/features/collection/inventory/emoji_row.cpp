/*
 * Builds an emoji's list row and sets its marks, dragging and offer buttons from the record it
 * holds. Create stores the emoji before it posts Refresh, which reads it without a null check.
 */
#include "features/collection/inventory/emoji_row.h"

#include "core/tools/number_extension.h"
#include "model/shop/records.h"

REGISTER(EmojiRow, BaseLayout);

EmojiRow& EmojiRow::Create(Node& parent, const Ref<GoalEmoji>& emoji) {
  auto& row = CreatePrefab<EmojiRow>(&parent);
  row.mEmoji = emoji;
  row.Post({&row, &EmojiRow::Refresh});
  return row;
}

void EmojiRow::Refresh() {
  const bool isForAds = mEmoji->IsWatchAdForBuyEnabled();
  imgBg->SetSprite(GetSpriteFromAtlas(mEmoji->isBought ? "inventory_item_bg_green" : "inventory_item_bg_grey",
                                      AtlasType::UI));
  trLock->SetActive(!mEmoji->isBought && !isForAds);
  trAdIcon->SetActive(!mEmoji->isBought && isForAds);
  trNew->SetActive(mEmoji->isNew);
  dragDropItemView->SetDragEnable(mEmoji->isBought);
  emojiView->SetEmoji(mEmoji);
  RefreshEquipped();
}

void EmojiRow::ShowOffer(bool isVisible, bool isSoldHere) {
  // Ads win over the price: an emoji that can be had for ads shows the ad button alone, even if it
  // has a price.
  const bool isForAds = mEmoji->IsWatchAdForBuyEnabled();
  btnWatchAd->SetVisible(isVisible && isForAds);
  btnBuy->SetVisible(isVisible && !isForAds);
  trBuyText->SetActive(!isSoldHere);
  plBuy->GetNode().SetActive(isSoldHere);
  if (const Ref<StoreItem>& offer = mEmoji->storeItem; offer && isSoldHere)
    plBuy->SetData(offer->priceType, ToStringFormatted(int(offer->price)));
}

void EmojiRow::ShowAsDragged(const Ref<GoalEmoji>& emoji) {
  // Only direct children are switched, so what lies inside the emoji view keeps its own state.
  for (Node* child : GetNode().GetChildren()) child->SetActive(child == &emojiView->GetNode());
  emojiView->SetEmoji(emoji);
}
