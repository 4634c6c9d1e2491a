// What a bot knows of the ball.
#include "bots/bot_state_controller.h"
#include "common/vector_utils.h"

namespace {

constexpr float SIGHT = 50;        // how far the goal is seen
constexpr float FAR = 1000;        // beyond every field
constexpr float FAST = 10;         // a ball that is going somewhere
constexpr float ALMOST_IN = 3;     // from the goal line
constexpr float END_SHARE = 0.7f;  // of a half, from where an end wall is close

}  // namespace

void BotStateController::PerceiveBall() {
  BotState& s = mBotState;
  const SimPlayer& me = GetPlayer();
  const SimBall& ball = GetBall();
  const Vec2 at = ball.position, away = at - me.position, end = mWorld.GetPitch().ballAreaSize * 0.5f;
  const float side = me.GetSide(), radius = me.GetRadius();
  const bool isRed = me.team == Team::RED;

  const PitchGoal& target = GetOpponentGoal();
  auto lookAt = [&](Vec2 point) { return at + VectorUtils::GetDirectionBetweenTwoPoints(at, point) * SIGHT; };
  s.shootTriangle = {at, lookAt(target.GetTopPostOffsetPosition()),
                     lookAt(target.GetBottomPostOffsetPosition()), lookAt(target.position)};
  auto sees = [&](Vec2 point) { return (point - at).Length() <= SIGHT && IsWayFree(lookAt(point)); };
  s.ballSeesTopOfGoal = sees(target.GetTopPostOffsetPosition());
  s.ballSeesCenterOfGoal = sees(target.position);
  s.ballSeesBottomOfGoal = sees(target.GetBottomPostOffsetPosition());
  s.ballSeesGoal = s.ballSeesTopOfGoal || s.ballSeesCenterOfGoal || s.ballSeesBottomOfGoal;

  s.ballInsideBallArea = std::abs(at.x) <= end.x + ball.radius;
  s.ballOutsideBallArea = std::abs(at.x) > end.x;
  s.ballInKickArea = mWorld.IsBallInKickArea(me);
  const FieldArea* myArea = mWorld.GetPenaltyArea(isRed ? Team::RED : Team::BLUE);
  const FieldArea* opponentArea = mWorld.GetPenaltyArea(isRed ? Team::BLUE : Team::RED);
  s.ballInsideMyPenaltyArea = myArea && myArea->isBallInside;
  s.ballInsideOpponentPenaltyArea = opponentArea && opponentArea->isBallInside;

  s.ballInsideMySide = at.x * side <= 0;
  s.ballInsideOpponentSide = !s.ballInsideMySide;
  s.ballInBlueSide = at.x > 0;
  s.ballInRedSide = at.x < 0;
  s.ballInTopArea = at.y > 0;
  s.ballInBottomArea = at.y < 0;
  s.ballCloseToMyPenaltyArea = at.x * side <= -end.x * 0.5f;
  s.ballCloseToOpponentPenaltyArea = at.x * side >= end.x * 0.5f;
  s.ballCloseToTopWall = at.y >= end.y * 0.5f;
  s.ballCloseToBottomWall = at.y <= -end.y * 0.5f;

  auto isBeside = [&](const PitchGoal& goal) { return at.y > goal.topPost.y || at.y < goal.bottomPost.y; };
  s.ballCloseToLeftWall = at.x <= -end.x * END_SHARE && isBeside(GetGoal(true));
  s.ballCloseToRightWall = at.x >= end.x * END_SHARE && isBeside(GetGoal(false));
  s.ballCloseToMyGoalWall = isRed ? s.ballCloseToLeftWall : s.ballCloseToRightWall;
  s.ballCloseToOpponentGoalWall = isRed ? s.ballCloseToRightWall : s.ballCloseToLeftWall;

  s.ballTowardsToOpponentGoal = IsBallTowardsToOpponentGoal(me);
  s.ballTowardsToMyGoal = IsBallTowardsTo(GetMyGoal(), me, GetMyGoal().topPost, GetMyGoal().bottomPost);
  s.ballTowardsToTopWall = away.y > std::abs(away.x);
  s.ballTowardsToBottomWall = -away.y > std::abs(away.x);
  s.ballTowardsToLeftWall = -away.x > std::abs(away.y);
  s.ballTowardsToRightWall = away.x > std::abs(away.y);
  s.ballTowardsToMySideWall = isRed ? s.ballTowardsToLeftWall : s.ballTowardsToRightWall;
  s.ballTowardsToOpponentSideWall = isRed ? s.ballTowardsToRightWall : s.ballTowardsToLeftWall;

  s.ballAtTop = away.y > 0;
  s.ballAtBottom = away.y < 0;
  s.ballAtLeft = away.x < 0;
  s.ballAtRight = away.x > 0;
  s.ballAtMySide = away.x * side < 0;
  s.ballAtOpponentSide = away.x * side > 0;
  s.ballAtCompletelyTop = away.y >= radius;
  s.ballAtCompletelyBottom = away.y <= -radius;
  s.ballAtCompletelyLeft = away.x <= -radius;
  s.ballAtCompletelyRight = away.x >= radius;
  s.ballAtCompletelyMySide = away.x * side <= -radius;
  s.ballAtCompletelyOpponentSide = away.x * side >= radius;

  s.ballGoingToMySide = ball.velocity.x * side < -FAST;
  s.ballGoingToOpponentSide = ball.velocity.x * side > FAST;
  const PitchGoal& nearGoal = GetGoal(at.x <= 0);
  s.ballIsAlmostInGoal =
      VectorUtils::CalculatePointToLineDistance(at, nearGoal.topPost, nearGoal.bottomPost) < ALMOST_IN;

  s.ballDistanceToTopWall = end.y - at.y;
  s.ballDistanceToBottomWall = at.y + end.y;
  s.ballDistanceToLeftWall = at.x + end.x;
  s.ballDistanceToRightWall = end.x - at.x;
}

// The line is mine, whoever the kicker is, who only has to stand on the field's side of the ball.
bool BotStateController::IsBallTowardsTo(const PitchGoal& goal, const SimPlayer& kicker, Vec2 mouthTop,
                                         Vec2 mouthBottom) const {
  const Vec2 ball = GetBall().position;
  const bool isLeft = &goal == &GetGoal(true);
  if (isLeft ? ball.x > kicker.position.x : ball.x < kicker.position.x) return false;
  const Vec2 way = VectorUtils::GetDirectionBetweenTwoPoints(GetPlayer().position, ball);
  return VectorUtils::IsTwoLinesIntersect(ball + way * FAR, ball, mouthTop, mouthBottom);
}

bool BotStateController::IsBallTowardsToOpponentGoal(const SimPlayer& kicker) const {
  const PitchGoal& goal = GetOpponentGoal();
  return IsBallTowardsTo(goal, kicker, goal.GetTopPostOffsetPosition(), goal.GetBottomPostOffsetPosition());
}

bool BotStateController::IsWayFree(Vec2 end) const {
  return !mWorld.CastRay(GetBall().position, end, GetOpponentMask());
}
