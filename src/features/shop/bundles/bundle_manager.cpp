/*
 * Keeps the bundles of the shop, works out which of them the player can get now, and buys them.
 * Bundles come from the cache and then from the init data; SetBundles orders them and
 * CheckExpirations picks the available ones, again at intervals and after events that may change
 * the choice. Start and end times, start counts and watched adverts live in the user's prefs,
 * purchases in known.bundleStatistics. A purchase paid with adverts is noted before it is sent and
 * settled when its outcome is known, so that adverts are spent only for a purchase that went
 * through.
 */
#include "features/shop/bundles/bundle_manager.h"

#include <algorithm>
#include <climits>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "core/device/local_cached_data_manager.h"
#include "core/tools/date_utils.h"
#include "features/account/user_settings_manager.h"
#include "features/ads/ad_manager.h"
#include "features/ads/ad_payment.h"
#include "features/collection/character_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/shop/purchase.h"
#include "features/start/data_manager.h"
#include "features/start/remote_config_manager.h"
#include "model/account/settings_records.h"
#include "model/collection/item_types.h"
#include "model/rewards/responses.h"
#include "model/shop/bundle_records.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "model/shop/types.h"
#include "model/start/responses.h"
#include "ui/activity_type.h"

REGISTER_MANAGER(BundleManager);

namespace {

// Dereferences at once, so the prefs have to be loaded. CheckExpirations, ForgetOldTimes and
// SettleAds look for them first.
BundlePrefs& GetPrefs() { return *GetUserPrefs()->bundlePrefs; }
void SavePrefs() { UserSettingsManager::GetInstance()->SetBundlePrefs(GetUserPrefs()->bundlePrefs); }

std::optional<int64_t> FindTime(const TimesByBundle& times, int bundleId) {
  const auto found = times.find(bundleId);
  return found == times.end() ? std::nullopt : std::optional(found->second);
}

// Purchases of children count for the parent too: the parent bought once and a child twice make 3,
// which is held against the parent's purchase limit.
int CountPurchases(const Bundle& bundle) {
  int count = int(std::ranges::count(known.bundleStatistics->purchasedBundleIds, bundle.id));
  for (const Ref<Bundle>& child : bundle.childBundles) count += CountPurchases(*child);
  return count;
}

// Something in it is known to this device and of use to the player.
bool HasContent(const Bundle& bundle) {
  auto isOfUse = [](const Ref<BundleItem>& item) {
    const Ref<Offer> offer = item->GetOffer();
    const EmojiType* emojis = offer ? offer->GetEmojiType() : EmojiType::NONE;
    return item->GetProductType() &&
           (emojis == EmojiType::NONE || !GetInventory()->IsAllEmojisBought(emojis));
  };
  // A bundle with properties is of use as soon as one hero can be chosen for it. If none can, its
  // items and children may still make it so.
  if (!bundle.properties.empty()) {
    const auto heroes = CharacterManager::GetInstance()->GetHeroListItems();
    if (!bundle.GetSelectableHeroUpgradeBundleHeroListItems(heroes).empty()) return true;
  }
  return std::ranges::any_of(bundle.bundleItems, isOfUse) ||
         std::ranges::any_of(bundle.childBundles,
                             [](const Ref<Bundle>& child) { return HasContent(*child); });
}

}  // namespace

void BundleManager::Hear(Ears& on) {
  // The order matters: SettleAds needs the new purchases, ForgetOldTimes the new bundles, and
  // CheckExpirations all of it. Without bundles in the answer, those from before stay.
  on([this](const GetInitDataResponse& data) {
    if (data.userBundleStatistics) {
      known.bundleStatistics = data.userBundleStatistics;
      SettleAds();
    }
    if (!data.bundles.IsNull()) {
      LocalCachedDataManager::GetInstance()->SetBundles(data.bundles);
      SetBundles(data.bundles);
    }
    ForgetOldTimes();
    CheckExpirations();
  });
  on(&BundleManager::HandleSent);
  on(&BundleManager::HandleBought);
  // No purchase has been added, so SettleAds keeps the watched adverts and only drops the note.
  on([](const Failed<BuyRequest>&) { SettleAds(); });
  on(InventoryManager::EVENT_RESOURCES_UPDATED, &BundleManager::CheckExpirations);
  on(RemoteConfigManager::EVENT_REMOTE_CONFIG_FETCHED, &BundleManager::CheckExpirations);
  HearForPromotions(on);
}

