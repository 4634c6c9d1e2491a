#include "model/collection/hero_records.h"

#include <cmath>

#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/responses.h"
#include "model/known.h"
#include "model/record_table.h"
#include "model/shop/product_types.h"

RECORD_TABLE(Hero, HeroLevel, Accessory)

std::vector<Ref<HeroLevel>> GetHeroLevels(int heroId) {
  return known.characters ? known.characters->GetHeroLevels(heroId) : std::vector<Ref<HeroLevel>>();
}

Ref<HeroLevel> GetHeroLevel(int heroId, int level) {
  return known.characters ? known.characters->GetHeroLevel(heroId, level) : nullptr;
}

int Hero::GetFirstLevelRequiredCardCount() const {
  std::vector<Ref<HeroLevel>> levels = GetHeroLevels(id);
  return levels.empty() ? 0 : levels.front()->requiredCardCount;
}

int Hero::GetMaxCardCount() const {
  int count = 0;
  for (const Ref<HeroLevel>& level : GetHeroLevels(id)) count += level->requiredCardCount;
  return count;
}

// ---- Power

// Halves go to the even neighbour.
std::string WritePower(float power) { return std::to_string(std::lrint(power)); }

std::string HeroLevel::GetPowerStr() const { return WritePower(GetPower()); }
std::string Accessory::GetAvgPowerStr() const { return WritePower(GetAvgPower()); }

// ---- What the screens of the collection list

const char* Card::GetRarityColorName() const { return ::GetRarityColorName(rarity); }
const char* HeroListItem::GetRarityColorName() const { return ::GetRarityColorName(rarity); }
const char* AccessoryListItem::GetRarityColorName() const { return ::GetRarityColorName(rarity); }

int HeroListItem::GetLevel() const { return heroInventoryItem ? heroInventoryItem->level.value_or(1) : 1; }
Ref<HeroLevel> HeroListItem::GetCurrentHeroLevel() const { return GetHeroLevel(hero->id, GetLevel()); }
Ref<HeroLevel> HeroListItem::GetNextHeroLevel() const { return GetHeroLevel(hero->id, GetLevel() + 1); }

float HeroListItem::GetPower() const {
  Ref<HeroLevel> heroLevel = GetCurrentHeroLevel();
  return heroLevel ? heroLevel->GetPower() : 0;
}
std::string HeroListItem::GetPowerStr() const { return WritePower(GetPower()); }

bool HeroListItem::IsUpgradable() const {
  const User* me = GetUser();
  if (!me || !me->inventory) return false;
  Ref<InventoryItem> owned = me->inventory->GetHero(hero->id);
  Ref<HeroLevel> next = owned && owned->level ? GetHeroLevel(hero->id, *owned->level + 1) : nullptr;
  if (!next) return false;
  for (const Ref<InventoryItem>& entry : me->inventory->inventoryItems) {
    Ref<Item> item = entry->GetItem();
    if (!item || item->type != ItemType::HERO_CARD || !item->hero || item->hero->id != hero->id) continue;
    return entry->count >= next->requiredCardCount;
  }
  return false;
}
