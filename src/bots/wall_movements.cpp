// The movements that play the ball off a wall.
#include <algorithm>

#include "bots/base_bot_movement_controller.h"
#include "common/vector_utils.h"

namespace {

bool IsEndWall(BotWall wall) { return wall == BotWall::LEFT || wall == BotWall::RIGHT; }

// Pushes the ball into the wall with a plain kick, backs off to receive the rebound, and carries it on.
class BotMovementController_PullBackFromWall : public BaseBotMovementController {
  using BaseBotMovementController::BaseBotMovementController;

  enum State {
    STATE_MOVE_BALL_TO_WALL = 1,
    STATE_KICKED_MOVE_BACK,
    STATE_MOVE_TO_SIDE_OF_BALL_TOWARDS_TO_OPPONENT_GOAL,
    STATE_MOVE_TO_SIDE_OF_BALL  // towards the opponents' side, or up or down at their end wall
  };

  void OnReset() override { ChangeState(STATE_MOVE_BALL_TO_WALL); }
  void ChangeState(State state) {
    mState = state;
    mStateFrame = 0;
  }

  // The kick and the first step back share a tick.
  void OnSimulateTick(int) override {
    if (mState == STATE_MOVE_BALL_TO_WALL) MoveBallToWall();
    if (mState == STATE_KICKED_MOVE_BACK) MoveBack();
    if (mState == STATE_MOVE_TO_SIDE_OF_BALL_TOWARDS_TO_OPPONENT_GOAL) {
      SetTargetPosition(GetBehindTheBallTowardsToPosition(GetOpponentGoalPosition(), 0.8f),
                        Approach::ORBIT_AND_LEAD);
    }
    if (mState == STATE_MOVE_TO_SIDE_OF_BALL) {
      const Vec2 inwards{0, mBotState.ballInTopArea ? -1.f : 1.f};
      SetTargetPosition(
          GetBehindTheBallTowardsToDirection(IsOpponentEnd() ? inwards : GetOpponentSide(), 0.8f),
          Approach::ORBIT_AND_LEAD);
    }
    mStateFrame++;
  }

  void MoveBallToWall() {
    const Vec2 wall = GetDirection(mType.wall);
    const float angle = GetBallAngleTowardsToDirection(wall);
    const Vec2 target = GetBehindTheBallTowardsToDirection(wall, std::abs(angle) < 45 ? 0.8f : 1);
    SetTargetPosition(CorrectAim(target, angle), Approach::ORBIT_AND_LEAD);
    if (!mBotState.ballInKickArea || std::abs(angle) >= 30 || !IsCloseEnough()) return;
    SetKickState(KickState::KICK, false);
    ChangeState(STATE_KICKED_MOVE_BACK);
  }

  bool IsCloseEnough() const {
    const float gap = GetBallDistanceToWall(mType.wall);
    return gap <= 3 || (gap <= 6 && IsMovementRandomOk(90)) || (gap <= 9 && IsMovementRandomOk(75)) ||
           (gap <= 12 && IsMovementRandomOk(50)) || mBotState.anyOpponentAlmostInKickArea;
  }

  // Clear of the ball: at a side wall a little behind it, at an end wall towards the middle in front of my
  // goal and away from it in front of theirs.
  void MoveBack() {
    const float outwards = mBotState.ballInTopArea ? 1.f : -1.f;
    const Vec2 aside =
        IsEndWall(mType.wall) ? Vec2{0, IsOpponentEnd() ? outwards : -outwards} : -GetOpponentSide();
    const Vec2 back = GetDirection(mType.wall) * (GetSumOfRadiuses() + 2);
    SetTargetPosition(GetBall().position - back + aside, Approach::ORBIT_AND_LEAD);
    if (mStateFrame <= 30) return;
    ChangeState(IsMovementRandomOk(50) ? STATE_MOVE_TO_SIDE_OF_BALL_TOWARDS_TO_OPPONENT_GOAL
                                       : STATE_MOVE_TO_SIDE_OF_BALL);
  }

