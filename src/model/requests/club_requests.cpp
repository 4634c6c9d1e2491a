#include "model/requests/club_requests.h"

#include "model/request_table.h"
#include "model/requests/catalogue.h"
#include "model/responses/club_responses.h"
#include "model/responses/community_responses.h"
#include "model/social_types.h"

REQUEST_TABLE(CLUB_REQUESTS, SearchClubRequest, CreateClubRequest, GetClubRequest, JoinClubRequest,
              LeaveClubRequest, JoinClubRequestRequest, ClubInvitationRequest, AnswerClubRequestRequest,
              AnswerClubInvitationRequest, UpdateClubRequest, KickPlayerFromClubRequest,
              GetClubInvitationsRequest, GetSuggestedClubsRequest, GetClubMailsRequest, SendClubMailRequest,
              GetMyClubRequest, SetUserClubMemberTypeRequest, KickPlayerFromCommunityRequest,
              CreateCommunityRequest, SearchCommunityRequest, GetMyCommunitiesRequest,
              GetSuggestedCommunitiesRequest, GetCommunityRequest, JoinCommunityRequest,
              LeaveCommunityRequest, GetCommunityMailsRequest, ChangeCommunitySettingsRequest,
              GetCommunityMembersRequest, SendCommunityMailRequest, SetUserCommunityMemberTypeRequest)

void SetUserClubMemberTypeRequest::SetMemberType(const ClubMemberType* type) { memberType = type->id; }

void SetUserCommunityMemberTypeRequest::SetMemberType(const CommunityMemberType* type) {
  memberType = type->id;
}
