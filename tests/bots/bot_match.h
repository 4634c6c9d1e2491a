#pragma once

#include <memory>

#include "bots/bot_brain.h"
#include "match_sim/referee/line_judge.h"
#include "match_sim/referee/match_clock.h"
#include "model/account/user_records.h"

// A whole match of bots under the local referee, without a window: what the client's managers and controllers
// do for a match on the device, in a few lines. The same seed gives the same match.
class BotMatch : RefereeListener {
 public:
  struct Setup {
    const MapType* map = MapType::STREETBALL_CLASSIC_2V2;
    uint64_t seed = 1;
    int redLevel = 10, blueLevel = 10;
    int time = 180;  // seconds
    int scoreLimit = 5;
    bool isGoldenGoalEnable = true;
    bool hasBots = true;  // else the players stand still
  };

  // A hero of the middle class.
  static constexpr SimPower HERO{.kickStrength = 350,
                                 .powerKickStrength = 600,
                                 .mass = 1.6f,
                                 .playerSpeed = 14,
                                 .sprintSpeed = 26,
                                 .sprintDuration = 20,
                                 .playerSize = 1.1f};

  explicit BotMatch(const Setup& setup) : world(setup.map), mDice(setup.seed) {
    match.options = std::make_shared<MatchOptions>();
    match.options->mapSizeId = setup.map->mapSize->id;
    match.options->mapModeId = setup.map->mapMode->id;
    match.options->gameModeId = setup.map->gameMode->id;
    match.options->time = setup.time;
    match.options->scoreLimit = setup.scoreLimit;
    match.options->isGoldenGoalEnable = setup.isGoldenGoalEnable;
    match.gamePlayState = GamePlayState::RESUMED;
    match.startCountdown = 1;
    match.Reset();
    const int teamSize = setup.map->GetTeamSize();
    const SimPower power = setup.map->gameMode == GameMode::EQUAL ? SimPower() : HERO;
    for (int id = 0; id < setup.map->GetPlayerSize(); id++) AddPlayer(id, Team(1 + id / teamSize), power);
    for (const SimPlayer& player : world.players) {
      if (!setup.hasBots) break;
      const int level = player.team == Team::RED ? setup.redLevel : setup.blueLevel;
      bots.push_back(std::make_unique<BotBrain>(world, player.id, level, mDice));
    }
    ChangeGameState(GameState::COUNTDOWN, Team::NONE);
    world.onEvent = [this](const MatchEvent& event) { OnMatchEvent(event); };
    referee.Start(GetTime());
  }

  void Tick() {
    ownership.Update(GetTime());
    mClock.Update(match, GetTime());
    referee.Update(GetTime());
    for (size_t i = 0; i < world.players.size(); i++) {
      if (!bots.empty()) bots[i]->OnSimulateTick();
      world.TickPlayer(world.players[i]);
    }
    world.TickBall();
    world.TickAreas();
    world.StepPhysics();
    lineJudge.Update();
  }

  float GetTime() const { return float(world.frame) / MatchWorld::FRAME_RATE; }

  MatchWorld world;
  Match match;
  std::vector<std::unique_ptr<BotBrain>> bots;  // in the order of the players
  BallOwnership ownership;
  LocalReferee referee{match, world, *this};
  LineJudge lineJudge{match, world, ownership, referee};
  std::function<void(const MatchEvent&)> onEvent;           // after the referee
  std::function<void(const GameState*, Team)> onGameState;  // after every change

 private:
  void AddPlayer(int id, Team team, const SimPower& power) {
    auto matchPlayer = std::make_shared<MatchPlayer>();
    matchPlayer->id = id;
    matchPlayer->team = team;
    matchPlayer->player = std::make_shared<Player>();
    match.matchPlayers.push_back(matchPlayer);
    world.AddPlayer(id, team, power);
  }

  void OnMatchEvent(const MatchEvent& event) {
    if (const SimPlayer* player = world.FindPlayer(event.playerId)) {
      if (event.type == MatchEvent::Type::KICKED) ownership.OnKicked(player->id, player->team, GetTime());
      if (event.type == MatchEvent::Type::TOUCHED) ownership.OnTouched(player->id, player->team);
      if (event.type == MatchEvent::Type::LEFT) ownership.OnLeft(player->id, GetTime());
    }
    lineJudge.OnMatchEvent(event, GetTime());
    referee.OnMatchEvent(event);
    if (onEvent) onEvent(event);
  }

  void ChangeGameState(const GameState* state, Team team) override {
    match.SetGameState(state, team);
    world.SetGameState(state, team);
    mClock.Stamp(GetTime());
    if (state == GameState::SANTRA) ownership.Reset();
    if (onGameState) onGameState(state, team);
  }
  void Goal(const Ref<Score>& score) override { ChangeGameState(GameState::GOAL, score->scoreTeam); }
  void FinishMatch(const GameState* state, Team team) override {
    match.PrepareTeamRanks();
    ChangeGameState(state, team);
  }

  Random mDice;
  MatchClock mClock;
};
