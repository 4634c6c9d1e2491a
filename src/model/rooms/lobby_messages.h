/*
 * Declares the messages of custom lobbies as records: finding, creating and joining one, then the
 * changes to its members, settings and zone up to the start of a match. Many come in pairs, one
 * that asks for a change (ChangeTeamData) and one that tells of it (TeamChangedData), and the two
 * need not carry the same fields. They are plain data, except that LobbySettingsChangedData and
 * LobbyPlayerRefereeSettedData also turn text into values. Each type is listed in the RECORD_TABLE
 * of lobby_messages.cpp.
 */
#pragma once

#include "model/match/records.h"
#include "model/socket_data.h"

// Declared only, since the messages hold them through Ref. The .cpp includes the record headers
// ahead of its RECORD_TABLE.
struct Lobby;
struct LobbyListItem;
struct Player;
struct Zone;

// Custom lobbies: their list, the way in, and what their members do there.

struct GetLobbiesRequestData : BaseMediatorSocketData {
  RECORD(GetLobbiesRequestData)
  FIELD(double, lat)  // the user's
  FIELD(double, lon)
  FIELD(Text, searchText)
};

struct GetLobbiesResponseData : BaseMediatorSocketData {
  RECORD(GetLobbiesResponseData)
  FIELD(List<Ref<LobbyListItem>>, lobbies)
  FIELD(int, lobbyCount)
  FIELD(int, playerCount)
  FIELD(int, inMatchLobbyCount)
};

// All settings are given here, so numbers and the bool have their own types.
// ChangeLobbySettingsData has the same eight as text, because there each may be left out.
struct CreateLobbyRequestData : BaseMediatorSocketData {
  RECORD(CreateLobbyRequestData)
  FIELD(Text, name)
  FIELD(Text, password)
  FIELD(int, maxPlayerCount)
  FIELD(int, mapSizeId)
  FIELD(int, time)  // seconds
  FIELD(bool, isGoldenGoalEnable)
  FIELD(int, mapModeId)
  FIELD(int, gameModeId)
};

struct CreateLobbyResponseData : BaseMediatorSocketData {
  RECORD(CreateLobbyResponseData)
  FIELD(Ref<Lobby>, lobby)
  FIELD(bool, isSuccess)
  FIELD(bool, isInsufficientEnergy)
  FIELD(Text, message)
};

struct JoinLobbyRequestData : BaseMediatorSocketData {
  RECORD(JoinLobbyRequestData)
  FIELD(Text, lobbyId)
  FIELD(Text, password)
};

// The machine's place stands beside the lobby, not in its gameServer. No method here copies it
// over, as GameServerIsDedicatedData::GetServerWithPlace() does for its own server.
struct JoinLobbyResponseData : BaseMediatorSocketData {
  RECORD(JoinLobbyResponseData)
  FIELD(Ref<Lobby>, lobby)
  FIELD(bool, isSuccess)
  FIELD(bool, isInsufficientEnergy)
  FIELD(Text, message)
  FIELD(double, machineLat)
  FIELD(double, machineLon)
  FIELD(Text, machineZoneName)
};

struct PlayerJoinedToLobbyData : BaseMediatorSocketData {
  RECORD(PlayerJoinedToLobbyData)
  FIELD(Ref<Player>, player)
};

struct LeaveFromLobbyResponseData : BaseMediatorSocketData {
  RECORD(LeaveFromLobbyResponseData)
  FIELD(bool, isSuccess)
};

// When the admin leaves, newAdminUserId names the successor. It starts at -1, so it has to be
// compared with -1 and not with 0.
struct PlayerLeftFromLobbyData : BaseMediatorSocketData {
  RECORD(PlayerLeftFromLobbyData)
  FIELD(int, userId)
  FIELD(int, newAdminUserId, -1)  // -1 when the admin stays
  FIELD(bool, isConnectionFail)
};

struct ChangeTeamData : BaseMediatorSocketData {
  RECORD(ChangeTeamData)
  FIELD(int, userId)
  FIELD(Team, team)
};

// Holds a map where ChangeTeamData names one user, so a single message can place several players.
struct TeamChangedData : BaseMediatorSocketData {
  RECORD(TeamChangedData)
  FIELD(TeamById, playerTeamMap)
};

