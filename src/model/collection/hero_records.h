#pragma once

#include "model/record.h"

struct InventoryItem;
struct PassRoadReward;
struct StoreItem;
enum class AccessoryType : int;
enum class PriceType : int;
enum class RarityType : int;
enum class SubRarityType : int;

// Heroes, the accessories they wear, and what the collection's screens show of both.

struct Hero : Record {
  RECORD(Hero)
  FIELD(int, id)
  FIELD(Text, name)
  FIELD(int, unlockLevel)  // of the player
  FIELD(int, sortOrder)    // among the heroes of one unlock level
  FIELD(Text, key)
  FIELD(bool, isCardRequiredForListing)  // shown only to players who own it or hold a card of it

  int GetFirstLevelRequiredCardCount() const;                         // to claim the hero
  int GetMaxCardCount() const;                                        // for all its levels
  bool IsDefault() const { return key.starts_with("hero_default"); }  // everybody has it
};

struct HeroLevel : Record {
  RECORD(HeroLevel)
  FIELD(int, heroId)
  FIELD(int, level)
  FIELD(int, requiredCardCount)  // to reach the level; the first level is the claim
  FIELD(int, upgradePrice)
  FIELD(PriceType, upgradePriceType)
  FIELD(int, strength)
  FIELD(int, agility)
  FIELD(int, flair)

  float GetPower() const { return float(strength + agility + flair) / 3; }
  std::string GetPowerStr() const;  // a whole number
};

// Of the catalogue; none, or null, for what it doesn't hold.
std::vector<Ref<HeroLevel>> GetHeroLevels(int heroId);  // the first level first
Ref<HeroLevel> GetHeroLevel(int heroId, int level);

std::string WritePower(float power);  // a whole number

struct Accessory : Record {
  RECORD(Accessory)
  FIELD(int, id)
  FIELD(Text, name)
  FIELD(int, strength)  // added to the hero's
  FIELD(int, agility)
  FIELD(int, flair)
  FIELD(int, requiredCardCount)  // to claim it
  FIELD(int, unlockLevel)        // of the player
  FIELD(int, sortOrder)          // among the accessories of one unlock level
  FIELD(Text, key)
  FIELD(AccessoryType, type)
  FIELD(float, price)
  FIELD(PriceType, priceType)
  FIELD(bool, isCardRequiredForListing)  // shown only to players who own it or hold a card of it

  float GetTotalPower() const { return float(strength + agility + flair); }
  float GetAvgPower() const { return GetTotalPower() / 3; }
  std::string GetAvgPowerStr() const;  // a whole number
};

// The rest is made on the device and never travels.

// One card of an opened pack.
struct Card {
  Ref<Hero> hero;  // either a hero's card or an accessory's
  Ref<Accessory> accessory;
  RarityType rarity{};
  int index = 0;  // among the cards of the same item in one reward
  int level = 0;  // the player's level of the hero; 0 for an accessory

  const char* GetRarityColorName() const;
};

struct HeroListItem {
  Ref<InventoryItem> heroInventoryItem;  // none until the hero is owned
  Ref<InventoryItem> heroCardInventoryItem;
  Ref<StoreItem> storeItem;
  Ref<Hero> hero;
  RarityType rarity{};
  SubRarityType subRarity{};
  int currentCardCount = 0;
  int requiredCardCount = 0;
  bool isClaimable = false;
  bool isClaimed = false;
  bool isEquipped = false;
  bool isSelected = false;
  bool isLocked = false;
  bool isPassItem = false;
  Ref<PassRoadReward> passRoadReward;  // gives the hero

  int GetLevel() const;                        // 1 until the hero is owned
  Ref<HeroLevel> GetCurrentHeroLevel() const;  // null for a level that the catalogue lacks
  Ref<HeroLevel> GetNextHeroLevel() const;     // null at the last level
  bool IsMaxLevel() const { return !GetNextHeroLevel(); }
  bool IsUpgradable() const;  // with the cards that the player has now; who can't pay is told by the server
  float GetPower() const;
  std::string GetPowerStr() const;
  const char* GetRarityColorName() const;
};

struct AccessoryListItem {
  Ref<InventoryItem> accessoryInventoryItem;  // none until the accessory is owned
  Ref<InventoryItem> accessoryCardInventoryItem;
  Ref<StoreItem> storeItem;
  Ref<Accessory> accessory;
  RarityType rarity{};
  int currentCardCount = 0;
  int requiredCardCount = 0;
  bool isClaimable = false;
  bool isClaimed = false;
  bool isEquipped = false;
  bool isSelected = false;
  bool isLocked = false;
  bool isPassItem = false;
  Ref<PassRoadReward> passRoadReward;  // gives the accessory

  const char* GetRarityColorName() const;
};

// A row of the character screen: a hero, an accessory, or the heading of those that a level unlocks.
struct CharacterListItem {
  Ref<HeroListItem> heroListItem;
  Ref<AccessoryListItem> accessoryListItem;
  int level = -1;
};
