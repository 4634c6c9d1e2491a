#pragma once

#include "model/values.h"

struct Accessory;
struct Hero;
struct HeroLevel;
struct InventoryItem;
struct Item;
struct PlayerPower;
enum class RarityType : int;

// What a player is in a match: a hero at a level, with the accessories that it wears. It is made on the
// device from equipped things and never travels.
struct Character {
  RarityType rarityType{};
  Ref<Hero> hero;
  Ref<Accessory> glasses;
  Ref<Accessory> collar;
  Ref<HeroLevel> heroLevel;

  int GetLevel() const;
  Text GetCollarLeft() const;  // the collar's two pictures; null without one
  Text GetCollarRight() const;

  // Each is the sum of the hero's level and the accessories worn.
  int GetStrength() const;
  int GetAgility() const;
  int GetFlair() const;
  float GetPower() const;  // their average

  Ref<PlayerPower> GetPlayerPower() const;
};

// What equipped things make up. Never null: who has no hero is shown the default one.
Ref<Character> GetCharacterByItems(const std::vector<Ref<Item>>& items);
Ref<Character> GetCharacterByInventoryItems(const std::vector<Ref<InventoryItem>>& inventoryItems);

// The heroes and accessories of the catalogue; null for what it doesn't hold.
Ref<Hero> GetHero(int heroId);
Ref<Accessory> GetAccessory(int accessoryId);
Ref<Hero> GetDefaultHero();
