/*
 * Reads and shows strength, agility and flair through one table, so that the panels can loop over
 * the rows instead of naming each power. A row's member pointers say which field to read from a
 * level or an accessory.
 */
#include "features/collection/characters/power_rows.h"

#include "core/tools/string_key.h"
#include "features/collection/characters/power_progress_bar.h"

// The first entry is also the name of the row's node in the panels, so the two must be changed
// together.
const PowerRow POWER_ROWS[3] = {
    {"Strength", StringKey::CHARACTER_FRAGMENT_STRENGTH, &HeroLevel::strength, &Accessory::strength},
    {"Agility", StringKey::CHARACTER_FRAGMENT_AGILITY, &HeroLevel::agility, &Accessory::agility},
    {"Flair", StringKey::CHARACTER_FRAGMENT_FLAIR, &HeroLevel::flair, &Accessory::flair},
};

int PowerRow::OfHero(const HeroListItem& hero, int level) const {
  Ref<HeroLevel> heroLevel = GetHeroLevel(hero.hero->id, level);
  return heroLevel ? (*heroLevel).*ofHero : 0;
}

// Collar first, then glasses, the other way round than in SetData of the upgrade screen. Both have
// the same type, so the compiler won't notice a swap.
int PowerRow::OfAccessories(const Ref<AccessoryListItem>& collar,
                            const Ref<AccessoryListItem>& glasses) const {
  int sum = 0;
  for (const auto* item : {&collar, &glasses}) {
    if (*item) sum += (*(*item)->accessory).*ofAccessory;
  }
  return sum;
}

void PowerRow::Show(Node& panel, int titled, int own, int gain, float max) const {
  ViewUtils::Find<TextView>(panel, std::string(name) + "/Title")->SetString(title, titled);
  ViewUtils::Find<PowerProgressBar>(panel, std::string(name) + "/PowerProgressBar")
      ->SetValues(float(own), float(gain), max);
}

// Adding the averages gives the same as averaging the sums, apart from rounding.
float GetAddedPower(const Ref<AccessoryListItem>& collar, const Ref<AccessoryListItem>& glasses) {
  return (collar ? collar->accessory->GetAvgPower() : 0) + (glasses ? glasses->accessory->GetAvgPower() : 0);
}
