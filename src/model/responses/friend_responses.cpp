#include "model/responses/friend_responses.h"

#include <algorithm>

#include "model/friend_records.h"
#include "model/record_table.h"
#include "model/social_types.h"
#include "model/user_records.h"

RECORD_TABLE(AddFriendResponse, GetFriendsResponse, GetFriendRequestsResponse, GetFriendSuggestionsResponse,
             SearchForFriendResponse, SendGiftResponse, GetGiftHistoryResponse, GetAllStreamingBadgesResponse)

List<Ref<User>>& GetFriendsResponse::GetFriendsSortedByOnlineStatus() {
  std::stable_sort(friends.begin(), friends.end(), [](const Ref<User>& one, const Ref<User>& other) {
    return one->onlineStatus > other->onlineStatus;
  });
  return friends;
}

int GetFriendsResponse::GetOnlineCount() const {
  return int(std::count_if(friends.begin(), friends.end(), [](const Ref<User>& friendUser) {
    return friendUser->onlineStatus != UserOnlineStatus::OFFLINE;
  }));
}
