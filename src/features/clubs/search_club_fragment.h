#pragma once

#include "features/clubs/club_lists.h"
#include "ui/base_fragment.h"
#include "ui/widgets/badge_view.h"
#include "ui/widgets/tab_view.h"

// Other clubs: to look at, to join, or to found one's own; and those that have invited me.
class SearchClubFragment final : public BaseFragment, public TabView::OnTabSelectListener {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnTabSelect(int index) override;

 private:
  void RefreshInvitationCount();

  Child<TabView> tabView{this, "Tab"};
  Child<BadgeView> bvInvitations{this, "Tab/Invitations/BadgeView"};
  Child<ClubListLayout> clubListLayout{this, "ClubListLayout"};
  Child<ClubInvitationListLayout> invitationListLayout{this, "InvitationListLayout"};
  Child<View> btnCreate{this, "CreateButton"};
};
