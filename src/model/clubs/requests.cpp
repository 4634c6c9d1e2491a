#include "model/clubs/requests.h"

#include "model/clubs/responses.h"
#include "model/friends/types.h"
#include "model/request_catalogue.h"
#include "model/request_table.h"

REQUEST_TABLE(CLUB_REQUESTS, SearchClubRequest, CreateClubRequest, GetClubRequest, JoinClubRequest,
              LeaveClubRequest, JoinClubRequestRequest, ClubInvitationRequest, AnswerClubRequestRequest,
              AnswerClubInvitationRequest, UpdateClubRequest, KickPlayerFromClubRequest,
              GetClubInvitationsRequest, GetSuggestedClubsRequest, GetClubMailsRequest, SendClubMailRequest,
              GetMyClubRequest, SetUserClubMemberTypeRequest)

void SetUserClubMemberTypeRequest::SetMemberType(const ClubMemberType* type) { memberType = type->id; }
