#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "common/find_or_null.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/match/team_ranks.h"
#include "model/match/types.h"

static std::string ToClock(int seconds) {
  char text[32];
  std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
  return text;
}

std::string Score::GetTimeDisplayText() const { return ToClock(time); }
std::string RefereeCard::GetTimeDisplayText() const { return ToClock(time); }

bool MatchPlayer::IsMe() const {
  const User* me = GetUser();
  return me && me->id == id;
}

Ref<MatchPlayer> MatchPlayer::Of(const Ref<Player>& player) {
  auto matchPlayer = std::make_shared<MatchPlayer>();
  matchPlayer->id = player->id;
  matchPlayer->team = player->team;
  matchPlayer->isSubstitute = player->isSubstitute;
  matchPlayer->playerPower = player->GetPlayerPower();
  matchPlayer->player = player;
  return matchPlayer;
}

const MapSize* MatchOptions::GetMapSize() const { return MapSize::GetById(mapSizeId); }
const MapMode* MatchOptions::GetMapMode() const { return MapMode::GetById(mapModeId); }
const GameMode* MatchOptions::GetGameMode() const { return GameMode::GetById(gameModeId); }
const MapType* MatchOptions::GetMapType() const {
  return MapType::Get(GetMapSize(), GetMapMode(), GetGameMode());
}

// The teams of a match are the first ones, from RED on.
static std::vector<Team> TeamsOf(const Match& match) {
  const MapType* map = match.options->GetMapType();
  std::vector<Team> teams(map ? map->GetTeamCount() : 2);
  for (size_t i = 0; i < teams.size(); i++) teams[i] = Team(i + 1);
  return teams;
}

void Match::Reset() {
  scores.clear();
  teamPoints.clear();
  teamRanks.clear();
  refereeCards.clear();
  goalTeams.clear();
  for (Team team : TeamsOf(*this)) {
    teamPoints[team] = 0;
    teamRanks[team] = -1;
  }
  currentTime = 0;
  isOvertimed = false;
}

const GameState* Match::GetGameState() const { return GameState::GetById(gameState); }

void Match::SetGameState(const GameState* state, Team team) {
  gameState = state->id;
  gameStateTeam = team;
}

bool Match::IsFinished() const { return GetGameState()->IsEndOfMatch(); }

int Match::GetRemainingTimeMinutes() const { return std::abs(GetRemainingTime() / 60); }
int Match::GetRemainingTimeSeconds() const { return std::abs(GetRemainingTime() % 60); }

Ref<MatchPlayer> Match::GetMatchPlayerById(int playerId) const {
  return FindOrNull(matchPlayers, playerId, &MatchPlayer::id);
}

Ref<MatchPlayer> Match::GetMyMatchPlayer() const {
  const User* me = GetUser();
  return me ? GetMatchPlayerById(me->id) : nullptr;
}

template <class Test>
static Match::Players Present(const Match& match, Test test) {
  Match::Players players;
  for (const Ref<MatchPlayer>& matchPlayer : match.matchPlayers) {
    if (matchPlayer->player && test(*matchPlayer)) players.push_back(matchPlayer);
  }
  return players;
}

Match::Players Match::GetTeamPlayers(Team team) const {
  Players players = Present(*this, [=](const MatchPlayer& player) { return player.team == team; });
  std::ranges::stable_sort(players, {}, &MatchPlayer::isSubstitute);
  return players;
}

Match::Players Match::GetTeamFieldedPlayers(Team team) const {
  return Present(*this,
                 [=](const MatchPlayer& player) { return player.team == team && !player.isSubstitute; });
}

Match::Players Match::GetTeamedPlayers() const {
  return Present(*this, [](const MatchPlayer& player) { return player.team != Team::NONE; });
}

int Match::GetPlayerIndexInTeam(const MatchPlayer& matchPlayer) const {
  Players players = GetTeamPlayers(matchPlayer.team);
  auto found = std::ranges::find(players, &matchPlayer, &Ref<MatchPlayer>::get);
  return found == players.end() ? -1 : int(found - players.begin());
}

bool Match::IsAllTeamPlayersInSameClub(Team team) const {
  Players players = GetTeamPlayers(team);
  if (players.size() < 2) return false;
  const Ref<Club>& club = players.front()->player->club;
  return club && club->id != -1 && std::ranges::all_of(players, [&](const Ref<MatchPlayer>& player) {
           return player->player->club && player->player->club->id == club->id;
         });
}

static Ref<Club> ClubOf(const Match& match, Team team) {
  Match::Players players = match.GetTeamPlayers(team);
  return players.empty() ? nullptr : players.front()->player->club;
}

Text Match::GetTeamClubName(Team team) const {
  Ref<Club> club = ClubOf(*this, team);
  return club ? club->name : Text();
}

Ref<ClubBadge> Match::GetTeamClubBadge(Team team) const {
  Ref<Club> club = ClubOf(*this, team);
  return club ? club->GetClubBadge() : nullptr;
}

int Match::GetTeamScore(Team team) const {
  auto points = teamPoints.find(team);
  return points == teamPoints.end() ? 0 : points->second;
}

Ref<Score> Match::AddScore(Team scoreTeam, Team goalTeam, const MatchPlayer& scorePlayer,
                           const MatchPlayer* assistPlayer, const GoalPoints& points) {
  auto score = std::make_shared<Score>();
  score->scoreTeam = scoreTeam;
  score->goalTeam = goalTeam;
  score->time = currentTime;
  score->scorePlayerId = scorePlayer.id;
  if (scorePlayer.player) score->scorePlayerUsername = scorePlayer.player->username;
  score->scorePlayerTeam = scorePlayer.team;
  score->isOwnGoal = goalTeam == scorePlayer.team;
  score->assistPlayerId = assistPlayer ? assistPlayer->id : -1;
  if (assistPlayer && assistPlayer->player) score->assistPlayerUsername = assistPlayer->player->username;
  AddScore(score, points);
  return score;
}

// Where everyone plays for themselves, a goal counts for all but the one who let it in.
void Match::AddScore(const Ref<Score>& score, const GoalPoints& points) {
  scores.push_back(score);
  bool isFFA = options->GetMapMode()->isFFA;
  for (Team team : TeamsOf(*this)) {
    int& sum = teamPoints[team];
    if (team == score->scoreTeam) {
      sum += isFFA ? points.forScorer : 1;
    } else if (isFFA && team != score->goalTeam) {
      sum += points.forOther;
    }
  }
}

void Match::PrepareTeamRanks() {
  for (const auto& team : teamPoints) {
    auto isBetter = [&](const auto& other) { return other.second > team.second; };
    teamRanks[team.first] = 1 + int(std::ranges::count_if(teamPoints, isBetter));
  }
}

Team Match::GetWinnerTeam() {
  PrepareTeamRanks();
  return GetWinnerOf(teamRanks);
}

Team Match::GetGoalTeam(int goalId) const {
  auto owner = goalTeams.find(goalId);
  return owner == goalTeams.end() ? Team(goalId) : owner->second;
}
