#include "bots/bot_decisions.h"

using Type = BotMovementType;

namespace {

constexpr float AT_WALL = 8;

}  // namespace

struct BotDecisions::SideWall {
  const Type *pass, *rocket, *pullBack;
  bool BotState::* isBallClose;
  bool BotState::* isBallBeyondMe;
  bool BotState::* isBallTowards;
  float BotState::* ballDistance;
};

const BotMovementType* BotDecisions::PrepareDefensiveMovementType() const {
  if (s.meOutsideBallArea && IsMovementRandomOk(70)) return Type::MOVE_TO_INSIDE_BALL_AREA;
  if (!s.meClosestToBallInMyTeam) return Type::WAIT_FOR_BALL;
  if (s.ballCloseToMyPenaltyArea) return PlayNearMyPenaltyArea();

  if (!s.meClosestToBallInEveryone && !s.ballInKickArea) return Type::SAVE_MY_GOAL;
  if (s.ballAtMySide && IsMovementRandomOk(80)) return Type::SAVE_MY_GOAL;
  if (const SideWall* wall = FindSideWall()) return PlayAtSideWall(*wall, Type::MOVE_BALL_TO_OPPONENT_GOAL);
  if (s.closestTeammateAvailableForPass && IsMovementRandomOk(70)) return Type::PASS_TO_TEAMMATE;
  if (!s.ballAtOpponentSide || IsMovementRandomOk(70)) return Type::MOVE_BALL_TO_OPPONENT_GOAL;
  return Type::MOVE_TO_BALL_DIRECTLY;
}

const BotMovementType* BotDecisions::PlayNearMyPenaltyArea() const {
  const bool isTooLate = !s.meClosestToBallInEveryone && !s.ballInKickArea;
  if (isTooLate || s.ballInsideMyPenaltyArea || s.defensivePositionIndex == 0) return Type::SAVE_MY_GOAL;
  if (mHasWalls && s.ballCloseToMyGoalWall && s.ballTowardsToMySideWall && IsMovementRandomOk(90)) {
    return PlayAtEndWall(s.ballCloseToLeftWall);
  }
  if (const SideWall* wall = FindSideWall()) return PlayAtSideWallNearMyGoal(*wall);
  if (s.anyTeammateInBallKickTriangle && IsMovementRandomOk(80)) return Type::PASS_TO_TEAMMATE;
  if (s.closestTeammateAvailableForPass && IsMovementRandomOk(50)) return Type::PASS_TO_TEAMMATE;
  return Type::MOVE_BALL_TO_OPPONENT_GOAL;
}

const BotMovementType* BotDecisions::PrepareOffensiveMovementType() const {
  const bool isForemost = s.offensivePositionIndex == 0;
  if (s.meOutsideBallArea && !mIsSetPiece && IsMovementRandomOk(30)) return Type::MOVE_TO_INSIDE_BALL_AREA;
  if (!s.meClosestToBallInMyTeam) return Type::WAIT_FOR_BALL;
  if (!s.meClosestToBallInEveryone && !s.ballInKickArea) {
    return IsMovementRandomOk(50) ? Type::SAVE_MY_GOAL : Type::MOVE_TO_BALL_DIRECTLY;
  }
  if (s.ballInsideOpponentPenaltyArea) return PlayInOpponentPenaltyArea();
  if (mIsSetPiece) return s.teamSize >= 2 ? Type::PASS_TO_TEAMMATE : Type::MOVE_BALL_TO_OPPONENT_GOAL;
  if (mHasWalls && s.ballCloseToOpponentGoalWall && s.ballTowardsToOpponentSideWall &&
      IsMovementRandomOk(50)) {
    return PlayAtEndWall(s.ballCloseToLeftWall);
  }
  if (const SideWall* wall = FindSideWall()) {
    return PlayAtSideWall(*wall, isForemost ? Type::SHOOT : Type::MOVE_BALL_TO_OPPONENT_GOAL);
  }
  if (s.anyTeammateInBallKickTriangle && !isForemost && IsMovementRandomOk(90)) return Type::PASS_TO_TEAMMATE;
  if (s.closestTeammateAvailableForPass && !isForemost && IsMovementRandomOk(70))
    return Type::PASS_TO_TEAMMATE;
  if (s.ballCloseToOpponentPenaltyArea && (s.ballSeesGoal || (isForemost && IsMovementRandomOk(50)))) {
    return Type::SHOOT;
  }
  return Type::MOVE_BALL_TO_OPPONENT_GOAL;
}

