#pragma once

#include <string>

#include "game_server/server_match.h"
#include "model/account/user_records.h"
#include "model/game_socket_types.h"
#include "model/match/map_types.h"
#include "model/match/messages.h"
#include "model/match/tick_records.h"
#include "model/start/config_records.h"

// An order of a match of people with the ids 1, 2, 3 ..., of whom the first half is RED. With `bots` only the first is one.
inline ServerMatch::Order OrderMatch(const MapType* map, int time = 180, bool bots = false) {
  ServerMatch::Order order;
  order.options = std::make_shared<MatchOptions>();
  order.options->mapSizeId = map->mapSize->id;
  order.options->mapModeId = map->mapMode->id;
  order.options->gameModeId = map->gameMode->id;
  order.options->time = time;
  order.options->scoreLimit = 100;
  for (int id = 1; id <= map->GetPlayerSize(); id++) {
    auto player = std::make_shared<MatchPlayer>();
    player->id = id;
    player->team = Team(1 + (id - 1) / map->GetTeamSize());
    player->player = std::make_shared<Player>();
    player->player->isBot = bots && id > 1;
    player->player->botLevel = 8;
    player->playerPower = std::make_shared<PlayerPower>();
    PlayerPower& power = *player->playerPower;  // a hero of the middle class
    power.kickStrength = 350, power.powerKickStrength = 600;
    power.mass = 1.6f, power.playerSize = 1.1f;
    power.playerSpeed = 14, power.sprintSpeed = 26, power.sprintDuration = 20;
    order.players.push_back(player);
  }
  return order;
}
