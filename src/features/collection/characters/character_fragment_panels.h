#pragma once

#include "features/collection/characters/power_progress_bar.h"
#include "model/collection/hero_records.h"

// How strong the chosen hero is with what it wears.
class CharacterFragmentPowerLayout final : public BaseController {
 public:
  void SetData(const Ref<HeroListItem>& hero, const Ref<AccessoryListItem>& collar,
               const Ref<AccessoryListItem>& glasses);

  void SetListeners() override;

 private:
  void Refresh();
  void ShowInfo();

  Child<View> vThis{this, ""};
  Child<TextView> tvTotalPower{this, "Header/CurrentPower/TotalPower"};

  Ref<HeroListItem> mHero;
  Ref<AccessoryListItem> mCollar, mGlasses;
};

// What the chosen accessory adds.
class CharacterFragmentAccessoryPowerLayout final : public BaseController {
 public:
  void SetData(const Ref<AccessoryListItem>& item);  // null hides it

 private:
  void Refresh();

  Ref<AccessoryListItem> mItem;
};

// Six stars, filled up to a level.
class CharacterFragmentStarsLayout final : public BaseController {
 public:
  void SetLevel(int level);
  void SetHeroListItem(const HeroListItem& item) { SetLevel(item.GetLevel()); }
};