const BotMovementType* BotDecisions::PlayInOpponentPenaltyArea() const {
  if (s.ballSeesGoal && IsMovementRandomOk(90)) return Type::SHOOT;
  if (s.anyTeammateInBallKickTriangle && IsMovementRandomOk(90)) return Type::PASS_TO_TEAMMATE;
  if (s.closestTeammateAvailableForPass && IsMovementRandomOk(60)) return Type::PASS_TO_TEAMMATE;
  return Type::MOVE_BALL_TO_OPPONENT_GOAL;
}

const BotMovementType* BotDecisions::PlayAtEndWall(bool isLeft) const {
  const bool isBeyondMe = (s.ballInTopArea && s.ballAtTop) || (s.ballInBottomArea && s.ballAtBottom);
  const float distance = isLeft ? s.ballDistanceToLeftWall : s.ballDistanceToRightWall;
  if (isBeyondMe && distance < AT_WALL && IsMovementRandomOk(50)) {
    return isLeft ? Type::WALL_ROCKET_LEFT : Type::WALL_ROCKET_RIGHT;
  }
  return isLeft ? Type::PULL_BACK_FROM_LEFT_WALL : Type::PULL_BACK_FROM_RIGHT_WALL;
}

const BotDecisions::SideWall* BotDecisions::FindSideWall() const {
  static constexpr SideWall WALLS[] = {
      {Type::WALL_PASS_TOP, Type::WALL_ROCKET_TOP, Type::PULL_BACK_FROM_TOP_WALL,
       &BotState::ballCloseToTopWall, &BotState::ballAtCompletelyTop, &BotState::ballTowardsToTopWall,
       &BotState::ballDistanceToTopWall},
      {Type::WALL_PASS_BOTTOM, Type::WALL_ROCKET_BOTTOM, Type::PULL_BACK_FROM_BOTTOM_WALL,
       &BotState::ballCloseToBottomWall, &BotState::ballAtCompletelyBottom,
       &BotState::ballTowardsToBottomWall, &BotState::ballDistanceToBottomWall}};
  for (const SideWall& wall : WALLS) {
    if (mHasWalls && s.*wall.isBallClose && s.*wall.isBallBeyondMe && IsMovementRandomOk(50)) return &wall;
  }
  return nullptr;
}

const BotMovementType* BotDecisions::PlayAtSideWallNearMyGoal(const SideWall& wall) const {
  const bool isAtWall = s.ballAtOpponentSide && s.*wall.ballDistance < AT_WALL && IsMovementRandomOk(50);
  if (s.anyOpponentCloseToMeAtFront) return isAtWall ? wall.pass : wall.pullBack;
  if (!s.anyTeammateCloseToMeAtFront) {
    return s.*wall.isBallTowards && IsMovementRandomOk(90) ? wall.pullBack : Type::MOVE_BALL_TO_OPPONENT_GOAL;
  }
  if (isAtWall) return wall.rocket;
  return IsMovementRandomOk(50) ? wall.pullBack : Type::PASS_TO_TEAMMATE;
}

const BotMovementType* BotDecisions::PlayAtSideWall(const SideWall& wall,
                                                    const BotMovementType* otherwise) const {
  const bool isAtWall = s.ballAtOpponentSide && s.*wall.ballDistance < AT_WALL && IsMovementRandomOk(50);
  const BotMovementType* offWall = s.ballAtCompletelyOpponentSide ? wall.pass : wall.rocket;
  if (s.anyOpponentCloseToMeAtFront) return isAtWall ? offWall : wall.pullBack;
  if (s.anyTeammateCloseToMeAtFront) {
    if (isAtWall) return offWall;
    return IsMovementRandomOk(50) ? wall.pullBack : Type::PASS_TO_TEAMMATE;
  }
  return s.*wall.isBallTowards && IsMovementRandomOk(90) ? wall.pullBack : otherwise;
}
