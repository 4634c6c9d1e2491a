#include <gtest/gtest.h>

#include "bots/bot_decisions.h"

namespace {

using S = BotState;
using T = BotMovementType;

struct Situation {
  std::vector<bool S::*> flags;
  int die;
  const BotMovementType* movement;
  float wallDistance = 10;  // of the ball to all walls
  int rank = 1;             // to both goals
  int teamSize = 3;
  bool isSetPiece = false;
};

constexpr auto MINE = &S::meClosestToBallInMyTeam, FIRST = &S::meClosestToBallInEveryone;

const Situation DEFENSIVE[] = {
    {{&S::meOutsideBallArea}, 70, T::MOVE_TO_INSIDE_BALL_AREA},
    {{&S::meOutsideBallArea}, 71, T::WAIT_FOR_BALL},
    // Near my penalty area.
    {{MINE, &S::ballCloseToMyPenaltyArea}, 1, T::SAVE_MY_GOAL},
    {{MINE, FIRST, &S::ballCloseToMyPenaltyArea}, 100, T::SAVE_MY_GOAL, 10, 0},
    {{MINE, FIRST, &S::ballCloseToMyPenaltyArea, &S::ballInsideMyPenaltyArea}, 1, T::SAVE_MY_GOAL},
    {{MINE, FIRST, &S::ballCloseToMyPenaltyArea, &S::closestTeammateAvailableForPass},
     50,
     T::PASS_TO_TEAMMATE},
    {{MINE, FIRST, &S::ballCloseToMyPenaltyArea, &S::closestTeammateAvailableForPass},
     51,
     T::MOVE_BALL_TO_OPPONENT_GOAL},
    {{MINE, FIRST, &S::ballCloseToMyPenaltyArea, &S::ballCloseToMyGoalWall, &S::ballCloseToLeftWall,
      &S::ballTowardsToMySideWall},
     90,
     T::PULL_BACK_FROM_LEFT_WALL},
    {{MINE, FIRST, &S::ballCloseToMyPenaltyArea, &S::ballCloseToMyGoalWall, &S::ballCloseToRightWall,
      &S::ballTowardsToMySideWall, &S::ballInTopArea, &S::ballAtTop},
     50,
     T::WALL_ROCKET_RIGHT,
     7.9f},
    {{MINE, FIRST, &S::ballCloseToMyPenaltyArea, &S::ballCloseToTopWall, &S::ballAtCompletelyTop,
      &S::anyOpponentCloseToMeAtFront, &S::ballAtOpponentSide},
     50,
     T::WALL_PASS_TOP,
     7},
    {{MINE, FIRST, &S::ballCloseToMyPenaltyArea, &S::ballCloseToBottomWall, &S::ballAtCompletelyBottom,
      &S::anyTeammateCloseToMeAtFront, &S::ballAtOpponentSide},
     50,
     T::WALL_ROCKET_BOTTOM,
     7},
    // Further from it.
    {{MINE}, 1, T::SAVE_MY_GOAL},
    {{MINE, FIRST, &S::ballAtMySide}, 80, T::SAVE_MY_GOAL},
    {{MINE, FIRST, &S::ballAtMySide}, 81, T::MOVE_BALL_TO_OPPONENT_GOAL},
    {{MINE, FIRST, &S::closestTeammateAvailableForPass, &S::ballAtOpponentSide}, 60, T::PASS_TO_TEAMMATE},
    {{MINE, FIRST, &S::closestTeammateAvailableForPass, &S::ballAtOpponentSide},
     75,
     T::MOVE_TO_BALL_DIRECTLY},
    {{MINE, FIRST, &S::ballCloseToTopWall, &S::ballAtCompletelyTop, &S::ballTowardsToTopWall},
     50,
     T::PULL_BACK_FROM_TOP_WALL},
    {{MINE, FIRST, &S::ballCloseToTopWall, &S::ballAtCompletelyTop}, 50, T::MOVE_BALL_TO_OPPONENT_GOAL},
};

const Situation OFFENSIVE[] = {
    {{&S::meOutsideBallArea}, 30, T::MOVE_TO_INSIDE_BALL_AREA},
    {{&S::meOutsideBallArea}, 31, T::WAIT_FOR_BALL},
    {{MINE}, 50, T::SAVE_MY_GOAL},
    {{MINE}, 51, T::MOVE_TO_BALL_DIRECTLY},
    {{MINE, &S::ballInKickArea, &S::ballInsideOpponentPenaltyArea, &S::ballSeesGoal}, 90, T::SHOOT},
    {{MINE, &S::ballInKickArea, &S::ballInsideOpponentPenaltyArea, &S::ballSeesGoal,
      &S::closestTeammateAvailableForPass},
     95,
     T::MOVE_BALL_TO_OPPONENT_GOAL},
    {{MINE, FIRST, &S::ballInsideOpponentPenaltyArea, &S::closestTeammateAvailableForPass},
     60,
     T::PASS_TO_TEAMMATE},
    {{MINE, FIRST, &S::meOutsideBallArea}, 1, T::PASS_TO_TEAMMATE, 10, 1, 2, true},
    {{MINE, FIRST, &S::meOutsideBallArea}, 1, T::MOVE_BALL_TO_OPPONENT_GOAL, 10, 0, 1, true},
    {{MINE, FIRST, &S::ballCloseToOpponentGoalWall, &S::ballCloseToRightWall,
      &S::ballTowardsToOpponentSideWall, &S::ballInTopArea, &S::ballAtTop},
     30,
     T::WALL_ROCKET_RIGHT,
     5},
    {{MINE, FIRST, &S::ballCloseToOpponentGoalWall, &S::ballCloseToRightWall,
      &S::ballTowardsToOpponentSideWall, &S::ballInTopArea, &S::ballAtTop},
     30,
     T::PULL_BACK_FROM_RIGHT_WALL,
     10},
    {{MINE, FIRST, &S::ballCloseToOpponentGoalWall, &S::ballCloseToRightWall,
      &S::ballTowardsToOpponentSideWall},
     70,
     T::MOVE_BALL_TO_OPPONENT_GOAL},
    {{MINE, FIRST, &S::ballCloseToBottomWall, &S::ballAtCompletelyBottom, &S::anyOpponentCloseToMeAtFront,
      &S::ballAtOpponentSide},
     50,
     T::WALL_ROCKET_BOTTOM,
     7},
    {{MINE, FIRST, &S::ballCloseToBottomWall, &S::ballAtCompletelyBottom, &S::anyTeammateCloseToMeAtFront,
      &S::ballAtOpponentSide, &S::ballAtCompletelyOpponentSide},
     50,
     T::WALL_PASS_BOTTOM,
     7},
    {{MINE, FIRST, &S::ballCloseToBottomWall, &S::ballAtCompletelyBottom, &S::anyTeammateCloseToMeAtFront},
     50,
     T::PULL_BACK_FROM_BOTTOM_WALL},
    {{MINE, FIRST, &S::ballCloseToTopWall, &S::ballAtCompletelyTop}, 50, T::SHOOT, 10, 0},
    {{MINE, FIRST, &S::anyTeammateInBallKickTriangle}, 90, T::PASS_TO_TEAMMATE},
    {{MINE, FIRST, &S::anyTeammateInBallKickTriangle}, 90, T::MOVE_BALL_TO_OPPONENT_GOAL, 10, 0},
    {{MINE, FIRST, &S::ballCloseToOpponentPenaltyArea}, 50, T::SHOOT, 10, 0},
    {{MINE, FIRST, &S::ballCloseToOpponentPenaltyArea, &S::ballSeesGoal}, 100, T::SHOOT},
};

void Check(std::span<const Situation> situations, const BotMovementType* (BotDecisions::*decide)() const) {
  for (const Situation& situation : situations) {
    BotState state;
    for (bool S::* flag : situation.flags) state.*flag = true;
    state.ballDistanceToTopWall = state.ballDistanceToBottomWall = situation.wallDistance;
    state.ballDistanceToLeftWall = state.ballDistanceToRightWall = situation.wallDistance;
    state.defensivePositionIndex = state.offensivePositionIndex = situation.rank;
    state.teamSize = situation.teamSize;
    SCOPED_TRACE(&situation - situations.data());
    const BotDecisions walled(state, situation.die, situation.isSetPiece, true);
    EXPECT_STREQ((walled.*decide)()->name, situation.movement->name);
    const BotDecisions open(state, situation.die, situation.isSetPiece, false);
    EXPECT_EQ((open.*decide)()->wall, BotWall::NONE);
  }
}

TEST(Decisions, InMyHalf) { Check(DEFENSIVE, &BotDecisions::PrepareDefensiveMovementType); }
TEST(Decisions, InTheOtherHalf) { Check(OFFENSIVE, &BotDecisions::PrepareOffensiveMovementType); }

}  // namespace
