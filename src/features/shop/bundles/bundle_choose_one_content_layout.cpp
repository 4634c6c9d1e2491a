/*
 * Shows the child bundles of an offer side by side, each with its things, price and buy button,
 * beside one button that buys the parent bundle. Refresh fills the places Bundle1, Bundle2 and so
 * on in the order of childBundles, and ShowPrices finds the same places again by number. The
 * button for all is the base's BuyButton, so its price and its click come from there.
 */
#include "features/shop/bundles/bundle_choose_one_content_layout.h"

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/shop/bundles/bundle_manager.h"
#include "features/shop/bundles/choose_one_grid_item_layout.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/shop/bundle_records.h"
#include "ui/fx.h"
#include "ui/widgets/character_layout.h"

REGISTER(BundleChooseOneContentLayout, BundleBaseContentLayout);

void BundleChooseOneContentLayout::Hear(Ears& on) {
  BundleBaseContentLayout::Hear(on);
  // The base compares the key with the parent's price only. The children have keys of their own,
  // so their prices are written again too.
  on(BundleManager::EVENT_BUNDLE_REWARDED_AD_WATCHED, &BundleChooseOneContentLayout::ShowPrices);
}

void BundleChooseOneContentLayout::PrepareUi() {
  BundleBaseContentLayout::PrepareUi();
  // Kept at no size until Refresh drops it in.
  trBuyAll->SetScale(0);
}

void BundleChooseOneContentLayout::Refresh() {
  BundleBaseContentLayout::Refresh();
  const bool isNoAds = IsNoAdsOnBadge();
  trNoAds->SetActive(isNoAds);
  if (isNoAds) InvokeRepeatingAction(3, {this, &BundleChooseOneContentLayout::PulseNoAds});

  int index = 0;
  for (const Ref<Bundle>& child : mBundle->childBundles) {
    if (Node* place = FindOptional<Node>("Bundle" + std::to_string(index + 1)))
      ShowChild(*place, child, index);
    // Counts on where the template lacks a place, so that numbers stay tied to children. With
    // three of them the button for all gets turn 3, after 0, 1 and 2.
    index++;
  }
  ShowPrices();
  Fx::DropInTurn(*trBuyAll, index);
  const int discount = mBundle->discountPercentage.value_or(0);
  trBuyAllDiscount->SetActive(discount > 0);
  tvBuyAllDiscount->SetString(StringKey::BUNDLE_DIALOG_BUY_ALL_BUTTON, discount);
}

void BundleChooseOneContentLayout::ShowChild(Node& place, const Ref<Bundle>& child, int index) {
  place.SetActive(true);
  // The click holds its own reference to the child, so that the bundle lives as long as the button
  // can be pressed.
  ViewUtils::Find<View>(place, "BuyButton")->SetOnClickAction([child] {
    BundleManager::GetInstance()->BuyStandardBundle(*child);
  });
  Node& items = *ViewUtils::Find<Node>(place, "Items");
  for (const Ref<BundleItem>& item : child->bundleItems) {
    const ProductType* type = item->GetProductType();
    // Things without a known type are left out, and so is the end of adverts, which gets no tile.
    if (!type || type->IsRemoveAds()) continue;
    if (type != ProductType::HERO) {
      ChooseOneGridItemLayout::Create(items, *item);
      continue;
    }
    // Its count is its level.
    ViewUtils::Find<HeroImageLayout>(place, "Hero")->SetHero(item->GetItem()->hero, item->count, false);
    ViewUtils::Find<Node>(place, "Level")->SetActive(true);
    ViewUtils::Find<TextView>(place, "Level/Text")->SetText(std::to_string(item->count));
  }
  Fx::DropInTurn(place, index);
}

void BundleChooseOneContentLayout::ShowPrices() {
  int number = 0;
  for (const Ref<Bundle>& child : mBundle->childBundles) {
    const std::string place = "Bundle" + std::to_string(++number);
    if (auto* layout = FindOptional<PriceLayout>(place + "/BuyButton/PriceLayout"))
      ShowPrice(*layout, {child->price, child->priceType, {}, child->analyticsKey});
  }
}

void BundleChooseOneContentLayout::PulseNoAds() {
  Fx::Punch(*trNoAds).Loops(2);
  usNoAds->PlayOnce();
}
