#include "features/friends/friends_fragment.h"

#include "core/controller/ears.h"
#include "features/friends/friend_manager.h"
#include "features/friends/search_friend_dialog.h"
#include "features/friends/share_dialog.h"
#include "model/account/user_records.h"
#include "model/friends/records.h"
#include "model/known.h"
#include "ui/base_activity.h"

REGISTER(FriendsFragment, BaseFragment);

void FriendsFragment::Hear(Ears& on) {
  BaseFragment::Hear(on);
  on(FriendManager::EVENT_FRIEND_REQUEST_COUNT_CHANGED, &FriendsFragment::RefreshBadge);
}

void FriendsFragment::SetListeners() {
  BaseFragment::SetListeners();
  tabView->SetListener(this);
  btnSearch->SetOnClickAction([this] { SearchFriendDialog::Show(*GetActivity()); });
  btnShare->SetOnClickAction([this] { ShareDialog::Show(*GetActivity()); });
}

void FriendsFragment::PrepareUi() {
  BaseFragment::PrepareUi();
  tabView->SetSelectedIndex(0);
  RefreshBadge();
}

void FriendsFragment::OnTabSelect(int index) {
  friendListLayout->SetVisibility(index == 0);
  suggestionListLayout->SetVisibility(index == 1);
  requestListLayout->SetVisibility(index == 2);
}

void FriendsFragment::RefreshBadge() {
  bvRequest->SetCount(GetUser() ? GetUser()->unreadFriendRequestCount : 0);
}