void BundleManager::AssignObjects() {
  BaseManager::AssignObjects();
  // Gives the manager its bundles before the first answer with init data.
  SetBundles(LocalCachedDataManager::GetInstance()->GetBundles());
}

// Keeps the counts current until the next init data replaces them.
void BundleManager::OnGameRankedMatchEnd(const Ref<RankedMatchEndData>&, const Ref<ScoresData>&) {
  if (!known.bundleStatistics) return;
  known.bundleStatistics->totalMatch++;
  known.bundleStatistics->dailyTotalMatch++;
}

// ---- What there is

void BundleManager::SetBundles(const List<Ref<Bundle>>& bundles) {
  mBundles.clear();
  std::map<int, std::vector<Ref<Bundle>>> groups;
  for (const Ref<Bundle>& bundle : bundles) {
    // The same objects may be passed again, and would otherwise keep children from an earlier
    // grouping.
    bundle->childBundles.clear();
    (bundle->group ? groups[*bundle->group] : mBundles).push_back(bundle);
  }
  for (auto& [group, members] : groups) {
    std::ranges::stable_sort(members, {}, &Bundle::groupSortOrder);
    const Ref<Bundle> parent = members.back();
    members.pop_back();
    parent->childBundles = members;
    mBundles.push_back(parent);
  }
  // Bundles without a sortOrder go last. Where orders are equal, those without a group stay ahead,
  // as they were added first.
  std::ranges::stable_sort(mBundles, {},
                           [](const auto& bundle) { return bundle->sortOrder.value_or(INT_MAX); });
}

Ref<Bundle> BundleManager::GetBundleById(int id) const {
  for (const Ref<Bundle>& bundle : mBundles) {
    if (bundle->id == id) return bundle;
    // One level is enough, since SetBundles nests no deeper.
    if (const Ref<Bundle> child = FindOrNull(bundle->childBundles, id, &Bundle::id)) return child;
  }
  return nullptr;
}

// Of bundles that there are no longer, or that have no end any more.
void BundleManager::ForgetOldTimes() {
  // With no bundles loaded every time would look old and be lost.
  if (!GetUserPrefs() || mBundles.empty()) return;
  auto isOld = [this](const auto& entry) {
    const Ref<Bundle> bundle = GetBundleById(entry.first);
    return !bundle || !bundle->IsTimeLimited();
  };
  // The sum makes both maps get cleaned; with a logical or, the second would be skipped once the
  // first had lost an entry.
  if (std::erase_if(GetPrefs().startedTimes, isOld) + std::erase_if(GetPrefs().endedTimes, isOld) > 0)
    SavePrefs();
}

// ---- What is there for the player now

void BundleManager::CheckExpirations() {
  // Asked for before the early return, so that checks go on while data is missing or another
  // screen is open.
  InvokeDelayedAction(CHECK_INTERVAL, {this, &BundleManager::CheckExpirations}, true);
  const bool isAllKnown = InventoryManager::IsThere() && known.bundleStatistics && GetUserPrefs();
  if (!isAllKnown || !IsCurrentActivity(ActivityType::MAIN)) return;

  const ConditionData data = DataManager::GetInstance()->GetConditionData();
  std::vector<Ref<Bundle>> available;
  bool isAnyEnded = false;
  for (const Ref<Bundle>& bundle : mBundles) {
    // RefreshTimes runs for each bundle, also after one has ended, because the lines below need
    // its times.
    isAnyEnded |= RefreshTimes(*bundle, GetPrefs());
    // A startLimit of -1 means no limit. With a limit of 2, one earlier start leaves room (1 < 2)
    // and two don't.
    const bool isStartable =
        bundle->IsTimeLimited() && bundle->IsStartTimeReached() &&
        (bundle->startLimit == -1 || GetPrefs().GetStartCount(bundle->id) < bundle->startLimit);
    const bool isTime = !bundle->IsTimeLimited() || bundle->startedTime || isStartable;
    const bool isLeft = bundle->purchaseLimit == -1 || CountPurchases(*bundle) < bundle->purchaseLimit;
    const bool isAvailable = isTime && isLeft && HasContent(*bundle) && data.IsConditionOk(bundle->condition);
    bundle->isStartableWhenViewed = isAvailable && isStartable;
    if (isAvailable) available.push_back(bundle);
  }
  if (isAnyEnded) SavePrefs();
  // The new list is in place before the event goes out, so listeners that ask for it get the new
  // one.
  if (std::exchange(mAvailableBundles, available) != available) SendEvent(EVENT_AVAILABLE_BUNDLES_CHANGED);
}

