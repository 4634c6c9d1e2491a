#include "model/collection/character.h"

#include <algorithm>
#include <cmath>

#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/hooks.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/shop/product_types.h"
#include "model/start/config_records.h"
#include "model/value_type.h"

namespace {

template <class T>
Ref<T> FindById(const std::vector<Ref<Item>>& items, Ref<T> Item::* thing, int id) {
  for (const Ref<Item>& item : items) {
    if (((*item).*thing)->id == id) return (*item).*thing;
  }
  return nullptr;
}

// The catalogue's own heroes and accessories: those of another player's items may be older.
Ref<Character> Make(const Ref<Item>& heroItem, std::optional<int> level,
                    const std::vector<Ref<Item>>& items) {
  auto character = std::make_shared<Character>();
  if (!heroItem) {
    character->rarityType = RarityType::COMMON;
    character->hero = GetDefaultHero();
    if (character->hero) character->heroLevel = GetHeroLevel(character->hero->id, 1);
    return character;
  }
  auto find = [&](AccessoryType type) -> Ref<Accessory> {
    for (const Ref<Item>& item : items) {
      if (item->accessory && item->accessory->type == type) return GetAccessory(item->accessory->id);
    }
    return nullptr;
  };
  character->rarityType = heroItem->rarity;
  character->hero = GetHero(heroItem->hero->id);
  if (!character->hero) character->hero = heroItem->hero;
  character->glasses = find(AccessoryType::GLASSES);
  character->collar = find(AccessoryType::COLLAR);
  character->heroLevel = GetHeroLevel(heroItem->hero->id, level.value_or(1));
  return character;
}

}  // namespace

Ref<Hero> GetHero(int heroId) { return FindById(known.heroes, &Item::hero, heroId); }
Ref<Accessory> GetAccessory(int accessoryId) {
  return FindById(known.accessories, &Item::accessory, accessoryId);
}

Ref<Hero> GetDefaultHero() {
  auto isDefault = [](const Ref<Item>& item) { return item->key.starts_with("hero_default"); };
  auto found = std::ranges::find_if(known.heroes, isDefault);
  return found == known.heroes.end() ? nullptr : (*found)->hero;
}

Ref<Character> GetCharacterByInventoryItems(const std::vector<Ref<InventoryItem>>& inventoryItems) {
  std::vector<Ref<Item>> items;
  Ref<Item> heroItem;
  std::optional<int> level;
  for (const Ref<InventoryItem>& entry : inventoryItems) {
    Ref<Item> item = entry->GetItem();
    if (!item) continue;
    items.push_back(item);
    if (heroItem || item->type != ItemType::HERO || !item->hero) continue;
    heroItem = item;
    level = entry->level;
  }
  if (!heroItem) {
    ModelHooks::sReportDebug(
        "CharacterManager.GetCharacterByInventoryItems error: heroItem is null, inventoryItems: " +
        ToJson(List<Ref<InventoryItem>>(inventoryItems)));
  }
  return Make(heroItem, level, items);
}

Ref<Character> GetCharacterByItems(const std::vector<Ref<Item>>& items) {
  auto found = std::ranges::find_if(items, [](const Ref<Item>& item) { return item->hero != nullptr; });
  if (found != items.end()) return Make(*found, (*found)->level, items);
  ModelHooks::sReportDebug("CharacterManager.GetCharacterByItems error: heroItem is null, items: " +
                           ToJson(List<Ref<Item>>(items)));
  return Make(nullptr, {}, {});
}

int Character::GetLevel() const { return heroLevel ? heroLevel->level : 1; }

Text Character::GetCollarLeft() const { return collar ? Text(collar->key + "_l") : Text(); }
Text Character::GetCollarRight() const { return collar ? Text(collar->key + "_r") : Text(); }

template <int HeroLevel::* OfLevel, int Accessory::* OfAccessory>
static int Sum(const Character& character) {
  int sum = character.heroLevel ? (*character.heroLevel).*OfLevel : 0;
  if (character.glasses) sum += (*character.glasses).*OfAccessory;
  if (character.collar) sum += (*character.collar).*OfAccessory;
  return sum;
}

int Character::GetStrength() const { return Sum<&HeroLevel::strength, &Accessory::strength>(*this); }
int Character::GetAgility() const { return Sum<&HeroLevel::agility, &Accessory::agility>(*this); }
int Character::GetFlair() const { return Sum<&HeroLevel::flair, &Accessory::flair>(*this); }
float Character::GetPower() const { return (GetStrength() + GetAgility() + GetFlair()) / 3.0F; }

// Game servers and replays are given these values, so the precision of each step is fixed: the place of a
// stat in its range is single, what follows is double.
Ref<PlayerPower> Character::GetPlayerPower() const {
  const PlayerPowerConfig& config = GetPlayerPowerConfig();
  auto ease = [&](int stat, float curve) {
    float place = (stat - config.minPower) / (config.maxPower - config.minPower);
    if (!(place > 0)) return 0.0;  // also where both ends are the same
    float left = 1 - std::min(place, 1.0f);
    return 1 - std::pow(double(left), double(curve));
  };
  auto compute = [&](float min, float max, float curve, float str, float agi, float fla) {
    double share =
        ease(GetStrength(), curve) * str + ease(GetAgility(), curve) * agi + ease(GetFlair(), curve) * fla;
    return float(share * (max - min) + min);
  };
#define COMPUTE(name)                                                                                 \
  compute(config.name##Min, config.name##Max, config.name##Curve, config.name##Str, config.name##Agi, \
          config.name##Fla)

  auto power = std::make_shared<PlayerPower>();
  power->kickStrength = COMPUTE(kick);
  power->powerKickStrength = COMPUTE(powerKick);
  power->mass = COMPUTE(mass);
  power->playerSpeed = COMPUTE(speed);
  power->sprintSpeed = COMPUTE(sprintSpeed);
  power->sprintDuration = COMPUTE(sprintDuration);
  power->playerSize = COMPUTE(size);
  return power;
}
