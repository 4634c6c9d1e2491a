#pragma once

#include "features/friends/friend_lists.h"
#include "ui/base_fragment.h"
#include "ui/widgets/badge_view.h"
#include "ui/widgets/tab_view.h"

// My friends, who may become one, and who asks me.
class FriendsFragment final : public BaseFragment, public TabView::OnTabSelectListener {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnTabSelect(int index) override;

 private:
  void RefreshBadge();

  Child<View> btnSearch{this, "SearchButton"}, btnShare{this, "ShareButton"};
  Child<TabView> tabView{this, "Tab"};
  Child<BadgeView> bvRequest{this, "Tab/Requests/BadgeView"};
  Child<FriendListLayout> friendListLayout{this, "FriendList"};
  Child<FriendSuggestionListLayout> suggestionListLayout{this, "SuggestionList"};
  Child<FriendRequestListLayout> requestListLayout{this, "RequestList"};
};
