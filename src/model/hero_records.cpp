/*
 * Works out card counts from a hero's levels, which ManagerHooks gives for its id on each call.
 */
#include "model/hero_records.h"

#include "model/manager_hooks.h"
#include "model/record_table.h"

RECORD_TABLE(Hero, HeroLevel, Accessory)

int Hero::GetFirstLevelRequiredCardCount() const {
  std::vector<Ref<HeroLevel>> levels = ManagerHooks::sHeroLevels(id);
  // front() needs at least one level.
  return levels.empty() ? 0 : levels.front()->requiredCardCount;
}

int Hero::GetMaxCardCount() const {
  int count = 0;
  for (const Ref<HeroLevel>& level : ManagerHooks::sHeroLevels(id)) count += level->requiredCardCount;
  return count;
}
