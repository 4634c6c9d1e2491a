#pragma once

#include <optional>

#include "model/record.h"

struct Accessory;
struct Hero;
enum class ItemType : int;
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
  FIELD(Ref<ItemProperties>, itemProperties)
};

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
};

struct Inventory : Record {
  RECORD(Inventory)
  FIELD(int, id)
  FIELD(int, gem)
  FIELD(int, coin)
  FIELD(int, cash)
  FIELD(bool, isFreeUsernameChangeUsed)
  FIELD(List<Ref<InventoryItem>>, inventoryItems)
};
