#include "model/requests/friend_requests.h"

#include "model/request_table.h"
#include "model/requests/catalogue.h"
#include "model/responses/account_responses.h"
#include "model/responses/friend_responses.h"
#include "model/social_types.h"
#include "model/user_records.h"

REQUEST_TABLE(FRIEND_REQUESTS, GetFriendsRequest, AddFriendRequest, AddFriendByTagRequest,
              AnswerAddFriendRequest, SearchForFriendRequest, GetProfileRequest, GetFriendRequestsRequest,
              RemoveFriendRequest, GetFriendSuggestionsRequest, GetProfileByTagRequest,
              ChangeUserMuteTypeRequest, BanUserFromPublicRoomRequest, SetUserRoleRequest,
              GetAllStreamingBadgesRequest)
