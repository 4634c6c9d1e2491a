#pragma once

#include "model/match/joystick_state.h"
#include "model/match/types.h"
#include "model/socket_data.h"

// What a match exchanges dozens of times a second: the players' controls one way, the pitch the other.

// One player's controls in one frame. Inputs are equal when they are of the same frame.
struct PlayerInput : BaseSerializableData {
  RECORD(PlayerInput)
  FIELD(int, id)  // the frame
  FIELD(int, playerId)
  FIELD(int16_t, applyCount)  // how many ticks have used it
  FIELD(uint8_t, kickStateId, uint8_t(KickState::UP))
  FIELD(uint8_t, joystickStateId, JoystickState().id)
  FIELD(uint8_t, sprintStateId, uint8_t(SprintState::UP))
  bool isTemp = false;  // the client's guess, until the real one comes

  KickState GetKickState() const { return KickState(kickStateId); }
  SprintState GetSprintState() const { return SprintState(sprintStateId); }
  // Released when another player sent an id that no state has.
  const JoystickState* GetJoystickState() const;
  void SetKickState(KickState state) { kickStateId = uint8_t(state); }
  void SetSprintState(SprintState state) { sprintStateId = uint8_t(state); }
  void SetJoystickState(const JoystickState* state) { joystickStateId = state->id; }

  void CloneStatesTo(PlayerInput& other) const;
  // The same controls, of whichever frame and player.
  bool IsSameInput(const PlayerInput& other) const;
  bool operator==(const PlayerInput& other) const { return id == other.id; }
};

struct PlayerState : BaseSerializableData {
  RECORD(PlayerState)
  FIELD(int, playerId)
  FIELD(float, x)
  FIELD(float, y)
  FIELD(float, vx)
  FIELD(float, vy)
  FIELD(bool, isKickEnable)
  FIELD(int16_t, sprintCooldownAccumulator)  // ticks
  FIELD(int16_t, powerKickCooldownAccumulator)
  FIELD(Ref<PlayerInput>, input)  // the last one used; null before the first

  // Never the same without an input.
  bool IsSamePlayerState(const PlayerState& other) const;
};

struct BallState : BaseSerializableData {
  RECORD(BallState)
  FIELD(float, x)
  FIELD(float, y)
  FIELD(float, vx)
  FIELD(float, vy)
  FIELD(float, angularVelocity)

  bool IsSameBallState(const BallState& other) const;
};

struct PlayerInputData : BaseGameSocketData {
  RECORD(PlayerInputData)
  FIELD(List<Ref<PlayerInput>>, inputs)

  bool IsComplete() const override;
};

// The pitch after one frame. Snapshots are equal when they are of the same frame; copies share their states.
struct Snapshot : BaseGameSocketData {
  RECORD(Snapshot)
  FIELD(int, frame)
  FIELD(Ref<BallState>, ballState)
  FIELD(List<Ref<PlayerState>>, playerStates)
  int applyCount = 0;   // how many ticks the client has simulated since
  bool isTemp = false;  // the client's prediction, until the server confirms it

  bool IsComplete() const override;
  const PlayerState* GetPlayerStateById(int playerId) const;
  // Whether the ball and all players of this snapshot are the same in the other, which may have more players.
  bool IsSameSnapshot(const Snapshot& other) const;
  bool operator==(const Snapshot& other) const { return frame == other.frame; }
};
