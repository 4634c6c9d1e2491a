/*
 * Fills the parts that pages of offers share: title, description, price, discount badge and the
 * time that is left. SetBundle keeps the bundle and posts Refresh, which writes the texts and
 * leaves the prices to RefreshPrice; that one also runs alone when an advert for this price was
 * watched. The remaining time goes its own way, on a timer that PrepareUi starts.
 */
#include "features/shop/bundles/bundle_base_content_layout.h"

#include "core/controller/ears.h"
#include "core/tools/date_utils.h"
#include "core/tools/number_extension.h"
#include "features/shop/bundles/bundle_manager.h"
#include "model/account/settings_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "ui/offer_tab_layout.h"

REGISTER(BundleBaseContentLayout, BaseLayout);

bool BundleBaseContentLayout::SetBundle(const Ref<Bundle>& bundle) {
  mBundle = bundle;
  Post([this] { Refresh(); });
  return true;
}

void BundleBaseContentLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  // The event carries the key under which the advert was counted, so a price with another key
  // isn't written again here.
  on(BundleManager::EVENT_BUNDLE_REWARDED_AD_WATCHED, [this](const std::string& key) {
    if (key == GetPrice().adsKey) RefreshPrice();
  });
}

void BundleBaseContentLayout::SetListeners() {
  BaseLayout::SetListeners();
  btnBuy->SetOnClickAction([this] { Buy(); });
}

void BundleBaseContentLayout::PrepareUi() {
  BaseLayout::PrepareUi();
  InvokeRepeatingAction(1, {this, &BundleBaseContentLayout::RefreshRemainingTime}, true);
}

BundleBaseContentLayout::Price BundleBaseContentLayout::GetPrice() const {
  return {mBundle->price, mBundle->priceType, mBundle->discountPercentage, mBundle->analyticsKey};
}

bool BundleBaseContentLayout::IsNoAdsOnBadge() const {
  return mBundle->GetBundleItemByItemType(ItemType::NO_ADS) != nullptr;
}

void BundleBaseContentLayout::Buy() { BundleManager::GetInstance()->BuyStandardBundle(*mBundle); }

void BundleBaseContentLayout::Refresh() {
  ShowText(tvTitle, mBundle->GetTitle());
  ShowText(tvDescription, mBundle->GetDescription());
  RefreshPrice();
  const std::optional<int> discount = GetPrice().discount;
  if (discountView) discountView->SetDiscount(discount, IsNoAdsOnBadge());
}

// Adverts are shown as progress: with an amount of 5 and 2 watched, the layout gets 2 and 5.
void BundleBaseContentLayout::ShowPrice(PriceLayout& layout, const Price& price) {
  if (price.type != PriceType::REWARDED_AD)
    return layout.SetData(price.type, ToStringFormatted(price.amount));
  const int watched = GetUserPrefs()->bundlePrefs->GetRewardedAdWatchCount(price.adsKey);
  layout.SetRewardedAdPrice(float(watched), price.amount);
}

void BundleBaseContentLayout::RefreshPrice() {
  const Price price = GetPrice();
  ShowPrice(*plBuy, price);
  if (!plUndiscountedPrice) return;
  // A missing discount counts as 0 here. At 0 the old price is hidden, though the badge still
  // shows a discount of 0.
  const int discount = price.discount.value_or(0);
  // For ads there is only their number.
  plUndiscountedPrice->GetNode().SetActive(discount > 0 && price.type != PriceType::REWARDED_AD);
  plUndiscountedPrice->SetData(price.type, ToStringFormatted(GetUndiscountedPrice(price.amount, discount)));
}

void BundleBaseContentLayout::RefreshRemainingTime() {
  if (!trRemainingTime) return;
  // The timer can tick before SetBundle, so the bundle may still be null. An empty time hides the
  // whole node.
  const bool isRunning = mBundle && mBundle->startedTime && !mBundle->IsExpired();
  const std::string time = isRunning ? DateUtils::GetRemainingTimeStringByEndDate(mBundle->GetEndTime()) : "";
  trRemainingTime->SetActive(!time.empty());
  if (tvRemainingTime) tvRemainingTime->SetText(time);
}
