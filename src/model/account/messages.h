#pragma once

#include <optional>

#include "model/socket_data.h"

struct Club;
struct InitConfig;
struct Item;
struct LiveStream;
struct Lobby;
struct LobbyInvitation;
struct Party;
struct PartyInvitation;
struct Player;
struct RankedLobby;
struct UserLocation;
struct Zone;

// What the mediator and the client tell each other outside rooms: who is there, invitations, social notices
// and changed configurations.

struct JoinMediatorRequestData : BaseMediatorSocketData {
  RECORD(JoinMediatorRequestData)
  FIELD(int, version)
  FIELD(Text, versionName)
  FIELD(Text, username)
  FIELD(Text, deviceType)
  FIELD(int64_t, createDate)  // Unix seconds
  FIELD(Text, language)       // ISO code
  FIELD(Ref<Club>, club)
  FIELD(Text, tag)
  FIELD(int, trophy)
  FIELD(int, level)
  FIELD(int64_t, totalExperience)
  FIELD(int, leagueId)
  FIELD(int, countryId)
  FIELD(Ref<UserLocation>, userLocation)
  FIELD(List<Ref<Item>>, items)  // what the user has equipped
  FIELD(bool, isBanned)
  FIELD(Text, abTestConfig)
  FIELD(bool, isAnalyticsEnabled)
};

// Of the user's public data, only what has changed.
struct UpdatePlayerData : BaseMediatorSocketData {
  RECORD(UpdatePlayerData)
  FIELD(Text, username)
  FIELD(std::optional<int>, level)
  FIELD(std::optional<int>, totalExperience)
  FIELD(Ref<Club>, club)
  FIELD(List<Ref<Item>>, items)
  FIELD(std::optional<bool>, isChangedClubData)  // else no club means no change
  FIELD(std::optional<int>, trophy)
  FIELD(std::optional<int>, leagueId)
};

struct PlayerSocketDataUpdated : BaseMediatorSocketData {
  RECORD(PlayerSocketDataUpdated)
  FIELD(int, playerId)
  FIELD(Text, username)
  FIELD(List<Ref<Item>>, items)
};

struct GetMyActiveLobbyResponseData : BaseMediatorSocketData {
  RECORD(GetMyActiveLobbyResponseData)
  FIELD(Ref<RankedLobby>, rankedLobby)
  FIELD(Ref<Party>, party)
  FIELD(Ref<Lobby>, lobby)
  FIELD(double, machineLat)  // of the running match's game server
  FIELD(double, machineLon)
  FIELD(Text, machineZoneName)
};

// Invitations to rooms.

struct LobbyInvitationReceivedData : BaseMediatorSocketData {
  RECORD(LobbyInvitationReceivedData)
  FIELD(Ref<LobbyInvitation>, lobbyInvitation)
};

struct AnswerToLobbyInvitationData : BaseMediatorSocketData {
  RECORD(AnswerToLobbyInvitationData)
  FIELD(Text, lobbyInvitationId)
  FIELD(bool, isAccept)
};

struct GetMyLobbyInvitationsResponseData : BaseMediatorSocketData {
  RECORD(GetMyLobbyInvitationsResponseData)
  FIELD(List<Ref<LobbyInvitation>>, lobbyInvitations)
};

struct PartyInvitationReceivedData : BaseMediatorSocketData {
  RECORD(PartyInvitationReceivedData)
  FIELD(Ref<PartyInvitation>, partyInvitation)
};

struct AnswerToPartyInvitationData : BaseMediatorSocketData {
  RECORD(AnswerToPartyInvitationData)
  FIELD(Text, partyInvitationId)
  FIELD(bool, isAccept)
};

struct GetMyPartyInvitationsResponseData : BaseMediatorSocketData {
  RECORD(GetMyPartyInvitationsResponseData)
  FIELD(List<Ref<PartyInvitation>>, partyInvitations)
};

// Notices from one player's client to another's.

struct OwnerRemovedClubData : BaseMediatorSocketData {
  RECORD(OwnerRemovedClubData)
  FIELD(int, clubId)
};

struct PlayerSentFriendRequestData : BaseMediatorSocketData {
  RECORD(PlayerSentFriendRequestData)
  FIELD(int, receiverUserId)
};

struct PlayerSendClubInvitationData : BaseMediatorSocketData {
  RECORD(PlayerSendClubInvitationData)
  FIELD(int, receiverUserId)
};

struct AdminKickedPlayerFromClubData : BaseMediatorSocketData {
  RECORD(AdminKickedPlayerFromClubData)
  FIELD(int, kickedUserId)
};

struct ChangePlayerBanTypeData : BaseMediatorSocketData {
  RECORD(ChangePlayerBanTypeData)
  FIELD(int, userId)
  FIELD(int, operationUserId)  // who bans
  FIELD(bool, isBanned)
};

struct PlayerBanTypeChangedData : BaseMediatorSocketData {
  RECORD(PlayerBanTypeChangedData)
  FIELD(int, userId)
  FIELD(Text, operationUsername)
  FIELD(bool, isBanned)
};

// The state of the servers.

struct InitConfigChangedData : BaseMediatorSocketData {
  RECORD(InitConfigChangedData)
  FIELD(Ref<InitConfig>, initConfig)
};

struct GetOnlineCountResponseData : BaseMediatorSocketData {
  RECORD(GetOnlineCountResponseData)
  FIELD(int, playerCount)
};

struct LiveStreamUpdatedData : BaseMediatorSocketData {
  RECORD(LiveStreamUpdatedData)
  FIELD(Ref<LiveStream>, liveStream)
};

struct GetDailyLeaderboardsResponse : BaseMediatorSocketData {
  RECORD(GetDailyLeaderboardsResponse)
  FIELD(Ref<Player>, goalKingPlayer)
  FIELD(std::optional<int>, goalKingGoals)
  FIELD(Ref<Player>, topPlayer1)
  FIELD(Ref<Player>, topPlayer2)
  FIELD(Ref<Player>, topPlayer3)
  FIELD(Ref<Club>, topClub1)
  FIELD(Ref<Club>, topClub2)
  FIELD(Ref<Club>, topClub3)
  FIELD(std::optional<int>, topPlayer1Trophy)
  FIELD(std::optional<int>, topPlayer2Trophy)
  FIELD(std::optional<int>, topPlayer3Trophy)
  FIELD(std::optional<int>, topClub1Trophy)
  FIELD(std::optional<int>, topClub2Trophy)
  FIELD(std::optional<int>, topClub3Trophy)
};

using PingByZone = Map<int, int>;

struct SetPlayerZonePingResultsData : BaseMediatorSocketData {
  RECORD(SetPlayerZonePingResultsData)
  FIELD(PingByZone, zonePings)  // the average in ms, by the zone's id
};

struct GetZonesResponseData : BaseMediatorSocketData {
  RECORD(GetZonesResponseData)
  FIELD(List<Ref<Zone>>, zones)
};

struct NewZoneActivatedData : BaseMediatorSocketData {
  RECORD(NewZoneActivatedData)
  FIELD(Ref<Zone>, zone)
};

struct ZoneDeactivatedData : BaseMediatorSocketData {
  RECORD(ZoneDeactivatedData)
  FIELD(int, zoneId)
};
