#include "model/responses/community_responses.h"

#include "model/community_records.h"
#include "model/record_table.h"

RECORD_TABLE(ChangeCommunitySettingsResponse, CreateCommunityResponse, GetCommunityResponse,
             GetCommunityMailsResponse, GetCommunityMembersResponse, GetMyCommunitiesResponse,
             GetSuggestedCommunitiesResponse, JoinCommunityResponse, LeaveCommunityResponse,
             SearchCommunityResponse)
