#pragma once

#include "model/request.h"

// Clubs and communities. An offset counts rows.

struct ClubMemberType;
struct CommunityMemberType;
enum class AnswerStatus : int;

struct SearchClubRequest : BaseRequest {
  REQUEST(SearchClubRequest, "club/search", SEARCH_CLUB, SearchClubResponse)
  FIELD(int, offset)
  FIELD(int, limit)
  FIELD(Text, searchText)
};

struct CreateClubRequest : BookedRequest {
  REQUEST(CreateClubRequest, "club/createV2", CREATE_CLUB, CreateClubResponse)
  FIELD(Text, name)
  FIELD(Text, description)
  FIELD(int, requiredTrophies)
  FIELD(int, countryId)
  FIELD(int, type)                // of a ClubType
  FIELD(Text, clubBadgeProperty)  // the designed ClubBadge as JSON
};

struct GetClubRequest : BaseRequest {
  REQUEST(GetClubRequest, "club", GET_CLUB, GetClubResponse)
  FIELD(int, clubId)
};

struct JoinClubRequest : BaseRequest {
  REQUEST(JoinClubRequest, "club/join", JOIN_CLUB, JoinClubResponse)
  FIELD(int, clubId)
};

struct LeaveClubRequest : BaseRequest {
  REQUEST(LeaveClubRequest, "club/leave", LEAVE_CLUB, LeaveClubResponse)
};

struct JoinClubRequestRequest : BaseRequest {
  REQUEST(JoinClubRequestRequest, "club/request", JOIN_CLUB_REQUEST, BaseResponse)
  FIELD(int, clubId)
};

struct ClubInvitationRequest : BaseRequest {
  REQUEST(ClubInvitationRequest, "clubInvitation/invite", CLUB_INVITATION, BaseResponse)
  FIELD(int, receiverUserId)
};

struct AnswerClubRequestRequest : BaseRequest {
  REQUEST(AnswerClubRequestRequest, "clubRequest/answer", ANSWER_CLUB_REQUEST, AnswerClubRequestResponse)
  FIELD(int, requestId)
  FIELD(AnswerStatus, status)
};

struct AnswerClubInvitationRequest : BaseRequest {
  REQUEST(AnswerClubInvitationRequest, "clubInvitation/answer", ANSWER_CLUB_INVITATION,
          AnswerClubInvitationResponse)
  FIELD(int, invitationId)
  FIELD(AnswerStatus, status)
};

struct UpdateClubRequest : BaseRequest {
  REQUEST(UpdateClubRequest, "club/update", UPDATE_CLUB, UpdateClubResponse)
  FIELD(int, id)
  FIELD(Text, name)
  FIELD(Text, description)
  FIELD(int, requiredTrophies)
  FIELD(int, type)  // of a ClubType
};

struct KickPlayerFromClubRequest : BaseRequest {
  REQUEST(KickPlayerFromClubRequest, "club/kick", KICK_FROM_CLUB, BaseResponse)
  FIELD(int, userId)
};

struct GetClubInvitationsRequest : BaseRequest {
  REQUEST(GetClubInvitationsRequest, "clubInvitation", GET_CLUB_INVITATIONS, GetClubInvitationResponse)
};

struct GetSuggestedClubsRequest : BaseRequest {
  REQUEST(GetSuggestedClubsRequest, "club/suggestion", GET_SUGGESTED_CLUBS, GetSuggestedClubsResponse)
};

struct GetClubMailsRequest : BaseRequest {
  REQUEST(GetClubMailsRequest, "clubNotice/all", GET_CLUB_MAILS, GetClubMailsResponse)
};

struct SendClubMailRequest : BaseRequest {
  REQUEST(SendClubMailRequest, "clubNotice/send", SEND_CLUB_MAIL, SendClubMailResponse)
  FIELD(int, clubId)
  FIELD(Text, message)
};

struct GetMyClubRequest : BaseRequest {
  REQUEST(GetMyClubRequest, "club/getMyClub", GET_MY_CLUB, GetMyClubResponse)
};

