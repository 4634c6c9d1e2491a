// The movements while play is stopped: kick-offs, goals and the end of the match.
#include "bots/formation_movement.h"

namespace {

// My team kicks off: the bot nearest to the ball passes, the others take their places.
class BotMovementController_MySantra : public FormationMovement {
  using FormationMovement::FormationMovement;

  void OnSimulateTick(int movementFrame) override {
    RefreshPositionIndices(movementFrame);
    // Who takes the kick is read from the current state and not from the held ranks, so the role
    // passes on as soon as another bot is nearer to the ball.
    if (mBotState.meClosestToBallInMyTeam)
      SetTargetPosition(GetKickingPlace(), Approach::ORBIT);
    else
      WanderAt(GetPlace());
    // This applies to whoever has the ball in reach, since the kick triangle exists only then. The
    // pass goes off when a team-mate is inside it.
    if (mBotState.anyTeammateInBallKickTriangle) KickAt(95);
  }

  // Prefers a place behind the ball in line with a team-mate who can take the pass. If there are
  // team-mates but none is free, the bot stands above or below the ball at touching distance.
  Vec2 GetKickingPlace() const {
    const Vec2 ball = GetBall().position;
    const float reach = GetSumOfRadiuses();
    if (const SimPlayer* teammate = mEyes.GetClosestTeammateAvailableForPass()) {
      return CorrectAim(GetBehindTheBallTowardsToPosition(teammate->position, 0.8f),
                        GetBallAngleTowardsToPosition(teammate->position));
    }
    if (mEyes.GetClosestTeammateToMe()) return ball + Vec2{0, IsMovementRandomOk(50) ? reach : -reach};
    // Alone, there is nobody to pass to, so the bot starts play by running into the ball. One unit
    // less than touching distance makes it push the ball down or up, and the ball's own place
    // makes it run straight through.
    if (IsMovementRandomOk(33)) return ball + Vec2{0, reach - 1};
    return IsMovementRandomOk(66) ? ball - Vec2{0, reach - 1} : ball;
  }

  // With the goals at -60 and 60 and the ball in the middle, ranks 0 to 3 go to x of -24, -12, 6
  // and 18.
  Place GetPlace() const {
    const Vec2 ball = GetBall().position;
    const float my = GetMyGoalPosition().x, opponent = GetOpponentGoalPosition().x;
    switch (const int index = mDefensivePositionIndex) {
      case 0:
        return {{ball.x + 0.4f * my, ball.y * 0.5f}, 6};
      case 1:
        return {{ball.x + 0.2f * my, GetLane(1)}, 8};
      case 2:
        return {{ball.x + 0.1f * opponent, GetLane(2)}, 8};
      case 3:
        return {{ball.x + 0.3f * opponent, GetLane(3)}, 8};
      default:
        return {{my, GetLane(index)}, 8};
    }
  }
};

class BotMovementController_OpponentSantra : public FormationMovement {
  using FormationMovement::FormationMovement;

  void OnSimulateTick(int movementFrame) override {
    RefreshPositionIndices(movementFrame);
    WanderAt(GetPlace());
  }

  // The smaller the team, the closer its last player stays to the ball.
  Place GetPlace() const {
    // All shares are of my goal's x, so nobody is sent past the ball. With that goal at -60 and
    // the ball in the middle, rank 0 stands at -30 when alone and at -42 otherwise, rank 1 at -24
    // in a team of two and at -30 in a larger one, rank 2 at -18 in a team of three and at -12 in
    // a larger one.
    const Vec2 ball = GetBall().position;
    const float my = GetMyGoalPosition().x;
    const int size = mBotState.teamSize;
    switch (const int index = mDefensivePositionIndex) {
      case 0:
        return {{ball.x + (size == 1 ? 0.5f : 0.7f) * my, ball.y * 0.5f}, 2};
      case 1:
        return {{ball.x + (size == 2 ? 0.4f : 0.5f) * my, GetLane(1)}, 3};
      case 2:
        return {{ball.x + (size == 3 ? 0.3f : 0.2f) * my, GetLane(2)}, 5};
      case 3:
        return {{ball.x + 0.1f * my, GetLane(3)}, 8};
      default:
        return {{my, GetLane(index)}, 8};
    }
  }
};

// One way to celebrate is drawn at the start and kept until the next reset. Apart from the bot
// that stands still, they all drum on the kick button while they move.
class BotMovementController_GoalCelebration : public BaseBotMovementController {
  using BaseBotMovementController::BaseBotMovementController;

