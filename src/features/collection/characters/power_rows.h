#pragma once

#include <string>

#include "model/collection/hero_records.h"

class Node;

// The three powers of heroes, and what their panels show of each: a "Title" and a PowerProgressBar below a node of its
// name.
struct PowerRow {
  const char* name;
  const char* title;  // the key of a text
  int HeroLevel::* ofHero;
  int Accessory::* ofAccessory;

  int OfHero(const HeroListItem& hero, int level) const;  // 0 for a level that there isn't
  int OfAccessories(const Ref<AccessoryListItem>& collar, const Ref<AccessoryListItem>& glasses) const;
  void Show(Node& panel, int titled, int own, int gain, float max) const;
};
extern const PowerRow POWER_ROWS[3];

// What accessories add to the average of the three; either may be missing.
float GetAddedPower(const Ref<AccessoryListItem>& collar, const Ref<AccessoryListItem>& glasses);
