#include "model/match/tick_records.h"

#include <algorithm>
#include <cmath>

#include "model/record_table.h"

RECORD_TABLE(PlayerInput, PlayerState, BallState, PlayerInputData, Snapshot)

const JoystickState* PlayerInput::GetJoystickState() const {
  const JoystickState* state = JoystickState::GetById(joystickStateId);
  return state ? state : JoystickState::UP;
}

void PlayerInput::CloneStatesTo(PlayerInput& other) const {
  other.kickStateId = kickStateId;
  other.joystickStateId = joystickStateId;
  other.sprintStateId = sprintStateId;
}

bool PlayerInput::IsSameInput(const PlayerInput& other) const {
  return joystickStateId == other.joystickStateId && kickStateId == other.kickStateId &&
         sprintStateId == other.sprintStateId;
}

bool PlayerState::IsSamePlayerState(const PlayerState& other) const {
  return input && other.input && x == other.x && y == other.y && vx == other.vx && vy == other.vy &&
         isKickEnable == other.isKickEnable && sprintCooldownAccumulator == other.sprintCooldownAccumulator &&
         powerKickCooldownAccumulator == other.powerKickCooldownAccumulator &&
         input->IsSameInput(*other.input);
}

bool BallState::IsSameBallState(const BallState& other) const {
  return x == other.x && y == other.y && vx == other.vx && vy == other.vy &&
         angularVelocity == other.angularVelocity;
}

bool PlayerInputData::IsComplete() const {
  return !inputs.empty() && std::find(inputs.begin(), inputs.end(), nullptr) == inputs.end();
}

// A number that is none would spread through the whole match.
bool Snapshot::IsComplete() const {
  const auto isSound = [](const auto& state) {
    return state && std::isfinite(state->x + state->y) && std::isfinite(state->vx + state->vy);
  };
  return isSound(ballState) && std::isfinite(ballState->angularVelocity) &&
         std::all_of(playerStates.begin(), playerStates.end(), isSound);
}

const PlayerState* Snapshot::GetPlayerStateById(int playerId) const {
  for (const Ref<PlayerState>& state : playerStates) {
    if (state->playerId == playerId) return state.get();
  }
  return nullptr;
}

bool Snapshot::IsSameSnapshot(const Snapshot& other) const {
  if (!ballState->IsSameBallState(*other.ballState)) return false;
  return std::all_of(playerStates.begin(), playerStates.end(), [&](const Ref<PlayerState>& state) {
    const PlayerState* same = other.GetPlayerStateById(state->playerId);
    return same && state->IsSamePlayerState(*same);
  });
}
