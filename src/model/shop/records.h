#pragma once

#include <optional>

#include "model/catalogue.h"
#include "model/record.h"

struct BoxType;
struct EmojiType;
struct Item;
struct ProductType;
enum class CurrencyPackType : int;
enum class ItemType : int;
enum class OfferType : int;
enum class PriceType : int;
enum class ShopMenuType : int;
enum class VisualItemType : int;

// What the shop sells, and the player's pack slots, gem bank and rewarded ads. Dates are Unix seconds, and what is left
// until then goes by the servers' clock.

struct OfferItem : Record {
  RECORD(OfferItem)
  FIELD(int, id)
  FIELD(int64_t, createDate)
  FIELD(int, count)
  FIELD(int, duration)  // of a booster, in seconds
  FIELD(std::optional<int>, itemId)

  Ref<Item> GetItem() const { return mItem.Get(itemId); }

 private:
  CatalogueEntry<Item> mItem;
};

// A pack, a booster or a single cosmetic.
struct Offer : Record {
  RECORD(Offer)
  FIELD(int, id)
  FIELD(PriceType, priceType)
  FIELD(float, price)
  FIELD(OfferType, type)
  FIELD(List<Ref<OfferItem>>, offerItems)
  FIELD(Text, analyticsKey)
  FIELD(int, minPlayerLevel)  // hidden from players below it

  const ProductType* GetProductType() const;
  // The family of an emoji pack, box or collection.
  const EmojiType* GetEmojiType() const;
};

struct PackItem : Record {
  RECORD(PackItem)
  FIELD(int, count)
  FIELD(std::optional<int>, itemId)

  Ref<Item> GetItem() const { return mItem.Get(itemId); }

 private:
  CatalogueEntry<Item> mItem;
};

// A pack of currency.
struct Pack : Record {
  RECORD(Pack)
  FIELD(int, id)
  FIELD(PriceType, priceType)
  FIELD(float, price)
  FIELD(List<Ref<PackItem>>, packItems)
  FIELD(CurrencyPackType, type)
  FIELD(Text, bonus)
  FIELD(Text, analyticsKey)

  int GetCurrencyCount(ItemType currency) const;  // 0 of what it doesn't hold
  bool IsRemoveAdsExists() const;
};

// How full a card pack is, and when the next free one comes.
struct PackInfo : Record {
  RECORD(PackInfo)
  FIELD(int, count)
  FIELD(int64_t, endDate)
  FIELD(std::optional<int>, offerId)

  Ref<Offer> GetOffer() const { return FindInCatalogue<Offer>(offerId.value_or(-1)); }
  int GetRemainingTime() const;  // seconds; 0 or less when there is a free one
};

// A place for a won card pack, which takes its time to open.
struct PackSlot : Record {
  RECORD(PackSlot)
  FIELD(int, id)
  FIELD(int64_t, startDate)
  FIELD(int64_t, endDate)
  FIELD(float, price)       // gems to open it at once while another one opens
  FIELD(int, openDuration)  // seconds
  FIELD(bool, isLocked)     // waits to be started
  FIELD(bool, isFirstSlotPacket)
  FIELD(std::optional<int>, offerId)
  FIELD(Ref<PackInfo>, packetInfo)

  Ref<Offer> GetOffer() const { return FindInCatalogue<Offer>(offerId.value_or(-1)); }
  const ProductType* GetProductType() const;  // NONE without an offer
  bool IsOpening() const;
  bool IsOpenable() const;                // at once and for nothing
  int GetRemainingTime() const;           // in seconds
  int GetRemainingTimeInMinutes() const;  // rounded up; below 0 after the end
  int GetPrice() const;  // gems to open it now: its own while it is locked, then by the time left
};

// A reward box.
struct Box : Record {
  RECORD(Box)
  FIELD(int, id)
  FIELD(PriceType, priceType)
  FIELD(float, price)
  FIELD(int, type)  // a BoxType
  FIELD(Text, analyticsKey)

  const BoxType* GetBoxType() const;
  const ProductType* GetProductType() const;
};

