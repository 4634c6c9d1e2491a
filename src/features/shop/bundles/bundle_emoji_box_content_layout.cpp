/*
 * Shows the emoji boxes of a bundle that the player can still use in a list that snaps, and buys
 * the one in the middle. SetBundle picks the boxes, Refresh makes a panel for each in the same
 * order, and so the centred index also finds the item in Buy.
 */
#include "features/shop/bundles/bundle_emoji_box_content_layout.h"

#include "features/rewards/pictures/emoji_box_view.h"
#include "features/shop/bundles/bundle_manager.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/shop/bundle_records.h"
#include "model/shop/records.h"

REGISTER(BundleEmojiBoxContentLayout, BundleBaseContentLayout);

std::vector<Ref<BundleItem>> BundleEmojiBoxContentLayout::FindBoxes(const Bundle& bundle) {
  std::vector<Ref<BundleItem>> boxes;
  for (const Ref<BundleItem>& item : bundle.bundleItems) {
    const Ref<Offer> offer = item->GetOffer();
    const EmojiType* emojis = offer ? offer->GetEmojiType() : EmojiType::NONE;
    if (emojis != EmojiType::NONE && !GetInventory()->IsAllEmojisBought(emojis)) boxes.push_back(item);
  }
  return boxes;
}

bool BundleEmojiBoxContentLayout::SetBundle(const Ref<Bundle>& bundle) {
  // Filled before the base posts Refresh, which reads it.
  mItems = FindBoxes(*bundle);
  return BundleBaseContentLayout::SetBundle(bundle) && !mItems.empty();
}

void BundleEmojiBoxContentLayout::SetListeners() {
  BundleBaseContentLayout::SetListeners();
  btnPrev->SetOnClickAction([this] { snapList->GoToPrevious(); });
  btnNext->SetOnClickAction([this] { snapList->GoToNext(); });
  snapList->OnCentered([this](int index) { HandleCentered(index); });
}

void BundleEmojiBoxContentLayout::Refresh() {
  BundleBaseContentLayout::Refresh();
  for (const Ref<BundleItem>& item : mItems)
    EmojiBoxView::Create(snapList->GetContent(), item->GetOffer()->GetEmojiType(), true);
  HandleCentered(0);
}

void BundleEmojiBoxContentLayout::HandleCentered(int index) {
  btnPrev->SetVisible(index > 0);
  // With three boxes, index 2 hides the next button, as 3 < 3 is false. A single box hides both.
  btnNext->SetVisible(index + 1 < int(mItems.size()));
}

void BundleEmojiBoxContentLayout::Buy() {
  const BundleItem& item = *mItems.at(size_t(snapList->GetCentered()));
  BundleManager::GetInstance()->BuyStandardBundle(*mBundle, {{item.group.value_or(-1), item.id}});
}
