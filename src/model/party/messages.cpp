#include "model/party/messages.h"

#include "model/account/user_records.h"
#include "model/record_table.h"
#include "model/rooms/records.h"

RECORD_TABLE(GetPartiesRequestData, GetPartiesResponseData, CreatePartyRequestData, CreatePartyResponseData,
             JoinPartyRequestData, JoinPartyResponseData, PlayerJoinedToPartyData, LeaveFromPartyResponseData,
             PlayerLeftFromPartyData, KickPlayerFromPartyData, PlayerKickedFromPartyData,
             SendPartyInvitationData, PlayerSettedReadyForPartyData, PlayerSettedUnreadyForPartyData,
             PartyMatchFoundData)

bool PartyMatchFoundData::IsComplete() const { return rankedLobby && rankedLobby->matchOptions; }
