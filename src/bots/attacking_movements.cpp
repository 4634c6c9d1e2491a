// The movements that take the ball forward. Kick rules are tried in their order: one whose chance doesn't
// come off leaves the decision to the next.
#include "bots/base_bot_movement_controller.h"
#include "common/vector_utils.h"

namespace {

class BotMovementController_MoveToBallDirectly : public BaseBotMovementController {
  using BaseBotMovementController::BaseBotMovementController;

  void OnSimulateTick(int) override {
    const bool isFar = mEyes.GetWorld().GetDistanceToBall(GetPlayer()) > 3;
    SetTargetPosition(GetBall().position + (isFar ? GetBall().velocity / 2.5f : Vec2{}), Approach::STRAIGHT);
    SprintIfPossible();
    if (mBotState.ballInsideMySide)
      KickInMySide();
    else
      KickInOpponentSide();
  }

  void KickInMySide() {
    const BotState& s = mBotState;
    if (!s.ballAtOpponentSide && s.ballCloseToMyPenaltyArea) return;
    if (s.anyOpponentAlmostInKickArea && s.ballInsideMyPenaltyArea && KickAt(90)) return;
    if (s.anyOpponentInBallKickTriangle && s.anyTeammateInBallKickTriangle && KickAt(60)) return;
    if (s.anyTeammateInBallKickTriangle && KickAt(80)) return;
    if (s.anyOpponentInKickArea && KickAt(70)) return;
    if (s.anyOpponentAlmostInKickArea && KickAt(50)) return;
    KickAt(25);
  }

  void KickInOpponentSide() {
    const BotState& s = mBotState;
    if (s.shootSafeToGoal && KickAt(90)) return;
    if (s.ballTowardsToOpponentGoal && s.ballInsideOpponentPenaltyArea && KickAt(80)) return;
    if (s.anyOpponentInBallKickTriangle && s.anyTeammateInBallKickTriangle && KickAt(60)) return;
    if (s.anyTeammateInBallKickTriangle && KickAt(80)) return;
    if (s.anyOpponentInKickArea && KickAt(70)) return;
    if (s.anyOpponentAlmostInKickArea && KickAt(50)) return;
    if (s.ballAtOpponentSide) KickAt(5);
  }
};

class BotMovementController_MoveBallToOpponentGoal : public BaseBotMovementController {
  using BaseBotMovementController::BaseBotMovementController;

  void OnSimulateTick(int) override {
    const Vec2 goal = GetOpponentGoalPosition();
    const bool isStuck = IsBallStuckedWithOpponent();
    Vec2 target;
    if (isStuck) {
      // Works its way past the opponent, around the ball.
      target = VectorUtils::RotatePointAroundPivot(GetBehindTheBallTowardsToPosition(goal, 1),
                                                   GetBall().position, 15 * GetPlayer().GetSide());
    } else {
      target = CorrectAim(GetBehindTheBallTowardsToPosition(goal, 0.8f), GetBallAngleTowardsToPosition(goal));
    }
    SetTargetPosition(target, Approach::ORBIT_AND_LEAD);
    if (mBotState.ballInsideMySide)
      KickInMySide(isStuck);
    else
      KickInOpponentSide();
    SprintIfPossible();
  }

  void KickInMySide(bool isStuck) {
    const BotState& s = mBotState;
    if (s.ballTowardsToMyGoal || (s.ballAtCompletelyMySide && s.ballCloseToMyPenaltyArea)) return;
    if (isStuck && KickAt(80)) return;
    if (s.anyOpponentAlmostInKickArea && s.ballInsideMyPenaltyArea && KickAt(90)) return;
    if (s.anyOpponentInBallKickTriangle && s.anyTeammateInBallKickTriangle && !s.ballAtCompletelyMySide &&
        KickAt(60)) {
      return;
    }
    if (s.anyTeammateInBallKickTriangle && KickAt(80)) return;
    if (s.anyOpponentInKickArea && KickAt(70)) return;
    if (s.anyOpponentAlmostInKickArea && KickAt(50)) return;
    if (s.ballGoingToMySide && KickAt(90)) return;
    KickAt(5);
  }

