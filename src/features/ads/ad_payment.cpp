/*
 * Lets a player pay with ads: each Pay shows one rewarded ad and adds it to the kept count, until
 * the count reaches the price and onPaid runs.
 */
#include "features/ads/ad_payment.h"

#include "core/device/preference_helper.h"
#include "core/tools/string_key.h"
#include "core/tools/texts.h"
#include "features/ads/ad_manager.h"
#include "model/shop/records.h"

AdPayment AdPayment::For(const StoreItem& storeItem, AdTag tag, Action onWatched, Action onPaid) {
  auto item = std::make_shared<StoreItem>(storeItem);
  return {.price = float(storeItem.adsRequiredToClaim.value_or(0)),
          .tag = tag,
          .getWatchedCount = [item] { return PreferenceHelper::GetAdWatchPrefs()->GetWatchedCount(*item); },
          .setWatchedCount =
              [item](int count) {
                Ref<AdWatchPrefs> prefs = PreferenceHelper::GetAdWatchPrefs();
                prefs->SetWatchedCount(*item, count);
                PreferenceHelper::SetAdWatchPrefs(prefs);
              },
          .onWatched = std::move(onWatched),
          .onPaid = std::move(onPaid)};
}

void AdPayment::Pay() const {
  // With a price of 3, the third ad runs onPaid; if that purchase fails, the next tap finds 3 and
  // tries again without an ad.
  if (float(getWatchedCount()) >= price) return onPaid();
  // Holds a copy, since this object may be gone when the ad ends.
  auto watched = [payment = *this] {
    int count = payment.getWatchedCount() + 1;
    payment.setWatchedCount(count);
    // The ad is already in the count, so a purchase that fails must not bring a credit as well.
    // This has to come before the two actions, which may send requests.
    AdManager::KeepNoCredit();
    payment.onWatched();
    if (float(count) >= payment.price) payment.onPaid();
  };
  AdManager::GetInstance()->ShowRewarded(watched, tag);
}
