#pragma once

#include "bots/bot_brain.h"
#include "match_sim/match_world.h"

// A field of 112 by 58 with goals 16 wide, and a bot on it, who plays for RED. Players have a radius of 2,
// the ball has 1.
struct BotPractice {
  static constexpr int ME = 0;

  explicit BotPractice(Vec2 me, Vec2 ball = {}, int botLevel = 10,
                       const MapType* map = MapType::STREETBALL_CLASSIC_2V2,
                       const MatchSettings& settings = {})
      : world(map, settings) {
    Add(Team::RED, me);
    world.ball.position = ball;
    world.SetGameState(GameState::PLAYING, Team::NONE);
    bot = std::make_shared<BotBrain>(world, ME, botLevel, dice);
    world.players[ME].mind = bot;
  }

  int Add(Team team, Vec2 position) {
    const int id = int(world.players.size());
    world.AddPlayer(id, team, {}).position = position;
    return id;
  }

  // The bot's part of a tick alone: nobody moves. Then its player's state is what the bot left it.
  SimInput Think() {
    bot->OnSimulateTick();
    return *world.players[ME].input;
  }

  MatchWorld world;
  Random dice{1};
  std::shared_ptr<BotBrain> bot;
};
