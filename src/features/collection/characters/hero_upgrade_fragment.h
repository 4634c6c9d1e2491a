/*
 * Declares the screen that raises a hero level by level, and the panel on it that shows the price
 * and the gain. Both hold the same list item and accessories: the screen hands them to its panel,
 * and again after a level when another can follow. The panel deals with the request and its
 * answer, the screen with the growth that results.
 */
#pragma once

#include "features/collection/characters/hero_level_up_stage.h"
#include "ui/base_fragment.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/price_layout.h"

struct UpgradeHeroRequest;
struct UpgradeHeroResponse;
template <class Request>
struct Failed;

// What the next level brings, and what it costs.
class HeroUpgradeFragmentPowerLayout final : public BaseController {
 public:
  // The hero must not be null, for Refresh reads it unchecked; either accessory may be.
  void SetData(const Ref<HeroListItem>& hero, const Ref<AccessoryListItem>& glasses,
               const Ref<AccessoryListItem>& collar);
  // Enables the button too, which SendUpgradeRequest has disabled.
  void Show();  // slides in

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Refresh();
  void Hide();
  void SendUpgradeRequest();

  Child<TextView> tvPreviousPower{this, "Header/UpgradedPower/PreviousPower"};
  Child<TextView> tvNextPower{this, "Header/UpgradedPower/NextPower"};
  Child<DefaultButton> btnUpgrade{this, "UpgradeToLevelButton"};
  Child<PriceLayout> plUpgrade{this, "UpgradeToLevelButton/PriceLayout"};

  Ref<HeroListItem> mHero;
  Ref<AccessoryListItem> mCollar, mGlasses;
  // The x at which the panel rests; it waits 1000 units beyond it while hidden.
  float mInitialPosition = 0;
};

// A hero grows by a level; and by the next one, while there are cards for it. Then the screen closes by itself.
class HeroUpgradeFragment final : public BaseFragment {
 public:
  void SetData(const Ref<HeroListItem>& hero, const Ref<AccessoryListItem>& glasses,
               const Ref<AccessoryListItem>& collar);

  void Hear(Ears& on) override;
  void OnAwake() override;
  bool OnBackPress() override;

 private:
  void Refresh();
  void HandleUpgraded(const Ref<HeroListItem>& item);
  void GoOn();

  Child<GroupFader> cgThis{this, ""};
  Child<HeroLevelUpStage> stage{this, "Stage"};
  Child<HeroUpgradeFragmentPowerLayout> powerLayout{this, "PowerLayout"};

  Ref<HeroListItem> mHero;
  Ref<AccessoryListItem> mCollar, mGlasses;
  // True from the upgrade event until the panel returns or the screen closes.
  bool mIsGrowing = false;
};
