#pragma once

#include <cstdint>

#include "match_sim/match_world.h"

// Six against six who run, kick and sprint by dice that depend on the tick alone, so that any tick can be run
// again. Half of them chase the ball, which keeps it crowded.
class RandomMatch {
 public:
  explicit RandomMatch(const MapType* map = MapType::LEAGUE_CLASSIC_6V6) : world(map) {
    mTeamSize = map->GetTeamSize();
    for (int id = 0; id < map->GetPlayerSize(); id++) {
      const float share = float(Roll(id, 0) % 100) / 100;
      world.AddPlayer(id, Team(1 + id / mTeamSize),
                      {.kickStrength = 250 + 250 * share,
                       .powerKickStrength = 500 + 250 * share,
                       .mass = 1.25f + share,
                       .playerSpeed = 20 - 10 * share,
                       .sprintSpeed = 35 - 15 * share,
                       .sprintDuration = 15 + 15 * share,
                       .playerSize = 0.9f + 0.6f * share});
    }
    KickOff();
    world.SetGameState(GameState::PLAYING, Team::NONE);
  }

  void Tick() {
    for (SimPlayer& player : world.players) player.input = ChooseInput(player);
    world.Tick();
    const bool isGoal = std::abs(world.ball.position.x) > world.GetPitch().goals[1].position.x + 2;
    if (isGoal) KickOff();
  }

  // Of every bit that the next tick depends on.
  uint64_t GetHash() const {
    uint64_t hash = 14695981039346656037u;
    auto add = [&](auto... values) {
      auto addOne = [&](const auto& value) {
        for (size_t i = 0; i < sizeof value; i++) {
          hash = (hash ^ reinterpret_cast<const unsigned char*>(&value)[i]) * 1099511628211u;
        }
      };
      (addOne(values), ...);
    };
    add(world.frame, world.ball.position, world.ball.velocity, world.ball.spin);
    for (const SimPlayer& player : world.players) {
      add(player.position, player.velocity, player.isKickEnable, player.sprintCooldownAccumulator,
          player.powerKickCooldownAccumulator);
    }
    for (Team team : {Team::RED, Team::BLUE}) {
      for (const FieldArea* area : {world.GetPenaltyArea(team), world.GetDefenceArea(team)}) {
        for (int id : area->insiders) add(id);
      }
    }
    return hash;
  }

  MatchWorld world;

 private:
  void KickOff() {
    world.ResetBall();
    for (SimPlayer& player : world.players) world.PlaceForKickOff(player, mTeamSize, player.id % mTeamSize);
  }

  static uint32_t Roll(int a, int b) {
    uint32_t x = uint32_t(a) * 2654435761u ^ uint32_t(b) * 2246822519u;
    for (int i = 0; i < 3; i++) x = (x ^ x >> 15) * 2246822519u;
    return x ^ x >> 13;
  }

  SimInput ChooseInput(const SimPlayer& player) const {
    const int tick = world.frame;
    const uint32_t dice = Roll(player.id + 1, tick / 10 + 1);
    SimInput input{.id = tick + 1};
    input.joystick = &JoystickState::STATES[dice % 33];
    if (dice & 64) {
      const Vec2 way = world.ball.position - player.position;
      for (const JoystickState& state : JoystickState::STATES) {
        const bool isCloser =
            state.x * way.x + state.y * way.y > input.joystick->x * way.x + input.joystick->y * way.y;
        if (isCloser) input.joystick = &state;
      }
    }
    input.kick = KickState(1 + Roll(player.id, tick / 4) % 3);
    input.sprint = SprintState(dice >> 8 & 1);
    return input;
  }

  int mTeamSize;
};

// What five minutes of it come to in every build and on every machine. A change of the rules, the fields or
// the physics changes it, and then no older client can play with a newer one.
constexpr int RANDOM_MATCH_TICKS = 18000;
constexpr uint64_t RANDOM_MATCH_HASH = 0x740e253ba771bcbc;
