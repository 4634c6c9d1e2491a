/*
 * Works out what a bundle shows, when it may start or has ended, what it contains, and whether its
 * condition holds for a player. Times are compared with the clock in ModelHooks, and a hero
 * upgrade's prices are read from the bundle's properties text at each request. For conditions,
 * ConditionData is filled first, then turned into JSON and handed to the JSON Logic evaluator.
 */
#include "model/shop/bundle_records.h"

#include <algorithm>
#include <cmath>

#include "common/find_or_null.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/hooks.h"
#include "model/json_logic.h"
#include "model/record_table.h"
#include "model/shop/records.h"

RECORD_TABLE(BundleItem, Bundle, SelectableHeroUpgradeBundleProperty, BundlePrefs,
             BundlePurchasePayload::SelectedGroupItemData, BundlePurchasePayload::SelectableUpgradeHeroData,
             BundlePurchasePayload, ConditionData::InnerItem, ConditionData)

const ProductType* BundleItem::GetProductType() const {
  // An offer goes before an item: when the offer is found, the item isn't looked at, even if the
  // offer's type is null.
  if (const Ref<Offer> offer = GetOffer()) return offer->GetProductType();
  const Ref<Item> item = GetItem();
  return item ? item->GetProductType() : nullptr;
}

// ---- Texts

static std::string GetBundleText(const Bundle& bundle, const char* kind) {
  // Without a key there is no text to look up. With the key "X", the name is looked up as
  // BUNDLE_TEXT_X_NAME.
  return bundle.stringKey.empty() ? "" : GetText("BUNDLE_TEXT_" + bundle.stringKey + kind);
}
std::string Bundle::GetName() const { return GetBundleText(*this, "_NAME"); }
std::string Bundle::GetTitle() const { return GetBundleText(*this, "_TITLE"); }
std::string Bundle::GetDescription() const { return GetBundleText(*this, "_DESC"); }

// ---- Times

bool Bundle::IsExpired() const { return startedTime && duration && GetEndTime() < ModelHooks::sNow(); }

// A running bundle can't start again, and one that has never ended may start at once. After an
// end, a restart needs a restartDuration that has fully passed: ended at 1000 with 600 to wait, it
// may start from 1601. Without a restartDuration it stays ended.
bool Bundle::IsStartTimeReached() const {
  if (startedTime) return false;
  if (!endedTime) return true;
  return restartDuration && *endedTime + *restartDuration < ModelHooks::sNow();
}

// ---- Contents

std::vector<Ref<BundleItem>> Bundle::GetBundleItemsByItemType(ItemType type) const {
  std::vector<Ref<BundleItem>> found;
  std::ranges::copy_if(bundleItems, std::back_inserter(found), [=](const Ref<BundleItem>& bundleItem) {
    // Entries that resolve to no item, such as those that hold an offer only, are left out.
    const Ref<Item> item = bundleItem->GetItem();
    return item && item->type == type;
  });
  return found;
}

Ref<BundleItem> Bundle::GetBundleItemByItemType(ItemType type) const {
  const auto found = GetBundleItemsByItemType(type);
  return found.empty() ? nullptr : found.front();
}

float GetUndiscountedPrice(float price, int discount) {
  // A price of 75 after 25 percent off gives 75 * 100 / 75 = 100. The result is rounded to a whole
  // number. A discount outside 1 to 99 returns the price as it is, which also keeps the divisor
  // above 0.
  return discount > 0 && discount < 100 ? std::round(price * 100 / float(100 - discount)) : price;
}

// ---- Hero upgrades

Ref<SelectableHeroUpgradeBundleProperty> Bundle::GetSelectableHeroUpgradeProperty(
    const HeroListItem& hero) const {
  using Property = SelectableHeroUpgradeBundleProperty;
  // Other offers have other properties.
  const size_t start = properties.find_first_not_of(" \n\r\t");
  // Only a text whose first visible character opens a JSON list is parsed; anything else counts as
  // having no prices.
  const bool isList = start != std::string::npos && properties[start] == '[';
  const auto prices = isList ? FromJson<List<Ref<Property>>>(properties) : List<Ref<Property>>();
  return FindOrNull(prices, [&](const Ref<Property>& price) {
    // The price is that of the level to be reached: a hero at level 3 needs a row with level 4,
    // and both rarity and tier must match exactly.
    return price->level == hero.GetLevel() + 1 && price->rarity == hero.rarity &&
           price->subRarity == hero.subRarity;
  });
}

std::vector<Ref<HeroListItem>> Bundle::GetSelectableHeroUpgradeBundleHeroListItems(
    const std::vector<Ref<HeroListItem>>& heroes) const {
  std::vector<Ref<HeroListItem>> sold;
  std::ranges::copy_if(heroes, std::back_inserter(sold), [this](const Ref<HeroListItem>& hero) {
    // A hero that can be claimed counts like one already claimed. The last level has no next one,
    // and without a price row the upgrade can't be sold.
    return (hero->isClaimed || hero->isClaimable) && hero->GetNextHeroLevel() &&
           GetSelectableHeroUpgradeProperty(*hero);
  });
  return sold;
}

std::string Bundle::GetSelectableHeroUpgradeAnalyticsKey(const HeroListItem& hero) const {
  // Names the target level, not the present one: hero 12 at level 3 appends "_hid12_lvl4".
  return analyticsKey + "_hid" + std::to_string(hero.hero->id) + "_lvl" + std::to_string(hero.GetLevel() + 1);
}

// ---- What the player has done

template <class Key>
static int FindCount(const Map<Key, int>& counts, const Key& key) {
  // Uses find because the map is const and a missing key must read as 0 without being added.
  const auto found = counts.find(key);
  return found == counts.end() ? 0 : found->second;
}
int BundlePrefs::GetRewardedAdWatchCount(const std::string& key) const {
  return FindCount(rewardedAdWatchCounts, key);
}
int BundlePrefs::GetStartCount(int bundleId) const { return FindCount(startCounts, bundleId); }

void ConditionData::SetInventoryItems(const std::vector<Ref<InventoryItem>>& inventoryItems) {
  // A repeated call replaces the former items rather than adding to them.
  items.clear();
  for (const Ref<InventoryItem>& inventoryItem : inventoryItems) {
    Ref<Item> item = inventoryItem->GetItem();
    if (!item) continue;
    auto& inner = items.emplace_back(std::make_shared<InnerItem>());
    inner->id = item->id;
    // An item without a level is seen by the conditions as level 0.
    inner->level = inventoryItem->level.value_or(0);
  }
}

bool ConditionData::IsConditionOk(const std::string& condition) const {
  if (condition.empty()) return true;
  try {
    const std::string result = ApplyJsonLogic(condition, ToJson(*this));
    // The result is compared as JSON text. A null counts as a plain no, without a log entry; a
    // number or any other value is thrown to the handler below, so it is logged along with
    // conditions that can't be evaluated.
    if (result != "true" && result != "false" && result != "null")
      throw std::invalid_argument("it comes to " + result);
    return result == "true";
  } catch (const std::exception& fault) {
    ModelHooks::sLogError(std::string("ConditionData.IsConditionOk: ") + fault.what() + ": " + condition);
    return false;
  }
}