// Copies the saved times into the bundle and closes its run if that is over. True means the prefs
// were changed; the caller saves them once for all bundles.
bool BundleManager::RefreshTimes(Bundle& bundle, BundlePrefs& prefs) {
  bundle.startedTime = FindTime(prefs.startedTimes, bundle.id);
  bundle.endedTime = FindTime(prefs.endedTimes, bundle.id);
  if (!bundle.IsExpired()) return false;
  L::E("BundleManager bundle expired: ", bundle.id);
  // What is kept is the end of the run itself, not the moment it was noticed. It is read while
  // startedTime is still set.
  bundle.endedTime = prefs.endedTimes[bundle.id] = bundle.GetEndTime();
  bundle.startedTime.reset();
  prefs.startedTimes.erase(bundle.id);
  const bool isNoted = std::ranges::count(prefs.unPurchasedBundles, bundle.id) > 0;
  // Noted once only, however often the bundle runs out, and not if it or a child was ever bought.
  if (!isNoted && CountPurchases(bundle) == 0) prefs.unPurchasedBundles.push_back(bundle.id);
  return true;
}

void BundleManager::StartBundle(Bundle& bundle) {
  L::E("BundleManager bundle started: ", bundle.id);
  BundlePrefs& prefs = GetPrefs();
  bundle.isStartableWhenViewed = false;
  bundle.startedTime = prefs.startedTimes[bundle.id] = DateUtils::GetEpochTimeSec();
  bundle.endedTime.reset();
  prefs.endedTimes.erase(bundle.id);
  // A bundle without an entry starts from 0, so its first start makes this 1.
  prefs.startCounts[bundle.id]++;
  SavePrefs();
}

// ---- Buying

static BundlePurchasePayload MakePayload(const Bundle& bundle, const std::string& analyticsKey) {
  BundlePurchasePayload payload;
  payload.bundleId = bundle.id;
  payload.productType = ProductType::BUNDLE->id;
  payload.analyticsKey = analyticsKey;
  return payload;
}

// Each pair in selectedItems is a group and the id of the item chosen from it; without pairs the
// bundle is bought as it stands.
void BundleManager::BuyStandardBundle(const Bundle& bundle, const SelectedItems& selectedItems) {
  BundlePurchasePayload payload = MakePayload(bundle, bundle.analyticsKey);
  for (const auto& [group, itemId] : selectedItems) {
    auto& selected =
        payload.selectedItems.emplace_back(std::make_shared<BundlePurchasePayload::SelectedGroupItemData>());
    selected->group = group;
    selected->itemId = itemId;
  }
  Buy(Purchase(bundle, payload, bundle.price, bundle.priceType), payload.analyticsKey);
}

void BundleManager::BuySelectableHeroUpgradeBundle(const Bundle& bundle, const HeroListItem& hero) {
  // Price and key depend on the hero, not on the bundle alone. A hero without a property here
  // can't be upgraded by it, and nothing is bought.
  const Ref<SelectableHeroUpgradeBundleProperty> price = bundle.GetSelectableHeroUpgradeProperty(hero);
  if (!price) return;
  BundlePurchasePayload payload = MakePayload(bundle, bundle.GetSelectableHeroUpgradeAnalyticsKey(hero));
  payload.heroUpgrade = std::make_shared<BundlePurchasePayload::SelectableUpgradeHeroData>();
  payload.heroUpgrade->heroId = hero.hero->id;
  payload.heroUpgrade->analyticsKey = payload.analyticsKey;
  payload.heroUpgrade->price = price->price;
  Buy(Purchase(bundle, payload, price->price, price->priceType), payload.analyticsKey);
}