  enum Type {
    TYPE_GO_TO_CLOSEST_TEAMMATE = 1,
    TYPE_DONT_MOVE,
    TYPE_GO_TO_OPPONENT_GOAL,
    TYPE_GO_TO_OPPONENT_PENALTY_AREA,
    TYPE_GO_TO_CLOSEST_OPPONENT,
    TYPE_GO_TO_BACK
  };

  void OnReset() override {
    // With the mark at 0 and the state UP, the first tick turns the button to KICK at once.
    mNextKickStateChangeFrame = 0;
    mDrummedState = KickState::UP;
    // Draws again when the choice needs a player who isn't there. The loop comes to an end because
    // the other choices need nobody.
    do {
      mType = Type(GetDice().Int(1, 7));
    } while ((mType == TYPE_GO_TO_CLOSEST_TEAMMATE && !mEyes.GetClosestTeammateToMe()) ||
             (mType == TYPE_GO_TO_CLOSEST_OPPONENT && !mEyes.GetClosestOpponentPlayerToMe()));
  }

  void OnSimulateTick(int movementFrame) override {
    const Vec2 me = GetPlayer().position, goal = GetOpponentGoalPosition();
    // Returns before the drumming, so a bot that stands still leaves the button alone.
    if (mType == TYPE_DONT_MOVE) return SetTargetPosition(me, Approach::STRAIGHT);
    DrumKickButton(movementFrame);
    switch (mType) {
      case TYPE_GO_TO_CLOSEST_TEAMMATE:
        return GoTo(mEyes.GetClosestTeammateToMe());
      case TYPE_GO_TO_CLOSEST_OPPONENT:
        return GoTo(mEyes.GetClosestOpponentPlayerToMe());
      case TYPE_GO_TO_OPPONENT_GOAL:
        return SetRegionalPosition(goal, 6);
      case TYPE_GO_TO_OPPONENT_PENALTY_AREA:
        return SetRegionalPosition({0.8f * goal.x, goal.y}, 6);
      default:
        // Ten units towards its own side from wherever the player is now, so the run goes on
        // without arriving. The sideways part is drawn anew in each tick, which makes the line
        // waver.
        return SetTargetPosition(me - GetOpponentSide() * 10 + Vec2{0, GetDice().Float(-1, 1)},
                                 Approach::STRAIGHT);
    }
  }

  // Each press and each release lasts a newly drawn number of ticks. The state is sent in every
  // tick, also between two changes.
  void DrumKickButton(int movementFrame) {
    if (movementFrame >= mNextKickStateChangeFrame) {
      mNextKickStateChangeFrame = movementFrame + GetDice().Int(2, 20);
      mDrummedState = mDrummedState == KickState::UP ? KickState::KICK : KickState::UP;
    }
    SetKickState(mDrummedState);
  }

  // A player who has left the match since is no longer followed.
  void GoTo(const SimPlayer* player) {
    // With no player to follow, no new target is set in this tick.
    if (player) SetRegionalPosition(player->position, 6);
  }

  Type mType = TYPE_DONT_MOVE;
  int mNextKickStateChangeFrame = 0;
  KickState mDrummedState = KickState::UP;
};

// A coin tossed at each start decides between standing still and roaming. The region of the
// roaming bot is centred on the player itself and so drifts along with it, instead of holding it
// near one spot.
class BotMovementController_UpsetForOpponentGoal : public BaseBotMovementController {
  using BaseBotMovementController::BaseBotMovementController;

  void OnReset() override { mIsMoving = GetDice().Int(2) == 1; }
  void OnSimulateTick(int) override {
    if (mIsMoving)
      SetRegionalPosition(GetPlayer().position, 10);
    else
      SetTargetPosition(GetPlayer().position, Approach::STRAIGHT);
  }

  bool mIsMoving = false;
};

}  // namespace

BotMovement CreateMySantra(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_MySantra>(bot, type);
}
BotMovement CreateOpponentSantra(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_OpponentSantra>(bot, type);
}
BotMovement CreateGoalCelebration(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_GoalCelebration>(bot, type);
}
BotMovement CreateUpsetForOpponentGoal(BotBrain& bot, const BotMovementType& type) {
  return std::make_unique<BotMovementController_UpsetForOpponentGoal>(bot, type);
}
