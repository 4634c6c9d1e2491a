#pragma once

#include "features/collection/inventory/emoji_page.h"
#include "features/collection/inventory/equip_page.h"
#include "ui/base_fragment.h"
#include "ui/widgets/tab_view.h"

// What the player takes into matches beside the hero: a page for each kind, of which one is seen.
class InventoryFragment final : public BaseFragment, public TabView::OnTabSelectListener {
 public:
  // One that is open already stays on its tab.
  static void Start(BaseActivity& activity, InventoryTabType tabType);

  void SetListeners() override;
  void PrepareUi() override;
  void OnTabSelect(int index) override;

 private:
  Child<TabView> tabView{this, "Tab"};
  Child<InventoryEmojiLayout> emojiLayout{this, "Content/Emoji"};
  Child<InventoryGoalEmojiLayout> goalEmojiLayout{this, "Content/GoalEmoji"};
  Child<InventoryBallLayout> ballLayout{this, "Content/Ball"};
  Child<InventoryBallTrailLayout> ballTrailLayout{this, "Content/BallTrail"};
  Child<InventoryGoalCelebrationLayout> goalCelebrationLayout{this, "Content/GoalCelebration"};
  Child<InventoryGoalExplosionLayout> goalExplosionLayout{this, "Content/GoalExplosion"};
  Child<InventoryScoreBannerLayout> scoreBannerLayout{this, "Content/ScoreBanner"};

  InventoryTabType mInitialTabType = InventoryTabType::EMOJI;
};
