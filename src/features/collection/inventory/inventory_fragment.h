#pragma once

#include "features/collection/inventory/inventory_page.h"
#include "ui/base_fragment.h"
#include "ui/widgets/tab_view.h"

// What the player takes into matches beside the hero: a page for each kind, of which one is seen.
class InventoryFragment final : public BaseFragment, public TabView::OnTabSelectListener {
 public:
  // A page that is open already stays on its tab.
  static void Start(BaseActivity& activity, InventoryTabType tabType);

  void SetListeners() override;
  void PrepareUi() override;
  void OnTabSelect(int index) override;

 private:
  Child<TabView> tabView{this, "Tab"};
  // In the order of the tabs.
  Child<InventoryPage> pages[7] = {
      {this, "Content/Emoji"},      {this, "Content/GoalEmoji"},       {this, "Content/Ball"},
      {this, "Content/BallTrail"},  {this, "Content/GoalCelebration"}, {this, "Content/GoalExplosion"},
      {this, "Content/ScoreBanner"}};

  InventoryTabType mInitialTabType = InventoryTabType::EMOJI;
};
