#include "model/friends/requests.h"

#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/friends/responses.h"
#include "model/friends/types.h"
#include "model/request_catalogue.h"
#include "model/request_table.h"

REQUEST_TABLE(FRIEND_REQUESTS, GetFriendsRequest, AddFriendRequest, AddFriendByTagRequest,
              AnswerAddFriendRequest, SearchForFriendRequest, GetProfileRequest, GetFriendRequestsRequest,
              RemoveFriendRequest, GetFriendSuggestionsRequest, GetProfileByTagRequest,
              ChangeUserMuteTypeRequest, BanUserFromPublicRoomRequest, SetUserRoleRequest,
              GetAllStreamingBadgesRequest)
