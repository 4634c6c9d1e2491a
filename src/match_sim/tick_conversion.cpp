#include "match_sim/tick_conversion.h"

#include "model/match/records.h"
#include "model/match/tick_records.h"

SimPower ToSimPower(const PlayerPower& power) {
  return {.kickStrength = power.kickStrength,
          .powerKickStrength = power.powerKickStrength,
          .mass = power.mass,
          .playerSpeed = power.playerSpeed,
          .sprintSpeed = power.sprintSpeed,
          .sprintDuration = power.sprintDuration,
          .playerSize = power.playerSize};
}

SimInput ToSimInput(const PlayerInput& input) {
  return {.id = input.id,
          .joystick = input.GetJoystickState(),
          .kick = input.GetKickState(),
          .sprint = input.GetSprintState(),
          .applyCount = input.applyCount};
}

Ref<PlayerInput> ToPlayerInput(const SimInput& input, int playerId) {
  auto record = std::make_shared<PlayerInput>();
  record->id = input.id;
  record->playerId = playerId;
  record->applyCount = int16_t(input.applyCount);
  record->SetJoystickState(input.joystick);
  record->SetKickState(input.kick);
  record->SetSprintState(input.sprint);
  return record;
}

Ref<Snapshot> ToSnapshot(const MatchWorld& world) {
  auto snapshot = std::make_shared<Snapshot>();
  snapshot->frame = world.frame;
  auto ball = std::make_shared<BallState>();
  ball->x = world.ball.position.x, ball->y = world.ball.position.y;
  ball->vx = world.ball.velocity.x, ball->vy = world.ball.velocity.y;
  ball->angularVelocity = world.ball.spin;
  snapshot->ballState = std::move(ball);
  for (const SimPlayer& player : world.players) {
    auto state = std::make_shared<PlayerState>();
    state->playerId = player.id;
    state->x = player.position.x, state->y = player.position.y;
    state->vx = player.velocity.x, state->vy = player.velocity.y;
    state->isKickEnable = player.isKickEnable;
    state->sprintCooldownAccumulator = int16_t(player.sprintCooldownAccumulator);
    state->powerKickCooldownAccumulator = int16_t(player.powerKickCooldownAccumulator);
    if (player.input) state->input = ToPlayerInput(*player.input, player.id);
    snapshot->playerStates.push_back(std::move(state));
  }
  return snapshot;
}

void ReadSnapshot(const Snapshot& snapshot, MatchState* state) {
  state->frame = snapshot.frame;
  const BallState& ball = *snapshot.ballState;
  state->ball = {{ball.x, ball.y}, {ball.vx, ball.vy}, ball.angularVelocity};
  state->players.clear();
  for (const Ref<PlayerState>& player : snapshot.playerStates) {
    if (!player->input) continue;
    state->players.push_back({.id = player->playerId,
                              .position = {player->x, player->y},
                              .velocity = {player->vx, player->vy},
                              .isKickEnable = player->isKickEnable,
                              .sprintCooldownAccumulator = player->sprintCooldownAccumulator,
                              .powerKickCooldownAccumulator = player->powerKickCooldownAccumulator,
                              .input = ToSimInput(*player->input)});
  }
  for (std::vector<int>& insiders : state->insiders) insiders.clear();
  state->touches.clear();
}