  void KickInOpponentSide() {
    const BotState& s = mBotState;
    if (s.shootSafeToGoal && !s.anyOpponentInBallKickTriangle && KickAt(90, KickState::POWER_KICK)) return;
    if (s.shootSafeToGoal && KickAt(50, KickState::POWER_KICK)) return;
    if (s.ballTowardsToOpponentGoal && s.ballInsideOpponentPenaltyArea && KickAt(80, KickState::POWER_KICK))
      return;
    if (s.ballGoingToMySide && !s.ballAtCompletelyMySide && KickAt(90)) return;
    if (s.ballAtOpponentSide && KickAt(5)) return;
    if (!s.ballCloseToOpponentPenaltyArea && s.ballAtCompletelyMySide) return;
    if (s.anyOpponentInBallKickTriangle && s.anyTeammateInBallKickTriangle && KickAt(60)) return;
    if (s.anyTeammateInBallKickTriangle && KickAt(80)) return;
    if (s.anyOpponentInKickArea && KickAt(70)) return;
    if (s.anyOpponentAlmostInKickArea) KickAt(50);
  }
};

// Lines up on a part of the goal that the ball can see, and stays with it while it does.
class BotMovementController_Shoot : public BaseBotMovementController {
  using BaseBotMovementController::BaseBotMovementController;

  enum class Aim { NONE, TOP, CENTER, BOTTOM };

  void OnReset() override {
    mIsGoToBallActive = false;
    mAim = Aim::NONE;
  }

  void OnSimulateTick(int) override {
    if (!IsSeen(mAim)) mAim = ChooseAim();
    const Vec2 aim = GetAimPosition();
    const float angle = GetBallAngleTowardsToPosition(aim);
    mIsGoToBallActive = mBotState.ballTowardsToOpponentGoal || (mIsGoToBallActive && std::abs(angle) <= 30);
    const Vec2 target = GetBehindTheBallTowardsToPosition(aim, mIsGoToBallActive ? 0.8f : 1);
    SetTargetPosition(CorrectAim(target, angle), Approach::ORBIT_AND_LEAD);
    SprintIfPossible();
    if (mBotState.shootSafeToGoal) KickAt(100, KickState::POWER_KICK);
  }

  bool IsSeen(Aim aim) const {
    return (aim == Aim::TOP && mBotState.ballSeesTopOfGoal) ||
           (aim == Aim::CENTER && mBotState.ballSeesCenterOfGoal) ||
           (aim == Aim::BOTTOM && mBotState.ballSeesBottomOfGoal);
  }

  // The near post, else the far one.
  Aim ChooseAim() const {
    const Aim near = mBotState.ballInTopArea ? Aim::TOP : Aim::BOTTOM;
    const Aim far = mBotState.ballInTopArea ? Aim::BOTTOM : Aim::TOP;
    return IsSeen(near) ? near : IsSeen(far) ? far : Aim::CENTER;
  }

  Vec2 GetAimPosition() const {
    const PitchGoal& goal = mEyes.GetOpponentGoal();
    if (mAim == Aim::TOP) return goal.GetTopPostOffsetPosition();
    return mAim == Aim::BOTTOM ? goal.GetBottomPostOffsetPosition() : goal.position;
  }

  bool mIsGoToBallActive = false;  // drives through the ball, else only lines up
  Aim mAim = Aim::NONE;
};

class BotMovementController_PassToTeammate : public BaseBotMovementController {
  using BaseBotMovementController::BaseBotMovementController;

  void OnSimulateTick(int) override {
    const BotState& s = mBotState;
    Vec2 target = GetBall().position;
    if (const SimPlayer* teammate = mEyes.GetClosestTeammateAvailableForPass()) {
      target = CorrectAim(GetBehindTheBallTowardsToPosition(teammate->position, 0.8f),
                          GetBallAngleTowardsToPosition(teammate->position));
    } else {
      FinishMovement();
    }
    SetTargetPosition(target, Approach::ORBIT_AND_LEAD);
    SprintIfPossible();
    if (s.ballCloseToMyPenaltyArea && s.ballTowardsToMyGoal) return FinishMovement();
    if (s.anyTeammateInBallKickTriangle && IsKickRandomOk(95) && IsWayOpen()) SetKickState(KickState::KICK);
  }

  // Near my goal only forwards.
  bool IsWayOpen() const {
    const BotState& s = mBotState;
    if (s.ballCloseToOpponentPenaltyArea) return true;
    if (!s.ballCloseToMyPenaltyArea) return s.ballAtOpponentSide;
    return s.ballAtCompletelyOpponentSide || (s.ballAtOpponentSide && IsKickRandomOk(75));
  }
};

}  // namespace

BotMovement CreateMoveToBallDirectly(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_MoveToBallDirectly>(bot, type);
}
BotMovement CreateMoveBallToOpponentGoal(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_MoveBallToOpponentGoal>(bot, type);
}
BotMovement CreateShoot(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_Shoot>(bot, type);
}
BotMovement CreatePassToTeammate(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_PassToTeammate>(bot, type);
}
