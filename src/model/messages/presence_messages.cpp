#include "model/messages/presence_messages.h"

#include "model/club_records.h"
#include "model/config_records.h"
#include "model/item_records.h"
#include "model/match_records.h"
#include "model/record_table.h"
#include "model/room_records.h"
#include "model/user_records.h"

RECORD_TABLE(JoinMediatorRequestData, UpdatePlayerData, PlayerSocketDataUpdated, GetMyActiveLobbyResponseData,
             LobbyInvitationReceivedData, AnswerToLobbyInvitationData, GetMyLobbyInvitationsResponseData,
             PartyInvitationReceivedData, AnswerToPartyInvitationData, GetMyPartyInvitationsResponseData,
             OwnerRemovedClubData, PlayerSentFriendRequestData, PlayerSendClubInvitationData,
             AdminKickedPlayerFromClubData, ChangePlayerBanTypeData, PlayerBanTypeChangedData,
             InitConfigChangedData, GetOnlineCountResponseData, LiveStreamUpdatedData,
             GetDailyLeaderboardsResponse, SetPlayerZonePingResultsData, GetZonesResponseData,
             NewZoneActivatedData, ZoneDeactivatedData)
