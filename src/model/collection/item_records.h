#pragma once

#include <optional>
#include <vector>

#include "model/catalogue.h"
#include "model/record.h"

struct Accessory;
struct Ball;
struct BallTrail;
struct Card;
struct Character;
struct ClubBadge;
struct Emoji;
struct EmojiType;
struct GoalCelebration;
struct GoalEmoji;
struct GoalExplosion;
struct Hero;
struct ProductType;
struct Reward;
struct ScoreBanner;
struct Skin;
enum class AccessoryType : int;
enum class ItemType : int;
enum class PriceType : int;
enum class RarityType : int;
enum class SubRarityType : int;

// The catalogue of everything a player can own, and what one player does own.

// What the catalogue knows of some kinds only.
struct ItemProperties : Record {
  RECORD(ItemProperties)
  FIELD(int, emojiType)  // an EmojiType
};

struct Item : Record {
  RECORD(Item)
  FIELD(int, id)
  FIELD(ItemType, type)
  FIELD(Text, key)       // of its pictures and texts
  FIELD(bool, isPrefab)  // drawn from a template, not from a picture
  FIELD(RarityType, rarity)
  FIELD(RarityType, spinRarity)  // under which packs and the shop group it
  FIELD(SubRarityType, subRarity)
  FIELD(Text, properties)  // JSON, by kind
  FIELD(Ref<Hero>, hero)   // of a hero and its cards
  FIELD(Ref<Accessory>, accessory)
  FIELD(std::optional<int>, level)  // this and the skin are their owner's, when players' equipment travels
  FIELD(Text, skinProperty)
  FIELD(Ref<ItemProperties>, itemProperties)  // `properties`, once they have been asked for

  const ProductType* GetProductType() const;
  Ref<ItemProperties> GetItemProperties();
  const EmojiType* GetEmojiType();  // null for what is no emoji

  // What the screens of the collection show.
  Ball ToBall() const;
  BallTrail ToBallTrail() const;
  GoalCelebration ToGoalCelebration() const;
  GoalExplosion ToGoalExplosion() const;
  ScoreBanner ToScoreBanner() const;
  GoalEmoji ToGoalEmoji() const;
  Emoji ToEmoji();
  Card ToCard() const;
};

PriceType GetPriceType(ItemType currency);  // NONE for what nobody pays with

// An entry of an inventory.
struct InventoryItem : Record {
  RECORD(InventoryItem)
  FIELD(int, id)
  FIELD(int, count)
  FIELD(bool, isEquipped)
  FIELD(Text, property)                // the design of a skin or a club badge as JSON
  FIELD(ItemType, duplicatePriceType)  // GEM, COIN or CASH
  FIELD(int, duplicatePrice)           // refunded for each unit of a duplicate
  FIELD(bool, isDuplicateItem)         // units beyond what the player can use: refunded, not added
  FIELD(bool, isCanExpire)
  FIELD(std::optional<int64_t>, expireDate)
  FIELD(std::optional<int>, level)  // of a hero or an accessory; 1 when absent
  FIELD(std::optional<int>, itemId)

  Ref<Item> GetItem() const { return mItem.Get(itemId); }
  ItemType GetItemType() const;  // NONE for what the catalogue doesn't know
  PriceType GetDuplicatePriceType() const;
  // Whether other players are shown it.
  bool IsSendableToMediator() const;

 private:
  CatalogueEntry<Item> mItem;
};

// The cosmetic that everybody owns, for the types that have one. It counts as equipped when no other is.
Ref<InventoryItem> GetDefaultInventoryItem(ItemType type);

struct Inventory : Record {
  RECORD(Inventory)
  FIELD(int, id)
  FIELD(int, gem)
  FIELD(int, coin)
  FIELD(int, cash)
  FIELD(bool, isFreeUsernameChangeUsed)
  FIELD(List<Ref<InventoryItem>>, inventoryItems)

  using Entries = std::vector<Ref<InventoryItem>>;

  Ref<InventoryItem> GetInventoryItemById(int inventoryItemId) const;  // the default cosmetics included
  Ref<InventoryItem> GetInventoryItemByItemType(ItemType type, bool isOnlyEquipped) const;
  // The default cosmetic of the type, if it has one, comes last.
  Entries GetInventoryItemsByItemType(ItemType type) const;
  // Their properties as records; null where one can't be read.
  template <class T>
  std::vector<Ref<T>> GetInventoryItemsByItemTypeFromJson(ItemType type) const {
    std::vector<Ref<T>> records;
    for (const Ref<InventoryItem>& entry : GetInventoryItemsByItemType(type)) {
      records.push_back(FromJson<T>(entry->property));
    }
    return records;
  }
  Entries GetAccessoryInventoryItemsByAccessoryType(AccessoryType type) const;
  Ref<InventoryItem> GetHero(int heroId) const;
  Ref<InventoryItem> GetAccessory(int accessoryId) const;
  std::vector<Ref<Item>> GetItemsByType(ItemType type) const;
  Ref<Item> GetItemById(int itemId) const;
  bool IsAllEmojisBought(const EmojiType* type) const;
  bool IsRemoveAdsExists() const;

  Ref<Character> GetCharacter() const;
  std::vector<Ref<Item>> GetEquippedItems() const;
  Ref<InventoryItem> GetEquippedBallInventoryItem() const;  // none for the default ball
  // What other players are shown. The catalogue's own items are marked with the level and the design.
  std::vector<Ref<Item>> GetItemsForMediator() const;

  // The default cosmetic comes first.
  Entries GetAllBalls(bool isIncludeDefault) const;
  Entries GetAllBallTrails(bool isIncludeDefault) const;
  Entries GetAllGoalCelebrations(bool isIncludeDefault) const;
  Entries GetAllGoalExplosions(bool isIncludeDefault) const;
  Entries GetAllScoreBanners(bool isIncludeDefault) const;
  Entries GetAllEmojis() const;
  Entries GetAllGoalEmojis() const;
  std::vector<Ref<ClubBadge>> GetAllClubBadges() const;
  std::vector<Ref<Skin>> GetAllSkins() const;

  // Adds what the player has been given. Currencies and duplicates are left out: the balances hold them.
  void MergeInventoryItems(const Entries& newItems);
  // Takes the balances of an answer, and the entry or the rewards that it grants.
  template <class Answer>
  void MergeInventory(const Answer& answer) {
    gem = answer.gem;
    coin = answer.coin;
    cash = answer.cash;
    if constexpr (requires { answer.GetAllInventoryItems(); }) {
      MergeInventoryItems(answer.GetAllInventoryItems());
    } else if constexpr (requires { answer.inventoryItem; }) {
      if (answer.inventoryItem) MergeInventoryItems({answer.inventoryItem});
    }
  }
  // Whatever somebody sends, a balance stays a number: it ends where an int does.
  void AddTo(int Inventory::* balance, int64_t amount);
  // Adds what the duplicates of a reward are worth.
  void MergeDuplicatePrices(const Reward& reward);
  void RemoveInventoryItemById(int inventoryItemId);
};
