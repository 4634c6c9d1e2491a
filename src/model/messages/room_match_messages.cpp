#include "model/messages/room_match_messages.h"

#include <algorithm>

#include "model/league_records.h"
#include "model/match_types.h"
#include "model/record_table.h"
#include "model/reward_records.h"
#include "model/room_records.h"
#include "model/shop_records.h"
#include "model/trophy_road_records.h"
#include "model/user_records.h"

RECORD_TABLE(GameServerIsDedicatedData, GameServerIsDedicatedForLobbyData,
             GameServerIsDedicatedForRankedLobbyData, LobbyAllPlayersConnectedToGameServerData,
             RankedLobbyAllPlayersConnectedToGameServerData, SomePlayersCouldNotConnectData,
             LobbySomePlayersCouldNotConnectToGameServerData,
             RankedLobbySomePlayersCouldNotConnectToGameServerData, LobbyMatchStartingFailedData,
             ClientMatchResultData, LobbyMatchEndData, RankedMatchEndData)

std::string SomePlayersCouldNotConnectData::GetFailedPlayersUsernames() const {
  std::string names, separator;
  for (const Text& name : failedPlayers) {
    names += separator + name;
    separator = ", ";
  }
  return names;
}

namespace {

template <class Condition>
List<Ref<Player>> Filter(const List<Ref<Player>>& players, Condition condition) {
  List<Ref<Player>> found;
  if (!players.IsNull()) found.clear();
  std::copy_if(players.begin(), players.end(), std::back_inserter(found), condition);
  return found;
}

List<Ref<Player>> FilterByTeam(const List<Ref<Player>>& players, Team team) {
  return Filter(players, [team](const Ref<Player>& player) { return player->team == team; });
}

List<Ref<Player>> FilterPlaying(const List<Ref<Player>>& players) {
  return Filter(players, [](const Ref<Player>& player) { return player->team != Team::NONE; });
}

Ref<Player> FindSignedIn(const List<Ref<Player>>& players) {
  auto found =
      std::find_if(players.begin(), players.end(), [](const Ref<Player>& player) { return player->IsMe(); });
  return found == players.end() ? nullptr : *found;
}

}  // namespace

List<Ref<Player>> LobbyMatchEndData::GetTeamPlayers(Team team) const {
  List<Ref<Player>> found = FilterByTeam(players, team);
  std::stable_partition(found.begin(), found.end(),
                        [](const Ref<Player>& player) { return !player->isSubstitute; });
  return found;
}

List<Ref<Player>> LobbyMatchEndData::GetFFATeamPlayers() const { return FilterPlaying(players); }
Ref<Player> LobbyMatchEndData::GetMyPlayer() const { return FindSignedIn(players); }

List<Ref<Player>> RankedMatchEndData::GetTeamPlayers(Team team) const { return FilterByTeam(players, team); }
List<Ref<Player>> RankedMatchEndData::GetFFATeamPlayers() const { return FilterPlaying(players); }
Ref<Player> RankedMatchEndData::GetMyPlayer() const { return FindSignedIn(players); }

Team RankedMatchEndData::GetMyTeam() const {
  Ref<Player> player = GetMyPlayer();
  return player ? player->team : Team::NONE;
}

Ref<League> RankedMatchEndData::GetNewLeague() const { return Catalogue<League>::sGetById(newLeagueId); }
