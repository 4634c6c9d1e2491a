#include "bots/base_bot_movement_controller.h"

#include <algorithm>

#include "common/vector_utils.h"

void BaseBotMovementController::Reset() {
  mMovementFrame = 0;
  mIsFinished = false;
  mBot.GetSteering().Reset();
  OnReset();
}

BaseBotMovementController::Wish BaseBotMovementController::HandleSimulateTick() {
  mKickState = KickState::UP;
  mSprintState = SprintState::UP;
  OnSimulateTick(mMovementFrame);
  mMovementFrame++;
  if (mMovementFrame > mType.maxMovementFrame) FinishMovement();
  return {mBot.GetSteering().PrepareJoystickState(), mKickState, mSprintState};
}

void BaseBotMovementController::SetKickState(KickState kick, bool isPowerKickAllowed) {
  mKickState = kick;
  if (kick == KickState::UP) return;
  const int leastLevel = mEyes.GetWorld().GetSettings().minBotLevelForPowerKick;
  const bool isPower = kick == KickState::POWER_KICK ||
                       (isPowerKickAllowed && mBot.GetBotLevel() >= leastLevel && IsKickRandomOk(50));
  mKickState = isPower && GetPlayer().IsPowerKickActive() ? KickState::POWER_KICK : KickState::KICK;
}

bool BaseBotMovementController::KickAt(int possibilityPercentage, KickState kick) {
  if (!IsKickRandomOk(possibilityPercentage)) return false;
  SetKickState(kick);
  return true;
}

void BaseBotMovementController::SprintIfPossible() {
  if (IsMovementRandomOk(4 * mBot.GetBotLevel() + 10)) mSprintState = SprintState::DOWN;
}

Vec2 BaseBotMovementController::GetBehindTheBallTowardsToDirection(Vec2 direction,
                                                                   float extraDistanceMultiplier) const {
  return GetBall().position - direction * (GetSumOfRadiuses() * extraDistanceMultiplier);
}

Vec2 BaseBotMovementController::GetBehindTheBallTowardsToPosition(Vec2 target,
                                                                  float extraDistanceMultiplier) const {
  return GetBehindTheBallTowardsToDirection(
      VectorUtils::GetDirectionBetweenTwoPoints(GetBall().position, target), extraDistanceMultiplier);
}

float BaseBotMovementController::GetBallAngleTowardsToDirection(Vec2 direction) const {
  return VectorUtils::GetAngleBetweenTwoVectors(GetBall().position - GetPlayer().position, direction, true);
}

float BaseBotMovementController::GetBallAngleTowardsToPosition(Vec2 target) const {
  return GetBallAngleTowardsToDirection(target - GetBall().position);
}

Vec2 BaseBotMovementController::CorrectAim(Vec2 target, float ballAngle) const {
  const bool isNeeded = mBotState.ballInKickArea && std::abs(ballAngle) > 5 && std::abs(ballAngle) < 30;
  if (!isNeeded) return target;
  return VectorUtils::RotatePointAroundPivot(target, GetPlayer().position,
                                             -std::clamp(ballAngle, -15.f, 15.f));
}

Vec2 BaseBotMovementController::GetDirection(BotWall wall) {
  switch (wall) {
    case BotWall::TOP:
      return {0, 1};
    case BotWall::BOTTOM:
      return {0, -1};
    case BotWall::LEFT:
      return {-1, 0};
    case BotWall::RIGHT:
      return {1, 0};
    case BotWall::NONE:
      break;
  }
  return {};
}

float BaseBotMovementController::GetBallDistanceToWall(BotWall wall) const {
  const Vec2 direction = GetDirection(wall), end = GetBallAreaEnd();
  return std::abs(Dot(direction, end)) - Dot(direction, GetBall().position) - GetBall().radius;
}

bool BaseBotMovementController::IsBallStuckedWithOpponent() const {
  const SimPlayer* opponent = mEyes.GetClosestOpponentPlayerToBall();
  if (!mBotState.ballInKickArea || !opponent || !mEyes.GetWorld().IsBallInKickArea(*opponent)) return false;
  const Vec2 ball = GetBall().position;
  return VectorUtils::GetAngleBetweenTwoVectors(GetPlayer().position - ball, opponent->position - ball,
                                                false) > 150;
}
