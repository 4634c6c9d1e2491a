#include "bots/bot_steering.h"

#include <algorithm>

#include "bots/bot_brain.h"
#include "common/vector_utils.h"

namespace {

constexpr float ARRIVED = 0.2f;    // from here the stick is released
constexpr float CLOSE = 1;         // from here a wanderer rests
constexpr float ORBIT_ANGLE = 45;  // how far around the ball a bot looks ahead

}  // namespace

BotSkill BotSkill::Get(int level, int maxLevel) {
  // Where there is one level only, it is the best.
  const float steps = float(std::max(maxLevel - 1, 1));
  const float fromBest = float(maxLevel - level), fromWorst = maxLevel > 1 ? float(level - 1) : steps;
  return {.regionalPositionChangeFrame = int(30 + 60 / steps * fromBest),
          .targetDirectionChangeFrame = int(5 + 25 / steps * fromBest),
          .targetDirectionAngleDeviation = int(5 + 25 / steps * fromBest),
          .currentDirectionLerpAngle = int(5 + 25 / steps * fromWorst)};
}

Vec2 BotSteering::GetPlayerPosition() const { return mBot.GetBotStateController().GetPlayer().position; }
Vec2 BotSteering::GetRegionalPosition() const { return mRegionalPosition.value_or(GetPlayerPosition()); }

void BotSteering::Reset() {
  mTargetPosition = GetPlayerPosition();
  mRegionalPosition.reset();
  mNextFrameOfRegionalPositionChange = 0;
}

void BotSteering::SetTargetPosition(Vec2 target, Approach approach) {
  mRegionalPosition.reset();
  if (int(approach) & int(Approach::ORBIT)) target = OrbitBall(target);
  if (int(approach) & int(Approach::LEAD)) target = LeadBall(target);
  mTargetPosition = target;
}

// Walks around the ball in steps of 45 degrees, just clear of it.
Vec2 BotSteering::OrbitBall(Vec2 target) const {
  const MatchWorld& world = mBot.GetBotStateController().GetWorld();
  const SimPlayer& me = mBot.GetBotStateController().GetPlayer();
  const Vec2 ball = world.ball.position;
  if (world.GetDistanceToBall(me) >= 10) return target;
  const float angle = VectorUtils::GetAngleBetweenTwoVectors(ball - me.position, ball - target, true);
  if (std::abs(angle) < ORBIT_ANGLE) return target;
  const float turn = (angle > 0 ? ORBIT_ANGLE : -ORBIT_ANGLE) - angle;
  const Vec2 bearing = VectorUtils::GetDirectionBetweenTwoPoints(
      ball, VectorUtils::RotatePointAroundPivot(target, ball, turn));
  return ball + bearing * (1.1f * (world.ball.radius + me.GetRadius()));
}

Vec2 BotSteering::LeadBall(Vec2 target) const {
  const MatchWorld& world = mBot.GetBotStateController().GetWorld();
  const SimPlayer& me = mBot.GetBotStateController().GetPlayer();
  const SimBall& ball = world.ball;
  const float angle =
      VectorUtils::GetAngleBetweenTwoVectors(ball.velocity, me.position - ball.position, false);
  if (angle < 15 || world.GetDistanceToBall(me) < 5) return target + ball.velocity / 20;
  Vec2 meeting;
  const bool isAhead = VectorUtils::CalculateClosestIntersectionBetweenMovingBallAndPlayer(
      ball.position, ball.velocity, me.position, meeting);
  return isAhead ? meeting : target + ball.velocity / 5;
}

int BotSteering::GetFrameAfter(int meanTicks) {
  const float mean = float(meanTicks);
  return int(float(mBot.GetInnerFrame()) + mBot.GetDice().Float(0.5f * mean, 1.5f * mean));
}

void BotSteering::SetRegionalPosition(Vec2 place, float xDistance, float yDistance) {
  const Vec2 last = mRegionalPosition.value_or(place);
  bool isNewX = !mRegionalPosition || std::abs(place.x - last.x) > xDistance;
  bool isNewY = !mRegionalPosition || (!isNewX && std::abs(place.y - last.y) > yDistance);
  const bool isDue = !isNewX && !isNewY && mBot.GetInnerFrame() >= mNextFrameOfRegionalPositionChange;
  const bool isThere = (mTargetPosition - GetPlayerPosition()).Length() < CLOSE;
  if ((isDue || isThere) && mBot.IsMovementRandomOk(50)) isNewX = isNewY = true;
  if (!isNewX && !isNewY) return;

  mNextFrameOfRegionalPositionChange = GetFrameAfter(mBot.GetSkill().regionalPositionChangeFrame);
  mRegionalPosition = last;
  const Vec2 end = mBot.GetBotStateController().GetWorld().GetPitch().ballAreaSize * 0.5f;
  auto pick = [&](float centre, float distance, float limit) {
    return std::clamp(centre + mBot.GetDice().Float(-distance, distance), -limit, limit);
  };
  if (isNewX) {
    mRegionalPosition->x = place.x;
    mTargetPosition.x = pick(place.x, xDistance, end.x);
  }
  if (isNewY) {
    mRegionalPosition->y = place.y;
    mTargetPosition.y = pick(place.y, yDistance, end.y);
  }
}

void BotSteering::PrepareTargetDirection() {
  if (mBot.GetInnerFrame() < mNextFrameOfTargetDirectionChange) return;
  mNextFrameOfTargetDirectionChange = GetFrameAfter(mBot.GetSkill().targetDirectionChangeFrame);
  const int deviation = mBot.GetSkill().targetDirectionAngleDeviation;
  const Vec2 way = VectorUtils::GetDirectionBetweenTwoPoints(GetPlayerPosition(), mTargetPosition);
  mTargetDirection =
      VectorUtils::RotatePointAroundPivot(way, Vec2{}, float(mBot.GetDice().Int(-deviation, deviation)));
}

const JoystickState* BotSteering::PrepareJoystickState() {
  PrepareTargetDirection();
  const float distance = (mTargetPosition - GetPlayerPosition()).Length();
  if (distance <= ARRIVED || (distance < CLOSE && mRegionalPosition)) return JoystickState::UP;
  if (distance < CLOSE) {
    mCurrentDirection = mTargetDirection;
  } else {
    TurnTo(mTargetDirection, distance);
  }
  return JoystickState::GetByXYValues(mCurrentDirection.x, mCurrentDirection.y);
}

void BotSteering::TurnTo(Vec2 direction, float distance) {
  const float limit = float(mBot.GetSkill().currentDirectionLerpAngle);
  const float angle = VectorUtils::GetAngleBetweenTwoVectors(mCurrentDirection, direction, true);
  if (std::abs(angle) <= limit) {
    mCurrentDirection = direction;
  } else if (distance < 3) {
    mCurrentDirection = (mCurrentDirection + direction) * 0.5f;
  } else {
    mCurrentDirection =
        VectorUtils::RotatePointAroundPivot(mCurrentDirection, Vec2{}, angle > 0 ? limit : -limit);
  }
}
