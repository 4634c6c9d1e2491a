// What a bot knows of the players.
#include <algorithm>

#include "bots/bot_state_controller.h"
#include "common/vector_utils.h"

namespace {

constexpr float TEAMMATE_REACH = 40, OPPONENT_REACH = 15, KICK_REACH = 50;
constexpr float OPENING = 15;  // degrees on either side of a triangle's axis

// The direction has to have length 1, since it is scaled by the length. The two far corners lie on
// sides turned by 15 degrees, so along the axis the triangle reaches a little less than the
// length: about 38.6 for 40. The fourth point is the end of the axis itself and plays no part in
// IsInside.
BotState::Triangle OpenTriangle(Vec2 tip, Vec2 direction, float length) {
  auto turn = [&](float degrees) {
    return tip + VectorUtils::RotatePointAroundPivot(direction, Vec2{}, degrees) * length;
  };
  return {tip, turn(OPENING), turn(-OPENING), tip + direction * length};
}

bool IsInside(const BotState::Triangle& triangle, const SimPlayer& player) {
  return VectorUtils::IsPointInTriangle(player.position, triangle.point1, triangle.point2, triangle.point3);
}

}  // namespace

// The triangles come first, because the tests below read them through the lambdas. The ranks come
// last and need nothing but the positions.
void BotStateController::PerceivePlayers() {
  BotState& s = mBotState;
  const SimPlayer& me = GetPlayer();
  const SimBall& ball = GetBall();
  const Vec2 kick = VectorUtils::GetDirectionBetweenTwoPoints(me.position, ball.position);

  // The tip is one radius behind the player's centre, so the triangle already has some width where
  // the player stands and catches those right in front of it.
  const Vec2 forward{me.GetSide(), 0}, back = me.position - forward * me.GetRadius();
  s.forwardTeammateTriangle = OpenTriangle(back, forward, TEAMMATE_REACH);
  s.forwardOpponentTriangle = OpenTriangle(back, forward, OPPONENT_REACH);
  // Without the reset, the triangle of an earlier tick would stay when the ball gets out of reach.
  // While it is empty, both tests for players in the kick triangle are false.
  s.ballKickTriangle.reset();
  if (mWorld.IsBallInKickArea(me))
    s.ballKickTriangle = OpenTriangle(me.position - kick * me.GetRadius(), kick, KICK_REACH);

  auto isAnyTeammate = [&](auto test) {
    return std::ranges::any_of(mWorld.players,
                               [&](const SimPlayer& p) { return me.IsTeammate(p) && test(p); });
  };
  auto isAnyOpponent = [&](auto test) {
    return std::ranges::any_of(mWorld.players,
                               [&](const SimPlayer& p) { return me.IsOpponent(p) && test(p); });
  };
  auto isInKickTriangle = [&](const SimPlayer& p) {
    return s.ballKickTriangle && IsInside(*s.ballKickTriangle, p);
  };
  auto canKick = [&](const SimPlayer& p) { return mWorld.IsBallInKickArea(p); };

  s.anyTeammateInBallKickTriangle = isAnyTeammate(isInKickTriangle);
  s.anyOpponentInBallKickTriangle = isAnyOpponent(isInKickTriangle);
  s.anyTeammateCloseToMeAtFront =
      isAnyTeammate([&](const SimPlayer& p) { return IsInside(s.forwardTeammateTriangle, p); });
  s.anyOpponentCloseToMeAtFront =
      isAnyOpponent([&](const SimPlayer& p) { return IsInside(s.forwardOpponentTriangle, p); });
  s.anyOpponentInKickArea = isAnyOpponent(canKick);
  s.anyOpponentAlmostInKickArea =
      isAnyOpponent([&](const SimPlayer& p) { return mWorld.GetDistanceToBall(p) < 2; });
  // The direction is judged from the opponent's side, so the goal in question is the one that this
  // bot defends.
  s.anyOpponentCanGoal =
      isAnyOpponent([&](const SimPlayer& p) { return canKick(p) && IsBallTowardsToOpponentGoal(p); });

  // From further away the ball is met where it will be, not where it is.
  const bool isFar = mWorld.GetDistanceToBall(me) > 3;
  // A ball at x 10 with a velocity of 5 is met at 12. Within 3 units its present place is used.
  const Vec2 meeting = ball.position + (isFar ? ball.velocity / 2.5f : Vec2{});
  const SimPlayer* closestToBall = GetClosestPlayerToPosition(meeting, true);
  s.meOutsideBallArea = std::abs(me.position.x) > mWorld.GetPitch().ballAreaSize.x * 0.5f;
  s.meClosestToBallInMyTeam = GetClosestPlayerToPosition(meeting, true, me.team) == &me;
  s.meClosestToBallInEveryone = closestToBall == &me;
  // There may be no closest player, so the pointer is checked before its team is read.
  s.myTeamClosestToBall = closestToBall && closestToBall->team == me.team;
  s.closestTeammateAvailableForPass = GetClosestTeammateAvailableForPass();
  const PitchGoal& goal = GetOpponentGoal();
  const Vec2 end = ball.position + kick * KICK_REACH;
  // The line from the ball, 50 units along the way from the player through it, has to cross the
  // line between the posts, and nothing may stand in the way. From further off than that, a shot
  // doesn't count as safe.
  s.shootSafeToGoal = VectorUtils::IsTwoLinesIntersect(end, ball.position, goal.GetTopPostOffsetPosition(),
                                                       goal.GetBottomPostOffsetPosition()) &&
                      IsWayFree(end);
  RankMe();
}

// Of two who are equally near, the one who joined first is the nearer one.
void BotStateController::RankMe() {
  const SimPlayer& me = GetPlayer();
  auto rank = [&](Vec2 goal) {
    const float mine = (me.position - goal).Length();
    return int(std::ranges::count_if(mWorld.players, [&](const SimPlayer& player) {
      const float distance = (player.position - goal).Length();
      return me.IsTeammate(player) && (distance < mine || (distance == mine && &player < &me));
    }));
  };
  mBotState.defensivePositionIndex = rank(GetMyGoal().position);
  mBotState.offensivePositionIndex = rank(GetOpponentGoal().position);
  mBotState.meClosestToMyGoalInMyTeam = mBotState.defensivePositionIndex == 0;
  mBotState.meClosestToOpponentGoalInMyTeam = mBotState.offensivePositionIndex == 0;
  // Compares teams instead of asking IsTeammate, so this bot itself is counted.
  mBotState.teamSize = int(
      std::ranges::count_if(mWorld.players, [&](const SimPlayer& player) { return player.team == me.team; }));
}
