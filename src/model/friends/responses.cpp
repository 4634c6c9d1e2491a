#include "model/friends/responses.h"

#include <algorithm>

#include "model/account/user_records.h"
#include "model/friends/records.h"
#include "model/friends/types.h"
#include "model/record_table.h"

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
