#pragma once

#include "model/response.h"

struct FriendRequest;
struct GiftHistory;
struct StreamingBadge;
struct User;

struct AddFriendResponse : BaseResponse {
  RECORD(AddFriendResponse)
  FIELD(bool, isFriend)  // at once, since the other one had asked before
};

struct GetFriendsResponse : BaseResponse {
  RECORD(GetFriendsResponse)
  FIELD(List<Ref<User>>, friends)
  FIELD(int, totalCount)

  // Sorts the list itself: those in lobbies first, then those in parties, then whoever else is online.
  List<Ref<User>>& GetFriendsSortedByOnlineStatus();
  int GetOnlineCount() const;
};

struct GetFriendRequestsResponse : BaseResponse {
  RECORD(GetFriendRequestsResponse)
  FIELD(List<Ref<FriendRequest>>, friendRequestList)
};

struct GetFriendSuggestionsResponse : BaseResponse {
  RECORD(GetFriendSuggestionsResponse)
  FIELD(List<Ref<User>>, suggestedFriends)
};

struct SearchForFriendResponse : BaseResponse {
  RECORD(SearchForFriendResponse)
  FIELD(List<Ref<User>>, users)
};

struct SendGiftResponse : BaseResponse {
  RECORD(SendGiftResponse)
  FIELD(int, gem)
  FIELD(int, vexoToken)
};

struct GetGiftHistoryResponse : BaseResponse {
  RECORD(GetGiftHistoryResponse)
  FIELD(List<Ref<GiftHistory>>, histories)
};

struct GetAllStreamingBadgesResponse : BaseResponse {
  RECORD(GetAllStreamingBadgesResponse)
  FIELD(List<Ref<StreamingBadge>>, badges)
};
