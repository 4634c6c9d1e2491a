/*
 * Declares a sliding menu that other code reaches through one static handle and follows through
 * two static events, while the menu itself is the click listener of its buttons.
 */
#pragma once

#include "ui/base_layer.h"
#include "ui/widgets/badge_view.h"
#include "ui/widgets/default_button.h"

// The menu that slides in from the right. Any tap closes it again.
class MainFragmentRightMenuLayout final : public BaseLayer, public View::OnClickListener {
 public:
  static inline const Event<MainFragmentRightMenuLayout*> EVENT_SHOW;
  static inline const Event<> EVENT_HIDE;
  // Empty until AssignObjects has run; a menu made later takes the place of an earlier one.
  static Handle<MainFragmentRightMenuLayout> instance;

  // False while there is no menu, so callers need not check the handle. It changes when a slide
  // begins, not when it ends.
  static bool IsVisible() { return instance && instance->mIsVisible; }
  void PrepareEntries();
  void Show();
  void Hide();

  bool IsInterceptInput() const override { return false; }
  void Hear(Ears& on) override;
  void AssignObjects() override;
  void SetListeners() override;
  void PrepareUi() override;
  bool OnBackPress() override;
  void OnClick(View& view) override;

 private:
  void RefreshBadge();
  void ShowCommunities();

  Child<DefaultButton> btnProfile{this, "Profile"};
  Child<DefaultButton> btnFriends{this, "Friends"};
  Child<DefaultButton> btnSettings{this, "Settings"};
  Child<DefaultButton> btnJoystickSettings{this, "JoystickSettings"};
  Child<DefaultButton> btnNotifications{this, "Notifications"};
  Child<DefaultButton> btnCommunities{this, "Communities"};
  Child<DefaultButton> btnDiscord{this, "Discord"};
  Child<DefaultButton> btnSocial{this, "Social"};
  Child<DefaultButton> btnGamePlayTest{this, "GamePlayTest"};
  Child<View> btnTurkeyLeague{this, "TurkeyLeague"};
  Child<View> btnRussiaLeague{this, "RussiaLeague"};
  // Two components of one node: the view takes the taps and is shown or hidden, the image carries
  // the alpha that is faded.
  Child<View> vDimBg{this, "DimBg"};
  Child<Image> imgDimBg{this, "DimBg"};
  Child<BadgeView> bvFriends{this, "Friends/BadgeView"};

  bool mIsVisible = false;
};
