#pragma once

#include "ui/widgets/badge_view.h"
#include "ui/widgets/club_badge_layout.h"
#include "ui/widgets/main_button.h"

// My club in the main screen's dock, and how much waits there; or the way to one.
class MainFragmentClubLayout final : public MainButton {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnResume() override;

 private:
  void Refresh();
  void RefreshCount();

  Child<BadgeView> badgeView{this, "BadgeView"};
  Child<Node> imgDefaultClubBadge{this, "Icon"};
  Child<ClubBadgeLayout> clubBadgeLayout{this, "ClubBadgeLayout"};
};
