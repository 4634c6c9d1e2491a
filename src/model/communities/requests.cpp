#include "model/communities/requests.h"

#include "model/communities/responses.h"
#include "model/friends/types.h"
#include "model/request_catalogue.h"
#include "model/request_table.h"

REQUEST_TABLE(COMMUNITY_REQUESTS, KickPlayerFromCommunityRequest, CreateCommunityRequest,
              SearchCommunityRequest, GetMyCommunitiesRequest, GetSuggestedCommunitiesRequest,
              GetCommunityRequest, JoinCommunityRequest, LeaveCommunityRequest, GetCommunityMailsRequest,
              ChangeCommunitySettingsRequest, GetCommunityMembersRequest, SendCommunityMailRequest,
              SetUserCommunityMemberTypeRequest)

void SetUserCommunityMemberTypeRequest::SetMemberType(const CommunityMemberType* type) {
  memberType = type->id;
}
