#include "model/communities/responses.h"

#include "model/communities/records.h"
#include "model/record_table.h"

RECORD_TABLE(ChangeCommunitySettingsResponse, CreateCommunityResponse, GetCommunityResponse,
             GetCommunityMailsResponse, GetCommunityMembersResponse, GetMyCommunitiesResponse,
             GetSuggestedCommunitiesResponse, JoinCommunityResponse, LeaveCommunityResponse,
             SearchCommunityResponse)