static void NoteAds(const Text& key) {
  GetPrefs().adPurchaseKey = key;
  // The number to compare with later: if 7 purchases are known now, only an eighth shows that this
  // one went through.
  GetPrefs().earlierPurchaseCount = int(known.bundleStatistics->purchasedBundleIds.size());
  SavePrefs();
}

// Other prices go straight to Confirm. For adverts the payment reads and writes the watched count
// through these callbacks, which hold copies of the purchase and key because they run after this
// method has returned.
void BundleManager::Buy(const Purchase& purchase, const std::string& key) {
  if (purchase.priceType != PriceType::REWARDED_AD) return purchase.Confirm();
  const AdPayment payment{.price = purchase.price,
                          .tag = AdTag::BUNDLE,
                          .getWatchedCount = [key] { return GetPrefs().GetRewardedAdWatchCount(key); },
                          .setWatchedCount =
                              [key](int count) {
                                GetPrefs().rewardedAdWatchCounts[key] = count;
                                SavePrefs();
                              },
                          .onWatched = [key] { SendEvent(EVENT_BUNDLE_REWARDED_AD_WATCHED, key); },
                          .onPaid =
                              [purchase, key] {
                                // Saved before sending, so that the note is still there if the
                                // answer never comes.
                                NoteAds(key);
                                purchase.Send();
                              }};
  payment.Pay();
}

// The ads of the purchase that was sent last are spent once it has gone through. When its answer was lost, the number of
// purchases tells.
void BundleManager::SettleAds() {
  if (!GetUserPrefs() || !known.bundleStatistics || GetPrefs().adPurchaseKey.empty()) return;
  BundlePrefs& prefs = GetPrefs();
  // With 7 noted, 8 purchases spend the adverts and the count starts again from nothing; still 7
  // keeps them for another try. The key is cleared either way, so a second call does nothing.
  if (int(known.bundleStatistics->purchasedBundleIds.size()) > prefs.earlierPurchaseCount)
    prefs.rewardedAdWatchCounts.erase(prefs.adPurchaseKey);
  prefs.adPurchaseKey.clear();
  SavePrefs();
}

// A purchase that was lost once is sent after a look at what the player has, which has settled the ads of the first.
void BundleManager::HandleSent(const BuyRequest& request) {
  const bool isPaidWithAds =
      request.shopProductType == ShopProductType::BUNDLE && request.priceType == PriceType::REWARDED_AD;
  // A key that is still noted means Buy has done this already, and its earlier count must not be
  // overwritten.
  if (!isPaidWithAds || !known.bundleStatistics || !GetPrefs().adPurchaseKey.empty()) return;
  const auto payload = FromJson<BundlePurchasePayload>(request.payload);
  // If the first purchase did go through, its adverts are spent and the count is 0, so there is
  // nothing to note.
  if (payload && GetPrefs().GetRewardedAdWatchCount(payload->analyticsKey) > 0)
    NoteAds(payload->analyticsKey);
}

void BundleManager::HandleBought(const BuyRequest& request, const BuyResponse& response) {
  if (request.shopProductType == ShopProductType::BUNDLE && known.bundleStatistics) {
    // Added before SettleAds, which takes the longer list as proof of the purchase. If it was
    // refused, the list stays as it is and the adverts are kept.
    if (response.isPurchased) known.bundleStatistics->purchasedBundleIds.push_back(request.productId);
    SettleAds();
    const Ref<Bundle> bundle = GetBundleById(request.productId);
    if (response.isPurchased && bundle) SendEvent(EVENT_BUNDLE_BOUGHT, bundle);
  }
  // Runs after any purchase, as the limit may now be reached or the contents no longer of use.
  CheckExpirations();
}
