#include "features/friends/search_friend_dialog.h"

#include "core/controller/ears.h"
#include "features/account/change_username_dialog.h"
#include "features/friends/friend_lists.h"
#include "features/friends/friend_manager.h"
#include "model/account/user_records.h"
#include "model/friends/requests.h"
#include "model/friends/responses.h"
#include "ui/base_activity.h"

REGISTER(SearchFriendDialog, BaseDialog);

void SearchFriendDialog::Show(BaseActivity& activity) {
  CreateDialog<SearchFriendDialog>(&activity).SetCancelable(true);
}

void SearchFriendDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(mRequest, &SearchFriendDialog::ShowUsers);
  on(mRequest, [this](const Failed<SearchForFriendRequest>&) { pbLoading->SetActive(false); });
  on(FriendManager::EVENT_FRIENDSHIP_CHANGED, [this](int userId, UserFriendshipStatus status) {
    SetFriendship(mUsers, userId, status);
    recyclerView->NotifyDataSetChanged();
  });
  on(SearchFriendListItemLayout::EVENT_CLICKED, &SearchFriendDialog::Hide);
}

void SearchFriendDialog::SetListeners() {
  BaseDialog::SetListeners();
  ifSearch->SetValueChangeListener(this);
}

void SearchFriendDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  ifSearch->SetCharacterLimit(ChangeUsernameDialog::MAX_USERNAME_LENGTH);
  tvNoResult->SetActive(false);
  pbLoading->SetActive(false);
  recyclerView->SetAdapter(mAdapter);
}

void SearchFriendDialog::OnInputValueChange(InputField&, const std::string&) {
  const bool isAnythingTyped = !ifSearch->GetText().empty();
  mRequest.Cancel();
  recyclerView->ClearItems();
  tvNoResult->SetActive(false);
  pbLoading->SetActive(isAnythingTyped);
  CancelDelayedAction({this, &SearchFriendDialog::Search});
  if (isAnythingTyped) InvokeDelayedAction(SEARCH_DELAY, {this, &SearchFriendDialog::Search});
}

void SearchFriendDialog::Search() {
  auto request = std::make_shared<SearchForFriendRequest>();
  request->searchText = ifSearch->GetText();
  request->limit = LIMIT;
  mRequest.Send(request);
}

void SearchFriendDialog::ShowUsers(const SearchForFriendResponse& response) {
  pbLoading->SetActive(false);
  mUsers = response.users;
  recyclerView->NotifyDataSetChanged();
  tvNoResult->SetActive(mUsers.empty());
}