// One catalogue item on sale.
struct StoreItem : Record {
  RECORD(StoreItem)
  FIELD(int, id)
  FIELD(PriceType, priceType)
  FIELD(float, price)
  FIELD(bool, isNewStoreItem)
  FIELD(std::optional<int>, itemId)
  FIELD(Text, analyticsKey)
  FIELD(std::optional<int>, adsRequiredToClaim)

  Ref<Item> GetItem() const { return mItem.Get(itemId); }

 private:
  CatalogueEntry<Item> mItem;
};

struct GemBankLevel : Record {
  RECORD(GemBankLevel)
  FIELD(int, id)
  FIELD(int, maxGem)
  FIELD(int, level)
  FIELD(float, price)
  FIELD(Text, analyticsKey)
  FIELD(PriceType, priceType)
};

struct UserGemBank : Record {
  RECORD(UserGemBank)
  FIELD(int, gem)
  FIELD(int, level)
  FIELD(std::optional<int64_t>, endDate)  // absent when it never expires
  FIELD(Ref<GemBankLevel>, gemBankLevel)

  bool IsClaimable() const { return gemBankLevel && gem == gemBankLevel->maxGem; }
  float GetProgressPercentage() const;  // from 10 on, so that something is seen
  int GetRemainingTime() const;         // in seconds; of one with an end date
  bool IsExpired() const { return endDate && GetRemainingTime() <= 0; }
};

struct WatchAndEarnReward : Record {
  RECORD(WatchAndEarnReward)
  FIELD(int, id)
  FIELD(int, count)
  FIELD(int, sortOrder)  // on the ladder
  FIELD(float, price)    // how many ads it takes
  FIELD(PriceType, priceType)
  FIELD(std::optional<int>, itemId)
  FIELD(std::optional<int>, offerId)

  Ref<Item> GetItem() const { return mItem.Get(itemId); }
  Ref<Offer> GetOffer() const { return mOffer.Get(offerId); }
  const ProductType* GetProductType() const;  // null when it names nothing that is known

 private:
  CatalogueEntry<Item> mItem;
  CatalogueEntry<Offer> mOffer;
};

struct WatchAndEarnLevel : Record {
  RECORD(WatchAndEarnLevel)
  FIELD(int, id)
  FIELD(List<Ref<WatchAndEarnReward>>, watchAndEarnRewards)
};

struct UserWatchAndEarn : Record {
  RECORD(UserWatchAndEarn)
  FIELD(int, id)
  FIELD(int, rewardIndex)  // the next one, in the order of the ladder
  FIELD(int, watchAndEarnLevelId)
  FIELD(float, spentPrice)  // ads watched toward it
  FIELD(int64_t, endDate)   // when the ladder starts again

  bool IsClaimable(int rewardCount) const { return rewardIndex < rewardCount; }
  int GetRestartDuration() const;  // seconds; below 0 once it has passed
};

struct VisualProduct : Record {
  RECORD(VisualProduct)
  FIELD(int, id)
  FIELD(Text, name)
  FIELD(VisualItemType, type)
  FIELD(ShopMenuType, menuType)
};

// A product of the platform's own store. The client asks for the list but reads nothing of it.
struct IAPProduct : Record {
  RECORD(IAPProduct)
};

using AdCounts = Map<int, int>;

// How many ads the player has watched toward each store item, by its id. Kept on the device.
struct AdWatchPrefs : Record {
  RECORD(AdWatchPrefs)
  FIELD(AdCounts, adCounts, EMPTY)

  int GetWatchedCount(const StoreItem& storeItem) const;
  void SetWatchedCount(const StoreItem& storeItem, int count) { adCounts[storeItem.id] = count; }
  void IncrementWatchedCount(const StoreItem& storeItem) { adCounts[storeItem.id]++; }
  void RemoveWatchedCount(const StoreItem& storeItem) { adCounts.erase(storeItem.id); }
  bool IsWatchCompleted(const StoreItem& storeItem) const {
    return GetWatchedCount(storeItem) >= storeItem.adsRequiredToClaim.value_or(0);
  }
};
