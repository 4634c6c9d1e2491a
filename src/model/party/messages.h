#pragma once

#include "model/socket_data.h"

struct Party;
struct PartyListItem;
struct Player;
struct RankedLobby;

// Parties, whose members look for ranked matches together.

struct GetPartiesRequestData : BaseMediatorSocketData {
  RECORD(GetPartiesRequestData)
  FIELD(double, lat)  // the user's
  FIELD(double, lon)
  FIELD(Text, searchText)
};

struct GetPartiesResponseData : BaseMediatorSocketData {
  RECORD(GetPartiesResponseData)
  FIELD(List<Ref<PartyListItem>>, parties)
  FIELD(int, partyCount)
  FIELD(int, playerCount)
  FIELD(int, matchCount)
};

// A quick party has no name and an empty password.
struct CreatePartyRequestData : BaseMediatorSocketData {
  RECORD(CreatePartyRequestData)
  FIELD(Text, name)
  FIELD(Text, password)
  FIELD(int, minTrophy)
  FIELD(bool, isQuickPlay)
};

struct CreatePartyResponseData : BaseMediatorSocketData {
  RECORD(CreatePartyResponseData)
  FIELD(Ref<Party>, party)
  FIELD(bool, isSuccess)
  FIELD(Text, message)
};

struct JoinPartyRequestData : BaseMediatorSocketData {
  RECORD(JoinPartyRequestData)
  FIELD(Text, partyId)
  FIELD(Text, password)
};

struct JoinPartyResponseData : BaseMediatorSocketData {
  RECORD(JoinPartyResponseData)
  FIELD(Ref<Party>, party)
  FIELD(bool, isSuccess)
  FIELD(Text, message)
};

struct PlayerJoinedToPartyData : BaseMediatorSocketData {
  RECORD(PlayerJoinedToPartyData)
  FIELD(Ref<Player>, player)
  bool IsComplete() const override { return player != nullptr; }
};

struct LeaveFromPartyResponseData : BaseMediatorSocketData {
  RECORD(LeaveFromPartyResponseData)
  FIELD(bool, isSuccess)
};

struct PlayerLeftFromPartyData : BaseMediatorSocketData {
  RECORD(PlayerLeftFromPartyData)
  FIELD(int, userId)
  FIELD(int, newAdminUserId, -1)  // -1 when the admin stays
};

struct KickPlayerFromPartyData : BaseMediatorSocketData {
  RECORD(KickPlayerFromPartyData)
  FIELD(int, userId)
};

struct PlayerKickedFromPartyData : BaseMediatorSocketData {
  RECORD(PlayerKickedFromPartyData)
  FIELD(int, userId)
};

struct SendPartyInvitationData : BaseMediatorSocketData {
  RECORD(SendPartyInvitationData)
  FIELD(int, receiverPlayerId)
};

// The client says that it is ready, or no longer, without a body: the server knows who it is.

struct PlayerSettedReadyForPartyData : BaseMediatorSocketData {
  RECORD(PlayerSettedReadyForPartyData)
  FIELD(int, playerId)
};

struct PlayerSettedUnreadyForPartyData : BaseMediatorSocketData {
  RECORD(PlayerSettedUnreadyForPartyData)
  FIELD(int, playerId)
};

struct PartyMatchFoundData : BaseMediatorSocketData {
  RECORD(PartyMatchFoundData)
  FIELD(Ref<RankedLobby>, rankedLobby)
  bool IsComplete() const override;
};
