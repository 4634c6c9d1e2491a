/*
 * Shows the discount on a badge that pulses, or turns between two faces when the offer also
 * removes adverts. SetDiscount stores what to show and posts Refresh, which stops the old
 * animation and starts the one that fits.
 */
#include "features/shop/bundles/bundle_discount_view.h"

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/collection/inventory_manager.h"
#include "model/shop/product_types.h"
#include "ui/fx.h"

REGISTER(BundleDiscountView, View).Needs<Shine>();

void BundleDiscountView::Hear(Ears& on) {
  View::Hear(on);
  on(InventoryManager::EVENT_PRODUCT_REWARDED, [this](const ProductType* type) {
    // Once the player has it, the second face says nothing new: the badge goes back to pulsing.
    if (type && type->IsRemoveAds()) SetDiscount(mDiscount, false);
  });
}

void BundleDiscountView::SetDiscount(std::optional<int> discount, bool isNoAdsIncluded) {
  mDiscount = discount;
  mIsNoAdsIncluded = isNoAdsIncluded && !GetInventory()->IsRemoveAdsExists();
  SetVisible(discount.has_value());
  Post({this, &BundleDiscountView::Refresh});
}

void BundleDiscountView::Refresh() {
  // A turn may be cut off halfway, at any width and on either face, so all of it is put back
  // before a new start.
  CancelRepeatingAction({this, &BundleDiscountView::Turn});
  CancelRepeatingAction({this, &BundleDiscountView::Pulse});
  Tween::Kill(GetNode());
  GetNode().SetScale(1);
  ShowFace(false);
  if (!mDiscount) return;
  tvDiscount->SetString(StringKey::BUNDLE_DIALOG_DISCOUNT, *mDiscount);
  if (mIsNoAdsIncluded)
    InvokeRepeatingAction(TURN_INTERVAL, {this, &BundleDiscountView::Turn});
  else
    InvokeRepeatingAction(PULSE_INTERVAL, {this, &BundleDiscountView::Pulse});
}

void BundleDiscountView::ShowFace(bool isNoAds) {
  mIsNoAdsSeen = isNoAds;
  trRemoveAds->SetActive(isNoAds);
  tvDiscount->SetVisible(!isNoAds);
}

void BundleDiscountView::Pulse() {
  Fx::Punch(GetNode()).Loops(2);
  shine->PlayOnce();
}

// Seen from the edge it has no width, and changes its face.
void BundleDiscountView::Turn() {
  // The way to the edge and back takes 0.2 seconds each, so a turn is over long before the next, 2
  // seconds later.
  Tween::Kill(GetNode());
  GetNode().SetScale(1);
  Tween::Scale(GetNode(), Vec2{0, 1.5f}, 0.2f).OnComplete([this] {
    ShowFace(!mIsNoAdsSeen);
    Tween::Scale(GetNode(), 1, 0.2f);
    shine->PlayOnce();
  });
}