struct KickPlayerFromLobbyData : BaseMediatorSocketData {
  RECORD(KickPlayerFromLobbyData)
  FIELD(int, userId)
  FIELD(bool, isBanned)
};

// Tells only who was removed; isBanned is in KickPlayerFromLobbyData alone.
struct PlayerKickedFromLobbyData : BaseMediatorSocketData {
  RECORD(PlayerKickedFromLobbyData)
  FIELD(int, userId)
};

// Settings change one by one: what stays is null. Numbers are in digits, the bool is "True" or "False".
struct ChangeLobbySettingsData : BaseMediatorSocketData {
  RECORD(ChangeLobbySettingsData)
  FIELD(Text, name)
  FIELD(Text, password)
  FIELD(Text, time)
  FIELD(Text, mapSizeId)
  FIELD(Text, mapModeId)
  FIELD(Text, gameModeId)
  FIELD(Text, maxPlayerCount)
  FIELD(Text, isGoldenGoalEnable)
};

// The fields stay text so that a setting left alone differs from one set to 0 or false. Look at
// the field before calling its accessor, whose 0 or false does not tell the two apart.
struct LobbySettingsChangedData : BaseMediatorSocketData {
  RECORD(LobbySettingsChangedData)
  FIELD(Text, name)
  FIELD(Text, maxPlayerCount)
  FIELD(Text, password)
  FIELD(Text, time)
  FIELD(Text, isGoldenGoalEnable)
  FIELD(Text, mapSizeId)
  FIELD(Text, mapModeId)
  FIELD(Text, gameModeId)

  // The values of settings that changed; 0 for a text that is no number.
  int MapSizeId() const;
  int MapModeId() const;
  int GameModeId() const;
  int MaxPlayerCount() const;
  int Time() const;
  // True only for "true", in whatever letter case.
  bool IsGoldenGoalEnable() const;
};

struct SendLobbyInvitationData : BaseMediatorSocketData {
  RECORD(SendLobbyInvitationData)
  FIELD(int, receiverPlayerId)
};

// Ready and unready are two types with the same field, not one with a flag, so a change to one
// usually concerns both.
struct PlayerSettedReadyForLobbyMatchData : BaseMediatorSocketData {
  RECORD(PlayerSettedReadyForLobbyMatchData)
  FIELD(int, playerId)
};

struct PlayerSettedUnreadyForLobbyMatchData : BaseMediatorSocketData {
  RECORD(PlayerSettedUnreadyForLobbyMatchData)
  FIELD(int, playerId)
};

struct ChangeLobbyZoneData : BaseMediatorSocketData {
  RECORD(ChangeLobbyZoneData)
  FIELD(int, zoneId)
};

// Brings the whole Zone, whereas ChangeLobbyZoneData names it by id.
struct LobbyZoneChangedData : BaseMediatorSocketData {
  RECORD(LobbyZoneChangedData)
  FIELD(Ref<Zone>, zone)
};

struct SetLobbyPlayerRefereeData : BaseMediatorSocketData {
  RECORD(SetLobbyPlayerRefereeData)
  FIELD(int, playerId)
  FIELD(bool, isReferee)
};

// Use PlayerId() to compare with the int ids of players; the field itself is text.
struct LobbyPlayerRefereeSettedData : BaseMediatorSocketData {
  RECORD(LobbyPlayerRefereeSettedData)
  FIELD(Text, playerId)  // in digits, only here
  FIELD(bool, isReferee)

  int PlayerId() const;  // 0 for a text that is no number
};

struct SetLobbyPlayerSubstitudeData : BaseMediatorSocketData {
  RECORD(SetLobbyPlayerSubstitudeData)
  FIELD(int, playerId)
  FIELD(bool, isSubstitute)
};

struct LobbyPlayerSubstituteSettedData : BaseMediatorSocketData {
  RECORD(LobbyPlayerSubstituteSettedData)
  FIELD(int, playerId)
  FIELD(bool, isSubstitute)
};

// Has no fields of its own: the type alone says what is wanted.
struct StartLobbyMatchData : BaseMediatorSocketData {
  RECORD(StartLobbyMatchData)
};
