#pragma once

#include <optional>
#include <vector>

#include "model/catalogue.h"
#include "model/record.h"

struct HeroListItem;
struct InventoryItem;
struct Item;
struct Offer;
struct ProductType;
enum class ItemType : int;
enum class PriceType : int;
enum class RarityType : int;
enum class SubRarityType : int;

// Limited offers of several things for one price, and what decides who sees them. Dates are Unix seconds,
// durations seconds.

struct BundleItem : Record {
  RECORD(BundleItem)
  FIELD(int, id)
  FIELD(int64_t, createDate)
  FIELD(int, count)
  FIELD(int, duration)
  FIELD(int, sortOrder)
  FIELD(std::optional<int>, group)  // of items among which the player chooses one
  FIELD(std::optional<int>, itemId)
  FIELD(std::optional<int>, offerId)

  Ref<Item> GetItem() const { return mItem.Get(itemId); }
  Ref<Offer> GetOffer() const { return mOffer.Get(offerId); }
  const ProductType* GetProductType() const;  // null for what the catalogues don't hold

 private:
  CatalogueEntry<Item> mItem;
  CatalogueEntry<Offer> mOffer;
};

// A price of a hero-upgrade bundle: that of bringing a hero of this rarity to this level.
struct SelectableHeroUpgradeBundleProperty : Record {
  RECORD(SelectableHeroUpgradeBundleProperty)
  FIELD(int, productId)
  FIELD(RarityType, rarity)
  FIELD(SubRarityType, subRarity)
  FIELD(int, level)
  FIELD(PriceType, priceType)
  FIELD(float, price)
  FIELD(std::optional<int>, discount)  // percent
};

struct Bundle : Record {
  RECORD(Bundle)
  FIELD(int, id)
  FIELD(PriceType, priceType)
  FIELD(float, price)
  FIELD(List<Ref<BundleItem>>, bundleItems)
  FIELD(Text, prefabKey)
  FIELD(Text, stringKey)
  FIELD(Text,
        properties)  // of a hero upgrade: its prices as a JSON list of SelectableHeroUpgradeBundleProperty
  FIELD(Text, analyticsKey)
  FIELD(Text, condition)     // whom it is for, as JSON Logic over ConditionData; empty for everyone
  FIELD(int, purchaseLimit)  // -1 for none
  FIELD(int, startLimit)     // -1 for none
  FIELD(std::optional<int>, discountPercentage)
  FIELD(std::optional<int>, sortOrder)
  FIELD(std::optional<int>, duration)         // absent when it has no end
  FIELD(std::optional<int>, restartDuration)  // from its end to its next start; absent when there is none
  FIELD(std::optional<int>, group)            // bundles of which the player buys one
  FIELD(std::optional<int>, groupSortOrder)   // the highest is the parent of its group

  // BundleManager sets these.
  std::optional<int64_t> startedTime;  // by the player's clock of it, while it runs
  std::optional<int64_t> endedTime;
  bool isStartableWhenViewed = false;
  List<Ref<Bundle>> childBundles;  // the others of its group

  std::string GetName() const;
  std::string GetTitle() const;
  std::string GetDescription() const;

  bool IsTimeLimited() const { return duration.has_value(); }
  int64_t GetEndTime() const { return startedTime && duration ? *startedTime + *duration : 0; }
  bool IsExpired() const;
  bool IsStartTimeReached() const;

  Ref<BundleItem> GetBundleItemByItemType(ItemType type) const;  // the first; null when there is none
  std::vector<Ref<BundleItem>> GetBundleItemsByItemType(ItemType type) const;

  // ---- Of a hero upgrade: what the hero's next level costs; null when it isn't sold.
  Ref<SelectableHeroUpgradeBundleProperty> GetSelectableHeroUpgradeProperty(const HeroListItem& hero) const;
  std::vector<Ref<HeroListItem>> GetSelectableHeroUpgradeBundleHeroListItems(
      const std::vector<Ref<HeroListItem>>& heroes) const;
  std::string GetSelectableHeroUpgradeAnalyticsKey(const HeroListItem& hero) const;
};

// What a price was before a discount, in percent, was taken off it.
float GetUndiscountedPrice(float price, int discount);

using TimesByBundle = Map<int, int64_t>;
using CountsByBundle = Map<int, int>;
using CountsByKey = Map<std::string, int>;

// What the player's preferences remember of bundles.
struct BundlePrefs : Record {
  RECORD(BundlePrefs)
  FIELD(TimesByBundle, startedTimes, EMPTY)
  FIELD(TimesByBundle, endedTimes, EMPTY)
  FIELD(CountsByKey, rewardedAdWatchCounts, EMPTY)  // by analytics key
  FIELD(CountsByBundle, startCounts, EMPTY)
  FIELD(List<int>, unPurchasedBundles, EMPTY)
  FIELD(int, lastShownBundleId)
  FIELD(Text, adPurchaseKey)        // of a purchase that was paid with ads and not answered yet
  FIELD(int, earlierPurchaseCount)  // of all bundles, before it

  int GetRewardedAdWatchCount(const std::string& analyticsKey) const;
  int GetStartCount(int bundleId) const;
};

// Travels as a text within the purchase of a bundle: what the player chose.
struct BundlePurchasePayload : Record {
  struct SelectedGroupItemData : Record {
    RECORD(SelectedGroupItemData)
    FIELD(int, group)
    FIELD(int, itemId)
  };
  struct SelectableUpgradeHeroData : Record {
    RECORD(SelectableUpgradeHeroData)
    FIELD(int, heroId)
    FIELD(Text, analyticsKey)
    FIELD(float, price)
  };

  RECORD(BundlePurchasePayload)
  FIELD(int, bundleId)
  FIELD(int, productType)  // a ProductType
  FIELD(Text, analyticsKey)
  FIELD(List<Ref<SelectedGroupItemData>>, selectedItems)
  FIELD(Ref<SelectableUpgradeHeroData>, heroUpgrade)
};

// The player as the conditions of bundles see them.
struct ConditionData : Record {
  struct InnerItem : Record {
    RECORD(InnerItem)
    FIELD(int, id)
    FIELD(int, level)
  };

  RECORD(ConditionData)
  FIELD(int64_t, nowDate)
  FIELD(int, level)
  FIELD(int, matchCount)
  FIELD(int, dailyMatchCount)
  FIELD(int, coin)
  FIELD(int, gem)
  FIELD(float, totalIAPAmount)
  FIELD(float, singleIAPAmount)  // the largest
  FIELD(float, lastIAPAmount)
  FIELD(int, IAPCount)
  FIELD(int, exp)
  FIELD(int, trophy)
  FIELD(int, leagueId)
  FIELD(int, returnedDateDiff)
  FIELD(List<int>, purchasedBundleIds)
  FIELD(List<int>, unPurchasedBundleIds)
  FIELD(int, dayIndex)        // from Sunday, 0
  FIELD(Text, country)        // its code in small letters
  FIELD(Text, deviceType)     // a DeviceType's description
  FIELD(List<Text>, abTests)  // "test:variant"
  FIELD(List<Ref<InnerItem>>, items)

  void SetInventoryItems(const std::vector<Ref<InventoryItem>>& inventoryItems);
  // An empty condition holds. One that can't be read, or whose result is neither true nor false, doesn't.
  bool IsConditionOk(const std::string& condition) const;
};