  bool IsOpponentEnd() const { return GetDirection(mType.wall) == GetOpponentSide(); }

  State mState = STATE_MOVE_BALL_TO_WALL;
  int mStateFrame = 0;
};

// Plays the ball past an opponent: strikes it obliquely into a side wall, runs to where it will come back and
// takes it on.
class BotMovementController_WallPass : public BaseBotMovementController {
  using BaseBotMovementController::BaseBotMovementController;

  static constexpr float MAX_DISTANCE = 25;  // at which the wall is looked for

  void OnReset() override { mIsKickedToBall = mIsReachedToCenter = false; }

  void OnSimulateTick(int movementFrame) override {
    if (mIsKickedToBall)
      FollowBall(movementFrame);
    else
      LineUp(movementFrame);
  }

  // The closer the ball is to the wall, the more obliquely it has to be struck.
  void LineUp(int movementFrame) {
    const Vec2 wall = GetDirection(mType.wall), ball = GetBall().position;
    const float gap = std::max(GetBallDistanceToWall(mType.wall), 0.f);
    const float turn = std::clamp(360 / gap, 10.f, 60.f) * -wall.y * GetPlayer().GetSide();
    SetTargetPosition(
        VectorUtils::RotatePointAroundPivot(GetBehindTheBallTowardsToDirection(wall, 0.8f), ball, turn),
        Approach::ORBIT_AND_LEAD);
    if (!mBotState.ballInKickArea || !mBotState.ballAtOpponentSide || !IsCloseEnough(gap)) return;
    const bool isOblique = std::abs(GetBallAngleTowardsToDirection(wall)) > std::clamp(180 / gap, 10.f, 60.f);
    if (!isOblique) {
      if (gap == 0) FinishMovement();
      return;
    }
    if (!FindRebound()) return;
    SetKickState(KickState::POWER_KICK);
    mKickedFrame = movementFrame;
    mIsKickedToBall = true;
    SetTargetPosition(mReboundPoint, Approach::LEAD);
  }

  bool IsCloseEnough(float gap) const {
    return gap < 3 || (gap < 5 && IsKickRandomOk(90)) || (gap < 7 && IsKickRandomOk(70)) ||
           (gap < 10 && IsKickRandomOk(60)) || (gap < 15 && IsKickRandomOk(50));
  }

  bool FindRebound() {
    const Vec2 ball = GetBall().position;
    const Vec2 way = VectorUtils::GetDirectionBetweenTwoPoints(GetPlayer().position, ball);
    const std::optional<RayHit> hit =
        mEyes.GetWorld().CastRay(ball, ball + way * MAX_DISTANCE, 1u << int(GameObjectLayer::BALL_AREA));
    if (!hit) return false;
    const Vec2 reflected = way - hit->normal * (2 * Dot(way, hit->normal));
    mWallPoint = hit->point;
    mReboundPoint = hit->point + reflected * (hit->point - ball).Length();
    mBot.SetWallPass({ball, mWallPoint, mReboundPoint});
    return true;
  }

  void FollowBall(int movementFrame) {
    const bool isPast = GetPlayer().GetSide() * (GetPlayer().position.x - mWallPoint.x) >= 0;
    Vec2 target = mReboundPoint;
    if (mBotState.ballInKickArea || mIsReachedToCenter || isPast) {
      const bool isToGoal = !mBotState.ballInKickArea && !mIsReachedToCenter &&
                            mBotState.ballCloseToOpponentPenaltyArea && !IsMovementRandomOk(50);
      target = isToGoal ? GetBehindTheBallTowardsToPosition(GetOpponentGoalPosition(), 0.8f)
                        : GetBehindTheBallTowardsToDirection(GetOpponentSide(), 0.8f);
      mIsReachedToCenter = true;
    }
    SetTargetPosition(target, Approach::LEAD);
    if (movementFrame - mKickedFrame > 60) FinishMovement();
  }

