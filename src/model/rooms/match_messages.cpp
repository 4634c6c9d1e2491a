/*
 * Answers questions about the messages that take a room into its match and back: where the server
 * stands, who failed to connect, and how the players of a finished match divide into teams. The
 * player lists are worked out from the message on each call and not kept.
 */
#include "model/rooms/match_messages.h"

#include "model/account/user_records.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/match/player_lists.h"
#include "model/match/types.h"
#include "model/passes/trophy_road_records.h"
#include "model/record_table.h"
#include "model/rewards/records.h"
#include "model/rooms/records.h"
#include "model/shop/records.h"

// The two base messages are listed along with their lobby and ranked lobby variants.
RECORD_TABLE(GameServerIsDedicatedData, GameServerIsDedicatedForLobbyData,
             GameServerIsDedicatedForRankedLobbyData, LobbyAllPlayersConnectedToGameServerData,
             RankedLobbyAllPlayersConnectedToGameServerData, SomePlayersCouldNotConnectData,
             LobbySomePlayersCouldNotConnectToGameServerData,
             RankedLobbySomePlayersCouldNotConnectToGameServerData, LobbyMatchStartingFailedData,
             ClientMatchResultData, LobbyMatchEndData, RankedMatchEndData)

Ref<GameServer> GameServerIsDedicatedData::GetServerWithPlace() const {
  // Needs a gameServer, which IsComplete() checks for. The place is written into the record that
  // the message refers to, and that same record is returned, so whoever else holds it sees the
  // place too.
  gameServer->machineLat = machineLat;
  gameServer->machineLon = machineLon;
  gameServer->machineZoneName = machineZoneName;
  return gameServer;
}

std::string SomePlayersCouldNotConnectData::GetFailedPlayersUsernames() const {
  std::string names, separator;
  // The separator is empty for the first name only, so there is no comma at either end, and an
  // empty list gives an empty string.
  for (const Text& name : failedPlayers) {
    names += separator + name;
    separator = ", ";
  }
  return names;
}

List<Ref<Player>> LobbyMatchEndData::GetTeamPlayers(Team team) const {
  return PutSubstitutesLast(FilterByTeam(players, team));
}

List<Ref<Player>> LobbyMatchEndData::GetFFATeamPlayers() const { return FilterPlaying(players); }
Ref<Player> LobbyMatchEndData::GetMyPlayer() const { return FindSignedIn(players); }

List<Ref<Player>> RankedMatchEndData::GetTeamPlayers(Team team) const { return FilterByTeam(players, team); }
List<Ref<Player>> RankedMatchEndData::GetFFATeamPlayers() const { return FilterPlaying(players); }
Ref<Player> RankedMatchEndData::GetMyPlayer() const { return FindSignedIn(players); }

Team RankedMatchEndData::GetMyTeam() const {
  Ref<Player> player = GetMyPlayer();
  // GetMyPlayer() may give null, so the team is read only after this check.
  return player ? player->team : Team::NONE;
}

Ref<League> RankedMatchEndData::GetNewLeague() const { return FindInCatalogue<League>(newLeagueId); }
