#pragma once

#include "model/response.h"

struct Community;
struct CommunityMail;
struct CommunityMember;

struct ChangeCommunitySettingsResponse : BaseResponse {
  RECORD(ChangeCommunitySettingsResponse)
  FIELD(Ref<Community>, community)
};

struct CreateCommunityResponse : BaseResponse {
  RECORD(CreateCommunityResponse)
  FIELD(Ref<Community>, community)
  FIELD(int, gem)
  FIELD(int, giftableGem)
  FIELD(int, giftableVexoToken)
};

struct GetCommunityResponse : BaseResponse {
  RECORD(GetCommunityResponse)
  FIELD(Ref<Community>, community)
  FIELD(Ref<CommunityMail>, lastNotice)
};

struct GetCommunityMailsResponse : BaseResponse {
  RECORD(GetCommunityMailsResponse)
  FIELD(List<Ref<CommunityMail>>, communityNotices)
};

struct GetCommunityMembersResponse : BaseResponse {
  RECORD(GetCommunityMembersResponse)
  FIELD(List<Ref<CommunityMember>>, communityMembers)
};

struct GetMyCommunitiesResponse : BaseResponse {
  RECORD(GetMyCommunitiesResponse)
  FIELD(List<Ref<Community>>, communities)
};

struct GetSuggestedCommunitiesResponse : BaseResponse {
  RECORD(GetSuggestedCommunitiesResponse)
  FIELD(List<Ref<Community>>, communities)
};

struct JoinCommunityResponse : BaseResponse {
  RECORD(JoinCommunityResponse)
  FIELD(Ref<Community>, community)
};

struct LeaveCommunityResponse : BaseResponse {
  RECORD(LeaveCommunityResponse)
  FIELD(bool, isCommunityDeleted)
};

struct SearchCommunityResponse : BaseResponse {
  RECORD(SearchCommunityResponse)
  FIELD(List<Ref<Community>>, communities)
};
