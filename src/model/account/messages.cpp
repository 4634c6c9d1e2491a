#include "model/account/messages.h"

#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/collection/item_records.h"
#include "model/match/records.h"
#include "model/record_table.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"

RECORD_TABLE(JoinMediatorRequestData, UpdatePlayerData, PlayerSocketDataUpdated, GetMyActiveLobbyResponseData,
             LobbyInvitationReceivedData, AnswerToLobbyInvitationData, GetMyLobbyInvitationsResponseData,
             PartyInvitationReceivedData, AnswerToPartyInvitationData, GetMyPartyInvitationsResponseData,
             OwnerRemovedClubData, PlayerSentFriendRequestData, PlayerSendClubInvitationData,
             AdminKickedPlayerFromClubData, ChangePlayerBanTypeData, PlayerBanTypeChangedData,
             InitConfigChangedData, GetOnlineCountResponseData, LiveStreamUpdatedData,
             GetDailyLeaderboardsResponse, SetPlayerZonePingResultsData, GetZonesResponseData,
             NewZoneActivatedData, ZoneDeactivatedData)
