#pragma once

#include "features/collection/characters/hero_level_up_stage.h"
#include "ui/base_dialog.h"

// What the hero is worth at a level, and at the next one if there is any.
class HeroUpgradeRewardDialogPowerLayout final : public BaseController {
 public:
  void SetData(const Ref<HeroListItem>& hero, int level, bool isPlayShinyFx);

 private:
  void Refresh();

  Child<Shine> usTitle{this, "Header/Light"};
  Child<Node> trUpgradedPower{this, "Header/UpgradedPower"}, trCurrentPower{this, "Header/CurrentPower"};
  Child<TextView> tvPreviousPower{this, "Header/UpgradedPower/PreviousPower"};
  Child<TextView> tvNextPower{this, "Header/UpgradedPower/NextPower"};
  Child<TextView> tvCurrentPower{this, "Header/CurrentPower/TotalPower"};

  Ref<HeroListItem> mHero;
  int mLevel = 0;
};

// A hero that the player has already came once more, and rises by it: without being asked, and maybe by several levels.
// Then the dialog closes by itself.
class HeroUpgradeRewardDialog final : public BaseDialog {
 public:
  // The list item is one from before the reward.
  static void Show(BaseActivity& activity, const Ref<HeroListItem>& hero, int newLevel, int dialogQueueGroup);

 private:
  void Begin();

  Child<HeroLevelUpStage> stage{this, "Stage"};
  Child<HeroUpgradeRewardDialogPowerLayout> powerLayout{this, "PowerLayout"};

  Ref<HeroListItem> mHero;
  int mNewLevel = 0;
};
