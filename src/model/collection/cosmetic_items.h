#pragma once

#include "model/values.h"

struct EmojiType;
struct StoreItem;
enum class EmojiSlotType : int;
enum class RarityType : int;

// Cosmetics as the shop and the inventory's screens show them. They are made on the device from catalogue
// items and never travel.

struct CosmeticItem {
  int id = 0;  // of the catalogue item
  Text key;
  bool isBought = false;
  bool isNew = false;
  Ref<StoreItem> storeItem;  // set while it is on sale and not owned

  bool IsWatchAdForBuyEnabled() const;  // it can be had for watched ads
};

// What is worn one at a time.
struct EquippableItem : CosmeticItem {
  int inventoryItemId = 0;  // 0 until it is owned
  bool isEquipped = false;
  bool isSelected = false;
  RarityType rarity{};
};

struct Ball : EquippableItem {
  const char* GetRarityColorName() const;
};
struct GoalCelebration : EquippableItem {};
struct GoalExplosion : EquippableItem {};
struct ScoreBanner : EquippableItem {
  bool IsDefault() const { return key == "sb_default"; }
};
struct BallTrail : EquippableItem {};

// Emojis sit in the slots of a wheel.
struct GoalEmoji : CosmeticItem {
  bool isPrefab = false;  // drawn from a template, not from a picture
  EmojiSlotType slotType{};

  bool IsEquipped() const { return slotType != EmojiSlotType{}; }
};
struct Emoji : GoalEmoji {
  const EmojiType* type = nullptr;
};
