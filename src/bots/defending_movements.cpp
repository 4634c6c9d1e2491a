// The movements of a bot that isn't carrying the ball forward.
#include <algorithm>

#include "bots/formation_movement.h"
#include "common/vector_utils.h"

namespace {

// The target is set to the player's own place again in every tick, so the way to it is zero and
// the stick is released instead of pushed.
class BotMovementController_Stop : public BaseBotMovementController {
  using BaseBotMovementController::BaseBotMovementController;

  void OnSimulateTick(int) override { SetTargetPosition(GetPlayer().position, Approach::STRAIGHT); }
};

// Gets between the ball and its goal, and clears the ball.
class BotMovementController_SaveMyGoal : public BaseBotMovementController {
  using BaseBotMovementController::BaseBotMovementController;

  // Places the player first and decides on a kick afterwards. There are three ways to stand: close
  // to the ball when clearing, loosely in its path when already roughly between it and the goal,
  // and otherwise round the ball to that path.
  void OnSimulateTick(int) override {
    const float angle = std::abs(GetSavingAngle());
    if (IsClearing()) {
      // Lined up, the target is 0.8 of the summed radii from the ball's centre, nearer than
      // touching, so the player presses into the ball. Otherwise it is the full sum, which brings
      // the player alongside without a push in a bad direction.
      const bool isLinedUp = mBotState.ballTowardsToOpponentGoal || angle <= 20;
      SetTargetPosition(GetSaveMyGoalPosition(isLinedUp ? 0.8f : 1), Approach::ORBIT_AND_LEAD);
    } else if (mBotState.ballTowardsToOpponentGoal || angle <= 30) {
      // The box is narrow along x and wider along y, so the bot shifts sideways across the ball's
      // path but hardly gives up its distance of four summed radii.
      SetRegionalPosition(GetSaveMyGoalPosition(4), 1, 3);
    } else {
      SetTargetPosition(GetSaveMyGoalPosition(4), Approach::ORBIT_AND_LEAD);
    }
    SprintIfPossible();
    // A ball that points at my goal isn't kicked, because the kick would send it there. When the
    // ball is out of reach, the draw lets the kick rules run in some ticks and not in others.
    if (mBotState.ballTowardsToMyGoal || (!mBotState.ballInKickArea && !IsKickRandomOk(50))) return;
    if (mBotState.ballInsideMyPenaltyArea)
      KickInPenaltyArea();
    else
      KickOutside();
  }

  // Staying back needs all of these at once: someone else is nearer to the ball, it is out of my
  // reach, an opponent has it in reach, and it isn't moving to their side. Even then a draw can
  // still send the bot to the ball, with 80 inside a penalty area and 25 elsewhere.
  bool IsClearing() const {
    const BotState& s = mBotState;
    if (s.meClosestToBallInEveryone || s.ballInKickArea || !s.anyOpponentInKickArea ||
        s.ballGoingToOpponentSide) {
      return true;
    }
    const bool isInArea = s.ballInsideMyPenaltyArea || s.ballInsideOpponentPenaltyArea;
    return IsMovementRandomOk(isInArea ? 80 : 25);
  }

  // A point on the line from the ball to my goal. With radii that sum to 2, a multiplier of 4
  // gives a place 8 units from the ball on the goal side, and 0.8 one at 1.6 units.
  Vec2 GetSaveMyGoalPosition(float extraDistanceMultiplier) const {
    const Vec2 ball = GetBall().position;
    return ball + VectorUtils::GetDirectionBetweenTwoPoints(ball, GetMyGoalPosition()) *
                      (GetSumOfRadiuses() * extraDistanceMultiplier);
  }
  // 0 when the player stands between the ball and its goal.
  float GetSavingAngle() const {
    return GetBallAngleTowardsToDirection(GetBall().position - GetMyGoalPosition());
  }

  // The rules run from the most to the least urgent. KickAt can decline, and then the next rule
  // that applies gets its own try, so the order matters and several matching rules make a kick
  // likelier. When no rule applies, the ball isn't kicked.
  void KickInPenaltyArea() {
    const BotState& s = mBotState;
    if (s.anyOpponentCanGoal && KickAt(95)) return;
    if (s.anyOpponentInKickArea && KickAt(90)) return;
    if (s.anyOpponentAlmostInKickArea && KickAt(80)) return;
    if (s.ballAtCompletelyOpponentSide && KickAt(90)) return;
    if (s.ballAtOpponentSide && KickAt(80)) return;
    if (s.ballIsAlmostInGoal && s.ballGoingToMySide && KickAt(90)) return;
    if (s.ballGoingToMySide) KickAt(70);
  }

