#pragma once

#include <memory>

#include "bots/bot_brain.h"
#include "match_sim/match_run.h"
#include "model/account/user_records.h"
#include "tests/bots/beginner.h"

// A whole match of bots, without a window. The same seed gives the same match.
struct BotMatch : MatchRun {
  struct Setup {
    const MapType* map = MapType::STREETBALL_CLASSIC_2V2;
    uint64_t seed = 1;
    int redLevel = 10, blueLevel = 10;
    int time = 180;  // seconds
    int scoreLimit = 5;
    bool isGoldenGoalEnable = true;
    bool hasBots = true;       // else the players stand still
    bool hasBeginner = false;  // in the place of RED's first bot
  };

  // A hero of the middle class.
  static constexpr SimPower HERO{.kickStrength = 350,
                                 .powerKickStrength = 600,
                                 .mass = 1.6f,
                                 .playerSpeed = 14,
                                 .sprintSpeed = 26,
                                 .sprintDuration = 20,
                                 .playerSize = 1.1f};

  explicit BotMatch(const Setup& setup) : MatchRun(setup.map), mDice(setup.seed) {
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
    match.SetGameState(GameState::COUNTDOWN, Team::NONE);
    const int teamSize = setup.map->GetTeamSize();
    for (int id = 0; id < setup.map->GetPlayerSize(); id++) AddPlayer(id, Team(1 + id / teamSize), setup);
    StartReferee(match);
  }

  Match match;
  std::vector<std::shared_ptr<BotBrain>> bots;  // in the order of the players

 private:
  void AddPlayer(int id, Team team, const Setup& setup) {
    auto matchPlayer = std::make_shared<MatchPlayer>();
    matchPlayer->id = id;
    matchPlayer->team = team;
    matchPlayer->player = std::make_shared<Player>();
    match.matchPlayers.push_back(matchPlayer);
    SimPlayer& player = world.AddPlayer(id, team, setup.map->gameMode == GameMode::EQUAL ? SimPower() : HERO);
    if (!setup.hasBots) return;
    if (setup.hasBeginner && id == 0) {
      player.mind = std::make_shared<Beginner>(world, id);
      return;
    }
    const int level = team == Team::RED ? setup.redLevel : setup.blueLevel;
    bots.push_back(std::make_shared<BotBrain>(world, id, level, mDice));
    player.mind = bots.back();
  }

  Random mDice;
};
