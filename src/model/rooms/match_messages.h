#pragma once

#include <optional>

#include "model/match/records.h"
#include "model/socket_data.h"

struct GameServer;
struct League;
struct LevelUpReward;
struct PackSlot;
struct Player;
struct TrophyRoadBadge;
struct UserGemBank;

// From a room to its match and back. Lobbies and ranked lobbies have messages of their own for the same
// steps.

// A game server waits for the room's players.
struct GameServerIsDedicatedData : BaseMediatorSocketData {
  RECORD(GameServerIsDedicatedData)
  FIELD(Ref<GameServer>, gameServer)
  FIELD(double, machineLat)
  FIELD(double, machineLon)
  FIELD(Text, machineZoneName)
  bool IsComplete() const override { return gameServer != nullptr; }
  Ref<GameServer> GetServerWithPlace() const;  // which the message tells beside it
};
struct GameServerIsDedicatedForLobbyData : GameServerIsDedicatedData {
  RECORD(GameServerIsDedicatedForLobbyData)
};
struct GameServerIsDedicatedForRankedLobbyData : GameServerIsDedicatedData {
  RECORD(GameServerIsDedicatedForRankedLobbyData)
};

struct LobbyAllPlayersConnectedToGameServerData : BaseMediatorSocketData {
  RECORD(LobbyAllPlayersConnectedToGameServerData)
  FIELD(Text, matchId)
};
struct RankedLobbyAllPlayersConnectedToGameServerData : BaseMediatorSocketData {
  RECORD(RankedLobbyAllPlayersConnectedToGameServerData)
  FIELD(Text, matchId)
};

struct SomePlayersCouldNotConnectData : BaseMediatorSocketData {
  RECORD(SomePlayersCouldNotConnectData)
  FIELD(List<Text>, failedPlayers)  // their names
  // "a, b, c"
  std::string GetFailedPlayersUsernames() const;
};
struct LobbySomePlayersCouldNotConnectToGameServerData : SomePlayersCouldNotConnectData {
  RECORD(LobbySomePlayersCouldNotConnectToGameServerData)
};
struct RankedLobbySomePlayersCouldNotConnectToGameServerData : SomePlayersCouldNotConnectData {
  RECORD(RankedLobbySomePlayersCouldNotConnectToGameServerData)
};

struct LobbyMatchStartingFailedData : BaseMediatorSocketData {
  RECORD(LobbyMatchStartingFailedData)
  FIELD(Text, reason)
};

// The client's own reckoning of a finished match.
struct ClientMatchResultData : BaseMediatorSocketData {
  RECORD(ClientMatchResultData)
  FIELD(int, mapTypeId)
  FIELD(List<Ref<Score>>, scores)
  FIELD(IntByTeam, teamPoints)
  FIELD(IntByTeam, teamRanks)
};

// The lists of players are null when the message has none.

struct LobbyMatchEndData : BaseMediatorSocketData {
  RECORD(LobbyMatchEndData)
  FIELD(List<Ref<Player>>, players)

  // Fielded players come before substitutes.
  List<Ref<Player>> GetTeamPlayers(Team team) const;
  // The players on any side, without those who watch.
  List<Ref<Player>> GetFFATeamPlayers() const;
  // The signed-in user; null when they are not among the players.
  Ref<Player> GetMyPlayer() const;
};

// What a ranked match brought the signed-in user. An experience counts points, a reward what is added.
struct RankedMatchEndData : BaseMediatorSocketData {
  RECORD(RankedMatchEndData)
  FIELD(int, matchId)
  FIELD(int, rewardTrophy)
  FIELD(int, rewardExperience)
  FIELD(int, rewardCoin)
  FIELD(int, rewardGem)
  FIELD(int, rewardVexoPass)  // points of the season pass
  FIELD(int, rewardGemBankValue)
  FIELD(int, newLevel)
  FIELD(int, oldLevel)
  FIELD(int, oldLeagueId)
  FIELD(int, newLeagueId)
  FIELD(int, totalExperience)
  FIELD(int, currentLevelExperience)  // reached within the level
  FIELD(int, nextLevelExperience)     // needed within the level
  FIELD(bool, isSlotFull)             // there was no place for a won pack
  FIELD(bool, isShowKeepStreakDialog)
  FIELD(std::optional<int>, dailyLeagueUpdatedMultiplierIndex)  // absent when it stays
  FIELD(bool, isPassChanged)
  FIELD(List<int>, rewardedEventIds)  // the live events that counted the match
  FIELD(Ref<PackSlot>, packetSlot)
  FIELD(List<Ref<Player>>, players)
  FIELD(Ref<LevelUpReward>, levelReward)
  FIELD(Ref<UserGemBank>, userGemBank)
  FIELD(bool, isNeedToShowTrophyRoadBadgeUpDialog)
  FIELD(Ref<TrophyRoadBadge>, newTrophyRoadBadge)

  // In their own order.
  List<Ref<Player>> GetTeamPlayers(Team team) const;
  List<Ref<Player>> GetFFATeamPlayers() const;
  Ref<Player> GetMyPlayer() const;
  // NONE when the user is not among the players.
  Team GetMyTeam() const;
  Ref<League> GetNewLeague() const;
  bool IsLevelChanged() const { return newLevel > oldLevel; }
  // Upward only.
  bool IsLeagueChanged() const { return newLeagueId > oldLeagueId; }
};
