#pragma once

#include "features/main_screen/main_fragment_right_menu_layout.h"
#include "ui/base_fragment.h"
#include "ui/widgets/badge_view.h"

// The main screen's page. Its tiles are controllers of their features, which bind themselves; here are only the
// buttons that open a page.
class MainFragment final : public BaseFragment {
 public:
  static inline const Event<> EVENT_ON_RESUME;

  bool IsRootFragment() const override { return true; }

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnResume() override;
  bool OnBackPress() override;

 private:
  void RefreshBadge();
  void RefreshBundles();

  Child<View> btnInventory{this, "Inventory"};
  Child<View> btnShop{this, "Shop"};
  Child<View> btnFriends{this, "Friends"};
  Child<View> btnMenu{this, "Menu"};
  Child<View> btnBundles{this, "Bundles"};
  Child<MainFragmentRightMenuLayout> rightMenuLayout{this, "RightMenu"};
  Child<BadgeView> bvMenu{this, "Menu/BadgeView"};
};
