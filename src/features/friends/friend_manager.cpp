#include "features/friends/friend_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "features/account/user_manager.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/friends/records.h"
#include "model/friends/requests.h"
#include "model/friends/responses.h"
#include "model/known.h"
#include "net/servers.h"

REGISTER_MANAGER(FriendManager);

void FriendManager::AddFriend(int userId, bool isWaiting) {
  auto request = std::make_shared<AddFriendRequest>();
  request->receiverUserId = userId;
  if (!isWaiting) SendEvent(EVENT_FRIENDSHIP_CHANGED, userId, UserFriendshipStatus::REQUEST_SENT);
  SendApiRequest(request, isWaiting ? Progress::SHOWN : Progress::HIDDEN);
}

void FriendManager::RemoveFriend(int userId, bool isWaiting) {
  auto request = std::make_shared<RemoveFriendRequest>();
  request->userId = userId;
  if (!isWaiting) SendEvent(EVENT_FRIENDSHIP_CHANGED, userId, UserFriendshipStatus::DEFAULT);
  SendApiRequest(request, isWaiting ? Progress::SHOWN : Progress::HIDDEN);
}

void FriendManager::AnswerFriendRequest(const FriendRequest& friendRequest, AnswerStatus status) {
  auto request = std::make_shared<AnswerAddFriendRequest>();
  request->requestId = friendRequest.id;
  request->status = status;
  request->senderUserId = friendRequest.senderUser->id;
  ChangeRequestCount(-1);
  if (status == AnswerStatus::ACCEPT)
    SendEvent(EVENT_FRIENDSHIP_CHANGED, request->senderUserId, UserFriendshipStatus::FRIEND);
  SendApiRequest(request);
}

void FriendManager::Hear(Ears& on) {
  on([](const AddFriendRequest& request, const AddFriendResponse& response) {
    if (response.isFriend) ChangeRequestCount(-1);  // theirs is answered by mine
    SendEvent(EVENT_FRIENDSHIP_CHANGED, request.receiverUserId,
              response.isFriend ? UserFriendshipStatus::FRIEND : UserFriendshipStatus::REQUEST_SENT);
  });
  on([](const Failed<AddFriendRequest>& failed) {
    SendEvent(EVENT_FRIENDSHIP_CHANGED, failed.request.receiverUserId, UserFriendshipStatus::DEFAULT);
  });
  on([](const RemoveFriendRequest& request, const BaseResponse&) {
    SendEvent(EVENT_FRIENDSHIP_CHANGED, request.userId, UserFriendshipStatus::DEFAULT);
  });
  on([](const Failed<RemoveFriendRequest>& failed) {
    SendEvent(EVENT_FRIENDSHIP_CHANGED, failed.request.userId, UserFriendshipStatus::FRIEND);
  });
  on([](const Failed<AnswerAddFriendRequest>& failed) {
    ChangeRequestCount(1);
    SendEvent(EVENT_FRIENDSHIP_CHANGED, failed.request.senderUserId, UserFriendshipStatus::REQUEST_RECEIVED);
  });
  on([](const GetFriendRequestsResponse& response) {
    SetRequestCount(int(response.friendRequestList.size()));
  });
  on([](const PlayerSentFriendRequestData&) {
    ChangeRequestCount(1);
    SendEvent(EVENT_FRIEND_REQUEST_RECEIVED);
  });
}

void FriendManager::SetRequestCount(int count) {
  if (!GetUser() || GetUser()->unreadFriendRequestCount == count) return;
  UserManager::GetInstance()->UpdateUser([=](User& me) { me.unreadFriendRequestCount = count; });
  SendEvent(EVENT_FRIEND_REQUEST_COUNT_CHANGED);
}

void FriendManager::ChangeRequestCount(int change) {
  if (GetUser()) SetRequestCount(std::max(0, GetUser()->unreadFriendRequestCount + change));
}
