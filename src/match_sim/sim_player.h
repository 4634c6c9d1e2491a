#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "common/vec2.h"
#include "model/match/joystick_state.h"
#include "model/match/types.h"

// Of a match of two teams.
constexpr Team GetOpponentTeam(Team team) { return team == Team::RED ? Team::BLUE : Team::RED; }

// What a player does in one tick. Ids run 1, 2, 3 ... for each player.
struct SimInput {
  int id = 0;
  const JoystickState* joystick =
      JoystickState::UP;  // null, for a state that nobody knows, counts as released
  KickState kick = KickState::UP;
  SprintState sprint = SprintState::UP;
  int applyCount = 0;  // for how many ticks a server has used it

  bool HasSameControls(const SimInput& other) const {
    return joystick == other.joystick && kick == other.kick && sprint == other.sprint;
  }
};

// The body that a hero's stats give in a match. Speeds are units a second.
struct SimPower {
  float kickStrength = 250;  // mass times speed that a kick gives the ball
  float powerKickStrength = 400;
  float mass = 1.25f;
  float playerSpeed = 14.1f;
  float sprintSpeed = 0;
  float sprintDuration = 0;  // ticks
  float playerSize = 1;
};

// What a player carries from one tick to the next.
struct SimPlayerState {
  int id = 0;
  Vec2 position{0, 1000};  // far off the field until placed
  Vec2 velocity;
  bool isKickEnable = true;           // the kick button was released since the last kick
  int sprintCooldownAccumulator = 0;  // ticks until the next sprint, or power kick, may start
  int powerKickCooldownAccumulator = 0;
  std::optional<SimInput> input;  // of the running tick, or the last one
};

// What steers a player in the place of fingers: a bot, or a test.
class PlayerMind {
 public:
  virtual ~PlayerMind() = default;
  virtual void OnSimulateTick() = 0;  // leaves the tick's input with the player
};

struct SimPlayer : SimPlayerState {
  static constexpr float RADIUS = 2;               // at size 1
  static constexpr float KICK_AREA_RADIUS = 2.5f;  // from the player's centre to the ball's edge, at size 1

  Team team = Team::NONE;
  SimPower power;
  bool isPenalized = false;
  std::shared_ptr<PlayerMind> mind;  // without one, whoever drives the ticks sets the input before each

  // What the last tick made of the input.
  bool isSprinted = false;  // a sprint began
  bool isKickedToBall = false;
  bool isPowerKickedToBall = false;
  int kickLightStrength = 0;  // 50 with the kick button held, 100 with the power kick's, else 0

  float GetRadius() const { return RADIUS * power.playerSize; }
  float GetKickRadius() const { return KICK_AREA_RADIUS * power.playerSize; }
  // Where the player attacks: 1 to the right, as RED does, or -1.
  float GetSide() const { return team == Team::RED ? 1.f : -1.f; }
  bool IsTeammate(const SimPlayer& other) const { return other.id != id && other.team == team; }
  bool IsOpponent(const SimPlayer& other) const { return other.id != id && other.team != team; }
  bool IsPlayerAtForwardThanMe(const SimPlayer& other) const {
    return GetSide() * other.position.x > GetSide() * position.x;
  }
  bool IsInOpponentArea() const { return GetSide() * position.x > 0; }
  bool IsPowerKickActive() const { return powerKickCooldownAccumulator == 0; }
  GameObjectLayer GetLayer() const {
    return team == Team::RED ? GameObjectLayer::RED_PLAYER : GameObjectLayer::BLUE_PLAYER;
  }
};