struct SetUserClubMemberTypeRequest : BaseRequest {
  REQUEST(SetUserClubMemberTypeRequest, "club/setUserMemberType", SET_USER_CLUB_MEMBER_TYPE, BaseResponse)
  FIELD(int, clubId)
  FIELD(int, userId)
  FIELD(int, memberType)
  void SetMemberType(const ClubMemberType* type);
};

struct KickPlayerFromCommunityRequest : BaseRequest {
  REQUEST(KickPlayerFromCommunityRequest, "community/kick", KICK_FROM_COMMUNITY, BaseResponse)
  FIELD(int, communityId)
  FIELD(int, userId)
};

struct CreateCommunityRequest : BookedRequest {
  REQUEST(CreateCommunityRequest, "community/create", CREATE_COMMUNITY, CreateCommunityResponse)
  FIELD(Text, name)
  FIELD(Text, description)
  FIELD(Text, discordUrl)
  FIELD(int, countryId)
};

struct SearchCommunityRequest : BaseRequest {
  REQUEST(SearchCommunityRequest, "community/search", SEARCH_COMMUNITY, SearchCommunityResponse)
  FIELD(int, offset)
  FIELD(int, limit)
  FIELD(Text, searchText)
};

struct GetMyCommunitiesRequest : BaseRequest {
  REQUEST(GetMyCommunitiesRequest, "community/getMyCommunities", GET_MY_COMMUNITIES, GetMyCommunitiesResponse)
};

struct GetSuggestedCommunitiesRequest : BaseRequest {
  REQUEST(GetSuggestedCommunitiesRequest, "community/suggestion", GET_SUGGESTED_COMMUNITIES,
          GetSuggestedCommunitiesResponse)
};

struct GetCommunityRequest : BaseRequest {
  REQUEST(GetCommunityRequest, "community/getById", GET_COMMUNITY, GetCommunityResponse)
  FIELD(int, communityId)
};

struct JoinCommunityRequest : BaseRequest {
  REQUEST(JoinCommunityRequest, "community/join", JOIN_COMMUNITY, JoinCommunityResponse)
  FIELD(int, communityId)
};

struct LeaveCommunityRequest : BaseRequest {
  REQUEST(LeaveCommunityRequest, "community/leave", LEAVE_COMMUNITY, LeaveCommunityResponse)
  FIELD(int, communityId)
};

struct GetCommunityMailsRequest : BaseRequest {
  REQUEST(GetCommunityMailsRequest, "communityNotice/all", GET_COMMUNITY_MAILS, GetCommunityMailsResponse)
  FIELD(int, communityId)
};

struct ChangeCommunitySettingsRequest : BaseRequest {
  REQUEST(ChangeCommunitySettingsRequest, "community/update", CHANGE_COMMUNITY_SETTINGS,
          ChangeCommunitySettingsResponse)
  FIELD(int, id)
  FIELD(Text, name)
  FIELD(Text, description)
  FIELD(Text, discordUrl)
  FIELD(int, countryId)
};

struct GetCommunityMembersRequest : BaseRequest {
  REQUEST(GetCommunityMembersRequest, "community/getMembers", GET_COMMUNITY_MEMBERS,
          GetCommunityMembersResponse)
  FIELD(int, communityId)
  FIELD(int, offset)
  FIELD(int, limit)
};

struct SendCommunityMailRequest : BaseRequest {
  REQUEST(SendCommunityMailRequest, "communityNotice/send", SEND_COMMUNITY_MAIL, BaseResponse)
  FIELD(int, communityId)
  FIELD(Text, message)
};

struct SetUserCommunityMemberTypeRequest : BaseRequest {
  REQUEST(SetUserCommunityMemberTypeRequest, "community/setUserMemberType", SET_USER_COMMUNITY_MEMBER_TYPE,
          BaseResponse)
  FIELD(int, communityId)
  FIELD(int, userId)
  FIELD(int, memberType)
  void SetMemberType(const CommunityMemberType* type);
};