  void KickOutside() {
    const BotState& s = mBotState;
    if (s.ballCloseToMyPenaltyArea && s.anyOpponentCanGoal && KickAt(90)) return;
    if (s.anyOpponentCanGoal && KickAt(80)) return;
    // Deep in my own side, with no opponent able to score, the bot keeps the ball: the return
    // skips the rules below, the last of which applies in any situation.
    if (s.ballAtCompletelyMySide) return;
    if (s.anyOpponentInKickArea && KickAt(70)) return;
    if (s.anyOpponentAlmostInKickArea && KickAt(60)) return;
    if (s.anyTeammateInBallKickTriangle && KickAt(70)) return;
    if (s.ballGoingToMySide && KickAt(90)) return;
    KickAt(10);
  }
};

// Leaves the ball to a team-mate and takes up a place in the formation. A share of my goal's x is a place
// behind the ball, of the opponents' one ahead of it.
class BotMovementController_WaitForBall : public FormationMovement {
  using FormationMovement::FormationMovement;

  void OnSimulateTick(int movementFrame) override {
    RefreshPositionIndices(movementFrame);
    const BotState& s = mBotState;
    if (s.ballInsideMySide)
      WanderAt(s.ballCloseToMyPenaltyArea ? GetPlaceAtMyPenaltyArea() : GetPlaceInMySide());
    else
      WanderAt(s.ballCloseToOpponentPenaltyArea ? GetPlaceAtOpponentPenaltyArea() : GetPlaceInOpponentSide());
    SprintIfPossible();
  }

  // Used while the ball is close to my penalty area. Ranks 0 and 1 cover the goal, 2 and 3 wait
  // ahead of the ball for a clearance, and later ranks line up at my goal's x in the lane of their
  // rank.
  Place GetPlaceAtMyPenaltyArea() const {
    const Vec2 ball = GetBall().position;
    const float my = GetMyGoalPosition().x, opponent = GetOpponentGoalPosition().x;
    switch (const int index = mDefensivePositionIndex) {
      case 0:
        // Red's goal is at negative x, hence min for red and max for the others. With my goal at
        // -50 and the ball at -30 the place is -44, six units in front of the goal; with the ball
        // at -47 it is -47, so the last player doesn't stand further out than the ball. A third of
        // the ball's y keeps it near the middle of the goal.
        return {{IsRed() ? std::min(my + 6, ball.x) : std::max(my - 6, ball.x), ball.y / 3}, 4};
      case 1:
        // With my goal at -60 and the ball at -40, the sum of -55 is held at -45, so this player
        // doesn't crowd the one at the goal.
        return {{KeepInHalf(ball.x + 0.25f * my, 0.75f * my), GetLane(1)}, 8};
      case 2:
        return {{ball.x + 0.2f * opponent, GetLane(2)}, 8};
      case 3:
        return {{ball.x + 0.4f * opponent, GetLane(3)}, 8};
      default:
        return {{my, GetLane(index)}, 8};
    }
  }

  // With the goals at -60 and 60 and the ball at -10, ranks 0 to 3 go to x of -49, -25, -4 and 8:
  // two behind the ball and two ahead of it.
  Place GetPlaceInMySide() const {
    const Vec2 ball = GetBall().position;
    const float my = GetMyGoalPosition().x, opponent = GetOpponentGoalPosition().x;
    switch (const int index = mDefensivePositionIndex) {
      case 0:
        return {{ball.x + 0.65f * my, ball.y / 3}, 6};
      case 1:
        return {{ball.x + 0.25f * my, GetLane(1)}, 8};
      case 2:
        return {{ball.x + 0.1f * opponent, GetLane(2)}, 8};
      case 3:
        return {{ball.x + 0.3f * opponent, GetLane(3)}, 8};
      default:
        return {{my, GetLane(index)}, 8};
    }
  }

