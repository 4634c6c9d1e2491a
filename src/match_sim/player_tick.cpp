// What a player does in a tick of the match world.
#include "match_sim/match_world.h"

namespace {

// The stick's direction, nothing when it is released.
Vec2 GetDirection(const SimPlayer& player) {
  const JoystickState* stick = player.input ? player.input->joystick : nullptr;
  return stick ? Vec2{stick->x, stick->y} : Vec2{};
}

}  // namespace

void MatchWorld::TickPlayer(SimPlayer& player) {
  if (player.input && !player.isPenalized) {
    // Before kick-off nobody is pushed, and the sprint cooldown stands still, but the kick button
    // is still read.
    const bool isBeforeKickOff = mGameState == GameState::STARTING || mGameState == GameState::COUNTDOWN;
    if (!isBeforeKickOff) {
      Sprint(player);
      Move(player);
    }
    UseKickButton(player);
  }
  // Runs without input too, so that a player who has none stops instead of gliding on.
  SlowDown(player);
}

// The cooldown starts full and counts down, so the difference is the ticks since the sprint began.
// With a cooldown of 60 and a duration of 10, the counts 60 to 51 are a sprint, and 50 ends it.
// The duration must not exceed the cooldown, or a player with a count of 0 would sprint as well.
bool MatchWorld::IsSprinting(const SimPlayer& player) const {
  return player.power.sprintDuration > float(mSettings.sprintCooldownDur - player.sprintCooldownAccumulator);
}

void MatchWorld::Sprint(SimPlayer& player) {
  player.isSprinted = false;
  if (player.sprintCooldownAccumulator != 0) {
    if (player.sprintCooldownAccumulator > 0) player.sprintCooldownAccumulator--;
    // Also in the tick that reaches 0, so a new sprint starts in the next one at the earliest.
    return;
  }
  // Without a direction the button does nothing and costs no cooldown.
  if (player.input->sprint != SprintState::DOWN || GetDirection(player) == Vec2{}) return;
  player.isSprinted = true;
  player.sprintCooldownAccumulator = mSettings.sprintCooldownDur;
  Raise(MatchEvent::Type::SPRINTED, player);
}

// A push of full speed in every tick: a player starts at once and turns in a few ticks.
void MatchWorld::Move(SimPlayer& player) {
  const float speed = IsSprinting(player) ? player.power.sprintSpeed : player.power.playerSpeed;
  player.velocity += GetDirection(player) * speed;
}

void MatchWorld::SlowDown(SimPlayer& player) {
  if (GetDirection(player) == Vec2{}) player.velocity = {};
  const float limit = IsSprinting(player) ? player.power.sprintSpeed : player.power.playerSpeed;
  const float speed = player.velocity.Length();
  if (speed > limit) player.velocity = player.velocity * (limit / speed);
}

// A held button kicks once, as soon as the ball is in reach. Only its release arms the next kick.
void MatchWorld::UseKickButton(SimPlayer& player) {
  // These tell of this tick only, so they are cleared before any return.
  player.isKickedToBall = player.isPowerKickedToBall = false;
  player.kickLightStrength = 0;
  if (player.powerKickCooldownAccumulator > 0) player.powerKickCooldownAccumulator--;

  const KickState button = player.input->kick;
  if (button == KickState::UP) player.isKickEnable = true;
  const bool isPower = button == KickState::POWER_KICK;
  if (!player.isKickEnable || (button != KickState::KICK && !isPower)) return;
  // The kick stays armed, so a button held through the cooldown still fires when that ends.
  if (isPower && player.powerKickCooldownAccumulator != 0) return;

  player.kickLightStrength = isPower ? 100 : 50;
  Raise(MatchEvent::Type::LIT, player);
  // Lit but not spent: the player stays armed until the ball comes within reach.
  if (!IsBallInKickArea(player)) return;
  if (isPower && mPitch.map->gameMode != GameMode::EQUAL) {
    player.powerKickCooldownAccumulator = mSettings.powerKickCooldownDur;
  }
  // Spent even if Kick then refuses because the set piece is the other team's.
  player.isKickEnable = false;
  Kick(player);
}

bool MatchWorld::IsBallInKickArea(const SimPlayer& player) const {
  return (ball.position - player.position).Length() <= ball.radius + player.GetKickRadius();
}

// The gap between the two edges: 0 when they touch, negative when they overlap.
float MatchWorld::GetDistanceToBall(const SimPlayer& player) const {
  return (ball.position - player.position).Length() - player.GetRadius() - ball.radius;
}

// The push is added to the ball's own velocity, so a ball that comes towards the player leaves
// more slowly than one at rest.
Vec2 MatchWorld::GetVelocityAfterKick(const SimPlayer& player, KickState kick) const {
  float strength = kick == KickState::POWER_KICK ? player.power.powerKickStrength : player.power.kickStrength;
  if (mGameState == GameState::OUT || mGameState == GameState::CORNER) {
    strength *= mSettings.outAndCornerKickPowerMultiplier;
  }
  const Vec2 way = ball.position - player.position;
  const float distance = way.Length();
  // With both centres on one spot there is no direction, and dividing by the distance would fail.
  const Vec2 direction = distance > 0 ? way * (1 / distance) : Vec2{1, 0};
  // The usual mass on every map: heavy balls fly as far as others.
  return ball.velocity + direction * (strength / mSettings.ballMass);
}

void MatchWorld::Kick(SimPlayer& player) {
  const bool isSetPiece = mGameState->IsTouchOrOutOrCorner();
  if (isSetPiece && player.team != mGameStateTeam) return;
  const bool isPower = player.input->kick == KickState::POWER_KICK;
  ball.velocity = GetVelocityAfterKick(player, player.input->kick);
  ball.spin = 0;
  player.isKickedToBall = !isPower;
  player.isPowerKickedToBall = isPower;
  // Raised after the ball has its new velocity, which the event thus shows.
  Raise(MatchEvent::Type::KICKED, player);
}

// Reads the player's input without a check, so call it only for a player who has one.
void MatchWorld::Raise(MatchEvent::Type type, const SimPlayer& player) {
  if (!onEvent) return;
  onEvent({.type = type,
           .frame = frame,
           .playerId = player.id,
           .input = *player.input,
           .point = player.position,
           .ball = ball});
}
