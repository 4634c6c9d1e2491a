#include "model/match/history_records.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "model/account/user_records.h"
#include "model/collection/character.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/match/equal_mode.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/player_lists.h"
#include "model/match/record_snapshot.h"
#include "model/match/types.h"
#include "model/record_table.h"
#include "model/start/config_records.h"

RECORD_TABLE(MatchHistoryUser, MatchHistoryItem, MatchRecordData)

namespace {

int FindIn(const IntByTeam& values, Team team) {
  const auto value = values.find(team);
  return value == values.end() ? -1 : value->second;
}

}  // namespace

// ---- A row of the history

List<Ref<Item>> MatchHistoryUser::GetItems() const {
  auto items = FromJson<List<Ref<Item>>>(std::string_view(this->items));
  std::erase(items, nullptr);
  return items;
}

Ref<Character> MatchHistoryUser::GetCharacter() const { return GetCharacterByItems(GetItems()); }

const MapType* MatchHistoryItem::GetMapType() const { return MapType::GetById(mapType); }

int MatchHistoryItem::GetResult(int userId) const {
  const auto user = FindOrNull(matchUsers, userId, &MatchHistoryUser::userId);
  return user ? user->result : -1;
}

int MatchHistoryItem::GetPlayerRank(int userId) const {
  const auto user = FindOrNull(matchUsers, userId, &MatchHistoryUser::userId);
  return user && user->teamType != Team::NONE ? GetRank(user->teamType) : -1;
}

int MatchHistoryItem::GetRank(Team team) const { return FindIn(teamRanks, team); }

int MatchHistoryItem::GetScore(Team team) const {
  if (scores.IsNull()) return team == Team::RED ? redTeamScore : blueTeamScore;
  return FindIn(teamPoints, team);
}

MatchHistoryItem::Users MatchHistoryItem::GetTeamUsers(Team team) const {
  Users users;
  std::ranges::copy_if(matchUsers, std::back_inserter(users),
                       [=](const Ref<MatchHistoryUser>& user) { return user->teamType == team; });
  return users;
}

MatchHistoryItem::Users MatchHistoryItem::GetTeamedUsers() const {
  Users users = matchUsers;
  std::erase_if(users, [](const Ref<MatchHistoryUser>& user) { return user->teamType == Team::NONE; });
  return users;
}

static MatchHistoryItem::Players ToPlayers(const MatchHistoryItem::Users& users) {
  MatchHistoryItem::Players players;
  for (const Ref<MatchHistoryUser>& user : users) {
    const Ref<Player>& player = players.emplace_back(std::make_shared<Player>());
    player->id = user->userId;
    player->username = user->username;
    player->items = user->GetItems();
    player->team = user->teamType;
  }
  return players;
}

MatchHistoryItem::Players MatchHistoryItem::GetTeamPlayers(Team team) const {
  return ToPlayers(GetTeamUsers(team));
}
MatchHistoryItem::Players MatchHistoryItem::GetTeamedPlayers() const { return ToPlayers(GetTeamedUsers()); }

// ---- A record

const List<Ref<Player>>& MatchRecordData::GetPlayers() const {
  if (mPlayers.IsNull()) {
    mPlayers = EMPTY;
    for (Ref<Player>& player : FromJson<List<Ref<Player>>>(std::string_view(playersJson))) {
      if (player) mPlayers.push_back(std::move(player));
    }
  }
  return mPlayers;
}

List<Ref<Player>> MatchRecordData::GetTeamPlayers(Team team) const {
  return FilterByTeam(GetPlayers(), team);
}
List<Ref<Player>> MatchRecordData::GetFFATeamPlayers() const { return FilterPlaying(GetPlayers()); }

Ref<Player> MatchRecordData::GetPlayerById(int playerId) const {
  return FindOrNull(GetPlayers(), playerId, &Player::id);
}

const std::vector<Ref<MatchPlayer>>& MatchRecordData::GetMatchPlayers() const {
  if (mMatchPlayers.empty()) {
    for (const Ref<Player>& player : GetPlayers()) {
      const Ref<MatchPlayer>& matchPlayer = mMatchPlayers.emplace_back(MatchPlayer::Of(player));
      if (matchOptions->GetGameMode() == GameMode::EQUAL)
        matchPlayer->playerPower = GetEqualModePower(GetConfig());
    }
  }
  return mMatchPlayers;
}

Ref<MatchPlayer> MatchRecordData::GetMatchPlayerById(int playerId) const {
  return FindOrNull(GetMatchPlayers(), playerId, &MatchPlayer::id);
}

Ref<ScoresData> MatchRecordData::GetScoresData() const {
  auto data = std::make_shared<ScoresData>();
  data->matchOptions = matchOptions;
  data->scores = scores;
  data->teamPoints = teamPoints;
  data->teamRanks = teamRanks;
  return data;
}

IntByTeam MatchRecordData::GetScores(const MatchRecordSnapshot& snapshot) const {
  Match match;
  match.options = matchOptions;
  for (int i = 0; i <= snapshot.scoreIndex && i < int(scores.size()); i++)
    match.AddScore(scores[size_t(i)], {GetConfig().ffaPointsForScorer, GetConfig().ffaPointsForOther});
  return match.teamPoints;
}