  // Here the offensive rank chooses first, and the defensive one places those who are left. In a
  // small team one bot can be first in both, so isLast is also asked in the attacking places,
  // where it draws the bot towards the middle.
  Place GetPlaceAtOpponentPenaltyArea() const {
    const Vec2 ball = GetBall().position, opponent = GetOpponentGoalPosition();
    const float my = GetMyGoalPosition().x;
    const bool isLast = mDefensivePositionIndex == 0;
    if (mOffensivePositionIndex == 0) {
      // With the opponents' goal at 60 and the ball at 45, the sum of 63 is held at 48, which
      // keeps the striker in front of the goal and not behind its line.
      const float x = KeepInHalf(ball.x + 0.3f * opponent.x, 0.8f * opponent.x);
      return {{x, isLast ? ball.y * 0.5f : opponent.y}, 6};
    }
    if (mOffensivePositionIndex == 1) {
      const float share = mBotState.myTeamClosestToBall ? 0.1f : 0.5f;
      const float x = KeepInHalf(ball.x + share * opponent.x, 0.7f * opponent.x);
      return {{x, isLast ? ball.y * 0.5f : GetLane(1)}, 8};
    }
    if (isLast) return {{ball.x + 0.7f * my, ball.y * 0.5f}, 8};
    // The second to last player supports from behind the ball, but between the halfway line and
    // half the way to the opponents' goal. The rest go up to the goal's x.
    const float x =
        mDefensivePositionIndex == 1 ? KeepInHalf(ball.x + 0.3f * my, 0.5f * opponent.x) : opponent.x;
    return {{x, GetLane(mOffensivePositionIndex)}, 8};
  }

  Place GetPlaceInOpponentSide() const {
    const Vec2 ball = GetBall().position;
    const bool isLast = mDefensivePositionIndex == 0;
    return {{GetXInOpponentSide(), isLast ? ball.y * 0.5f : GetLane(mOffensivePositionIndex)}, 8};
  }

  // With the goals at -60 and 60 and the ball at 20, the foremost bot goes to 38 and the second to
  // 26. Of the others, the last one goes to -16, the second to last to 8 and the rest to 60.
  float GetXInOpponentSide() const {
    const float ball = GetBall().position.x;
    const float my = GetMyGoalPosition().x, opponent = GetOpponentGoalPosition().x;
    if (mOffensivePositionIndex == 0) return ball + 0.3f * opponent;
    if (mOffensivePositionIndex == 1) {
      // This flag comes straight from the state, while the indices are held copies, so the two can
      // differ for a while. A second attacker who is also the last defender drops behind the ball:
      // to 14 in the example when my team is nearest to the ball, to -10 when it isn't.
      if (!mBotState.meClosestToMyGoalInMyTeam) return ball + 0.1f * opponent;
      return ball + (mBotState.myTeamClosestToBall ? 0.1f : 0.5f) * my;
    }
    if (mDefensivePositionIndex == 0) return ball + 0.6f * my;
    return mDefensivePositionIndex == 1 ? ball + 0.2f * my : opponent;
  }
};

class BotMovementController_MoveToInsideBallArea : public BaseBotMovementController {
  using BaseBotMovementController::BaseBotMovementController;

  // Drawn once for each start, so that the bot walks a steady line. At most 2 units aside over 5
  // ahead is a slant of about 22 degrees.
  void OnReset() override { mRandomYPositionOffset = GetDice().Float(-2, 2); }
  void OnSimulateTick(int) override {
    const Vec2 me = GetPlayer().position;
    // The target is measured from where the player is now, so it moves along ahead of it and isn't
    // reached. What ends the walk is the check below.
    SetTargetPosition(me + Vec2{me.x > 0 ? -5.f : 5.f, mRandomYPositionOffset}, Approach::STRAIGHT);
    if (!mBotState.meOutsideBallArea) FinishMovement();
  }

  float mRandomYPositionOffset = 0;
};

}  // namespace

// The classes above are local to this file, so other code gets these movements through the
// functions below, as pointers to the base type.
BotMovement CreateStop(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_Stop>(bot, type);
}
BotMovement CreateSaveMyGoal(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_SaveMyGoal>(bot, type);
}
BotMovement CreateWaitForBall(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_WaitForBall>(bot, type);
}
BotMovement CreateMoveToInsideBallArea(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_MoveToInsideBallArea>(bot, type);
}
