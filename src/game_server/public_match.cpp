#include "game_server/public_match.h"

#include <algorithm>

#include "game_server/orders.h"
#include "model/account/user_records.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/start/config_records.h"

PublicMatch::PublicMatch(const Order& order, const Config& config, Send send, int playedTime, Report report)
    : ServerMatch(order, config, std::move(send)),
      mReport(std::move(report)),
      mCountdown(config.matchStartCountdownForPublicMatch),
      mPlayedTime(playedTime) {}

void PublicMatch::Tick() {
  ServerMatch::Tick();
  CheckIdlers();
}

// ---- From match to match

void PublicMatch::CheckStart() {
  const GameState* state = mMatch->GetGameState();
  if (mIsRunning && !state->IsEndOfMatch()) return;
  if (mIsRunning) return FinishMatch();
  if (mRun.world.frame < mNextFrame) return;
  if (!IsEnough()) {
    if (state != GameState::IDLE) ChangeGameState(GameState::IDLE);
  } else if (state == GameState::COUNTDOWN || state == GameState::WAITING_TO_START) {
    StartMatch();  // the first one, as it was ordered, or the next
  } else {
    StartCountdown();
  }
}

void PublicMatch::StartCountdown() {
  mRun.referee.reset();
  Deal();
  ChangeGameState(GameState::WAITING_TO_START);
  mNextFrame = mRun.world.frame + mCountdown * SECOND;
}

int PublicMatch::GetCountdown() const {
  if (mMatch->GetGameState() != GameState::WAITING_TO_START) return 0;
  return std::max((mNextFrame - mRun.world.frame + SECOND - 1) / SECOND, 0);
}

// Players who came during the countdown may need a larger pitch.
void PublicMatch::StartMatch() {
  if (FindMap() != mMatch->options->GetMapType()) Deal();
  mMatch->Reset();
  mMatch->currentTime = std::exchange(mPlayedTime, 0);
  ChangeGameState(GameState::STARTING);
  mMatch->startCountdown = 0;
  mRun.StartReferee(*mMatch);
  mIsRunning = true;
  mIdleTicks.clear();
  mReport(GameServerReport::STARTED, 0);
}

void PublicMatch::FinishMatch() {
  mIsRunning = false;
  mNextFrame = mRun.world.frame + PAUSE * SECOND;
  const Team winner = mMatch->GetWinnerTeam();
  if (std::exchange(mMatch->winStreakTeam, winner) != winner) mMatch->winStreakCount = 0;
  if (winner != Team::NONE) mMatch->winStreakCount++;
  WinStreaksUpdatedData news;
  news.winStreakTeam = winner;
  news.winStreakCount = mMatch->winStreakCount;
  SendToAll(news);
  mReport(GameServerReport::FINISHED, 0);
}

// ---- Sides

// The smallest that holds everybody, or else the largest.
const MapType* PublicMatch::FindMap() const {
  const MapType* found = mMatch->options->GetMapType();
  for (const MapType* map : MapType::GetAllByMapMode(found->mapMode)) {
    if (map->gameMode != found->gameMode) continue;
    found = map;
    if (map->GetPlayerSize() >= int(mMatch->matchPlayers.size())) break;
  }
  return found;
}

// Bots come last, so that each side has as many people.
void PublicMatch::Deal() {
  const MapType* map = FindMap();
  if (map != mMatch->options->GetMapType()) {
    mMatch->options->mapSizeId = map->mapSize->id;
    mRun.ChangeMap(map);
    MapSizeChangedData news;
    news.mapSizeId = map->mapSize->id;
    news.isResetMatch = true;
    SendToAll(news);
  }
  Match::Players players = mMatch->matchPlayers;
  for (int i = int(players.size()) - 1; i > 0; i--)
    std::swap(players[size_t(i)], players[size_t(mDice.Int(i + 1))]);
  std::ranges::stable_sort(players, {}, [](const Ref<MatchPlayer>& player) { return player->player->isBot; });
  const int teamCount = map->GetTeamCount();
  for (int i = 0; i < int(players.size()); i++) {
    const bool isPlaying = i < teamCount || !map->mapMode->isFFA;
    SetTeam(players[size_t(i)], isPlaying ? Team(1 + i % teamCount) : Team::NONE);
  }
  mRun.world.ResetBall();
  for (SimPlayer& player : mRun.world.players) Referee::PlaceForSantra(*mMatch, mRun.world, player);
}

void PublicMatch::ChooseSide(MatchPlayer& player) {
  mIdleTicks.erase(player.id);
  const MapType* map = mMatch->options->GetMapType();
  const auto countOn = [this](Team team) { return mMatch->GetTeamPlayers(team).size(); };
  Team smallest = Team::RED;
  for (int team = 2; team <= map->GetTeamCount(); team++) {
    if (countOn(Team(team)) < countOn(smallest)) smallest = Team(team);
  }
  const bool isFull = map->mapMode->isFFA && countOn(smallest) > 0;
  player.team = isFull ? Team::NONE : smallest;
}

// ---- Who only stands there

// Counted as their own game does, which has warned them.
void PublicMatch::CheckIdlers() {
  if (mMatch->GetGameState() != GameState::PLAYING) return;
  for (const auto& [playerId, connection] : mConnected) {
    const SimPlayer* player = mRun.world.FindPlayer(playerId);
    if (!player) continue;
    const bool isIdle = player->input->joystick == JoystickState::UP && player->input->kick == KickState::UP;
    int& ticks = mIdleTicks[playerId];
    ticks = isIdle ? ticks + 1 : 0;
    if (ticks == LONGEST_IDLE * SECOND) mReport(GameServerReport::IDLE, playerId);
  }
}
