#pragma once

#include "model/account/user_records.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/rooms/records.h"

// Players with the ids 1, 2, ...: RED and BLUE in turn, or each a team of their own.
inline List<Ref<Player>> MakePlayers(int count, const MapMode* mapMode) {
  List<Ref<Player>> players;
  players.clear();
  for (int i = 0; i < count; i++) {
    auto player = std::make_shared<Player>();
    player->id = i + 1;
    player->username = "player " + std::to_string(i + 1);
    player->team = Team(mapMode->isFFA ? i + 1 : i % 2 + 1);
    players.push_back(player);
  }
  return players;
}

inline Ref<MatchOptions> MakeOptions(const MapMode* mapMode, const GameMode* gameMode = GameMode::CLASSIC) {
  auto options = std::make_shared<MatchOptions>();
  options->mapModeId = mapMode->id;
  options->gameModeId = gameMode->id;
  return options;
}
