#include "features/friends/friend_rows.h"

#include "features/friends/friend_item_popup.h"
#include "features/friends/friend_lists.h"
#include "features/friends/friend_manager.h"
#include "features/profile/profile_fragment.h"
#include "model/account/user_records.h"
#include "model/friends/records.h"
#include "ui/base_activity.h"
#include "ui/base_fragment.h"

REGISTER(FriendListItemLayout, PersonRow);
REGISTER(FriendSuggestionListItemLayout, PersonRow);
REGISTER(SearchFriendListItemLayout, FriendSuggestionListItemLayout);
REGISTER(FriendRequestListItemLayout, PersonRow);

// ---- A friend

void FriendListItemLayout::SetListeners() {
  PersonRow::SetListeners();
  vThis->SetOnClickAction(
      [this] { FriendItemPopup::Show(GetPortrait(), GetFragment()->GetNode(), mUser->id); });
}

void FriendListItemLayout::SetData(const Ref<User>& user) {
  mUser = user;
  Post({this, &FriendListItemLayout::Refresh});
}

// ---- Somebody else

void FriendSuggestionListItemLayout::SetListeners() {
  PersonRow::SetListeners();
  vThis->SetOnClickAction([this] { ProfileFragment::Show(*GetActivity(), mUser->id); });
  btnAdd->SetOnClickAction([this] { FriendManager::GetInstance()->AddFriend(mUser->id); });
}

void FriendSuggestionListItemLayout::SetData(const Ref<User>& user) {
  mUser = user;
  Post({this, &FriendSuggestionListItemLayout::Refresh});
}

void FriendSuggestionListItemLayout::Refresh() {
  ShowUser(*mUser);
  const UserFriendshipStatus status = mUser->friendshipStatus;
  const bool isFriend = status == UserFriendshipStatus::FRIEND;
  const bool isAsked = status == UserFriendshipStatus::REQUEST_SENT;
  btnAdd->SetVisible(!isFriend && !isAsked && !mUser->IsMe());
  trRequestSent->SetActive(isAsked);
  trFriend->SetActive(isFriend);
}

void SearchFriendListItemLayout::SetListeners() {
  FriendSuggestionListItemLayout::SetListeners();
  vThis->SetOnClickAction([this] {
    ProfileFragment::Show(*GetActivity(), mUser->id);
    SendEvent(EVENT_CLICKED);
  });
  btnAdd->SetOnClickAction([this] { FriendManager::GetInstance()->AddFriend(mUser->id, true); });
  trFriend->GetComponent<View>()->SetOnClickAction(
      [this] { FriendManager::GetInstance()->RemoveFriend(mUser->id, true); });
}

// ---- Somebody who asks

void FriendRequestListItemLayout::SetListeners() {
  PersonRow::SetListeners();
  vThis->SetOnClickAction([this] { ProfileFragment::Show(*GetActivity(), mFriendRequest->senderUser->id); });
  auto answer = [this](AnswerStatus status) {
    return [this, status] { FindInParent<FriendRequestListLayout>()->Answer(*mFriendRequest, status); };
  };
  btnAccept->SetOnClickAction(answer(AnswerStatus::ACCEPT));
  btnReject->SetOnClickAction(answer(AnswerStatus::REJECT));
}

void FriendRequestListItemLayout::SetData(const Ref<FriendRequest>& friendRequest) {
  mFriendRequest = friendRequest;
  Post({this, &FriendRequestListItemLayout::Refresh});
}

void FriendRequestListItemLayout::Refresh() {
  ShowUser(*mFriendRequest->senderUser);
  const AnswerStatus status = mFriendRequest->answerStatus;
  for (const auto* button : {&btnAccept, &btnReject}) (*button)->SetVisible(status == AnswerStatus::NONE);
  tvAccepted->SetActive(status == AnswerStatus::ACCEPT);
  tvRejected->SetActive(status == AnswerStatus::REJECT);
}
