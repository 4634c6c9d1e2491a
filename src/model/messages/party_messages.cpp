#include "model/messages/party_messages.h"

#include "model/record_table.h"
#include "model/room_records.h"
#include "model/user_records.h"

RECORD_TABLE(GetPartiesRequestData, GetPartiesResponseData, CreatePartyRequestData, CreatePartyResponseData,
             JoinPartyRequestData, JoinPartyResponseData, PlayerJoinedToPartyData, LeaveFromPartyResponseData,
             PlayerLeftFromPartyData, KickPlayerFromPartyData, PlayerKickedFromPartyData,
             SendPartyInvitationData, PlayerSettedReadyForPartyData, PlayerSettedUnreadyForPartyData,
             PartyMatchFoundData)