  bool mIsKickedToBall = false;
  bool mIsReachedToCenter = false;  // at the ball, or past the point where it met the wall
  int mKickedFrame = 0;
  Vec2 mWallPoint, mReboundPoint;
};

// Two touches: strikes the ball into the wall and the rebound on. At a side wall that is towards the
// opponents, at an end wall towards the middle in front of their goal and away from it in front of mine.
class BotMovementController_WallRocket : public BaseBotMovementController {
  using BaseBotMovementController::BaseBotMovementController;

  static constexpr float ANGLE = 20;  // of the first strike, off the straight way to the wall

  void OnReset() override {
    mIsFirstKickOk = false;
    mKickedToBallFrame = 0;
  }

  void OnSimulateTick(int movementFrame) override {
    const Vec2 wall = GetDirection(mType.wall), onwards = GetWayOnwards();
    if (mIsFirstKickOk)
      StrikeRebound(movementFrame, wall, onwards);
    else
      StrikeIntoWall(movementFrame, wall, onwards);
    const Vec2 away = GetBall().position - GetPlayer().position;
    if (Dot(away, onwards) < 0 || Dot(away, wall) <= -GetPlayer().GetRadius()) FinishMovement();
  }

  Vec2 GetWayOnwards() const {
    if (!IsEndWall(mType.wall)) return GetOpponentSide();
    const bool isUp = (mBotState.ballInTopArea == IsRed()) == (mType.wall == BotWall::LEFT);
    return {0, isUp ? 1.f : -1.f};
  }

  // A ball that already runs onwards is struck more straightly.
  void StrikeIntoWall(int movementFrame, Vec2 wall, Vec2 onwards) {
    const float angle = ANGLE - std::max(Dot(GetBall().velocity, onwards), 0.f);
    const float turn = Cross(wall, onwards) * angle;
    SetTargetPosition(VectorUtils::RotatePointAroundPivot(GetBehindTheBallTowardsToDirection(wall, 0.8f),
                                                          GetBall().position, turn),
                      Approach::ORBIT_AND_LEAD);
    const float gap = std::max(GetBallDistanceToWall(mType.wall), 0.f);
    if (!mBotState.ballInKickArea || !IsCloseEnough(gap)) return;
    const float error = std::abs(GetBallAngleTowardsToDirection(wall)) - std::abs(angle);
    if (std::abs(error) < 10) {
      SetKickState(KickState::KICK);
      mIsFirstKickOk = true;
      mKickedToBallFrame = movementFrame;
    } else if (gap == 0) {
      FinishMovement();
    }
  }

  bool IsCloseEnough(float gap) const {
    return gap < 3 || (gap < 4 && IsKickRandomOk(90)) || (gap < 5 && IsKickRandomOk(80)) ||
           (gap < 6 && IsKickRandomOk(60)) || (gap < 7 && IsKickRandomOk(50));
  }

  void StrikeRebound(int movementFrame, Vec2 wall, Vec2 onwards) {
    const float angle = GetBallAngleTowardsToDirection(onwards);
    Vec2 target;
    bool isLinedUp;
    if (IsEndWall(mType.wall)) {
      target = GetBehindTheBallTowardsToDirection(onwards, 1);
      isLinedUp = std::abs(angle) < 20;
    } else {
      // More off the wall than into it.
      const float offWall = angle * Cross(wall, onwards);
      target = GetBehindTheBallTowardsToPosition(GetOpponentGoalPosition(), 0.8f);
      isLinedUp = offWall > -40 && offWall < 20;
    }
    SetTargetPosition(target + onwards * 2, Approach::LEAD);
    if (mBotState.ballInKickArea && isLinedUp && KickAt(95)) FinishMovement();
    if (movementFrame - mKickedToBallFrame > 120) FinishMovement();
  }

  bool mIsFirstKickOk = false;
  int mKickedToBallFrame = 0;
};

}  // namespace

BotMovement CreatePullBackFromWall(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_PullBackFromWall>(bot, type);
}
BotMovement CreateWallPass(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_WallPass>(bot, type);
}
BotMovement CreateWallRocket(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_WallRocket>(bot, type);
}
