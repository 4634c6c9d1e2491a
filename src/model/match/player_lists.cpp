#include "model/match/player_lists.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "model/account/user_records.h"
#include "model/match/types.h"

namespace {

template <class Condition>
PlayerList Filter(const PlayerList& players, Condition condition) {
  PlayerList found;
  if (!players.IsNull()) found.clear();
  std::ranges::copy_if(players, std::back_inserter(found), condition);
  return found;
}

}  // namespace

PlayerList FilterByTeam(const PlayerList& players, Team team) {
  return Filter(players, [team](const Ref<Player>& player) { return player->team == team; });
}

PlayerList FilterPlaying(const PlayerList& players) {
  return Filter(players, [](const Ref<Player>& player) { return player->team != Team::NONE; });
}

PlayerList PutSubstitutesLast(PlayerList players) {
  std::ranges::stable_sort(players, {}, &Player::isSubstitute);
  return players;
}

Ref<Player> FindSignedIn(const PlayerList& players) {
  return FindOrNull(players, [](const Ref<Player>& player) { return player->IsMe(); });
}
