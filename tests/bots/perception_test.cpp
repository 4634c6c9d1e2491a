/*
 * Puts a bot into small scenes and checks what it makes of them in its BotState. A table lists
 * positions together with the flags that must and must not be set. Look builds a scene, lets the
 * bot think once and returns its state, and the first test does so for both teams with the same
 * expectations. The penalty areas and the ranks in the team have tests of their own, since the
 * ranks are numbers and not flags.
 */
#include <gtest/gtest.h>

#include "tests/bots/bot_practice.h"

namespace {

using S = BotState;

// A situation as a red bot sees it, with its own goal at negative x. The fields are filled by
// position, so a scene with opponents but no team-mates has to write the empty ones before them.
struct Scene {
  const char* name;
  Vec2 me, ball;
  // Flags of BotState, as pointers to members. A flag in neither list is not checked, so a scene
  // names just those it is about.
  std::vector<bool S::*> yes, no;
  // Stays zero unless given: a ball at rest.
  Vec2 ballVelocity{};
  std::vector<Vec2> teammates{}, opponents{};
};

// Many scenes come in pairs on both sides of a limit, so that a shifted limit fails one of them. A
// ball 3.5 away is in reach and one at 3.6 is not; a speed of 10 goes nowhere and 10.1 does; in
// their half a mate 19 behind can get a pass and one 21 behind cannot.
const Scene SCENES[] = {
    {"on the halfway line",
     {-9, 0},
     {0, 0},
     {&S::ballInsideMySide},
     {&S::ballInsideOpponentSide, &S::ballInTopArea}},
    {"inside the posts the end wall is not close",
     {-30, 0},
     {-50, 7},
     {&S::ballCloseToMyPenaltyArea},
     {&S::ballCloseToMyGoalWall}},
    {"beside the goal it is",
     {-30, 0},
     {-50, 9},
     {&S::ballCloseToMyGoalWall},
     {&S::ballCloseToOpponentGoalWall}},
    {"above me by my radius",
     {0, 0},
     {-1, 2},
     {&S::ballAtCompletelyTop, &S::ballAtMySide, &S::ballTowardsToTopWall},
     {&S::ballAtCompletelyMySide, &S::ballTowardsToMySideWall}},
    {"level with me",
     {0, 5},
     {4, 5},
     {&S::ballAtCompletelyOpponentSide, &S::ballTowardsToOpponentSideWall},
     {&S::ballAtTop, &S::ballAtBottom}},
    {"in reach",
     {0, 0},
     {3.5f, 0},
     {&S::ballInKickArea, &S::ballTowardsToOpponentGoal},
     {&S::ballTowardsToMyGoal}},
    {"out of reach", {0, 0}, {3.6f, 0}, {}, {&S::ballInKickArea}},
    {"pushed at my own post", {-40, 0}, {-42, 1}, {&S::ballTowardsToMyGoal}, {&S::ballTowardsToOpponentGoal}},
    {"too slow to go anywhere",
     {0, 0},
     {9, 0},
     {},
     {&S::ballGoingToMySide, &S::ballGoingToOpponentSide},
     {10, 30}},
    {"going away", {0, 0}, {9, 0}, {&S::ballGoingToOpponentSide}, {&S::ballGoingToMySide}, {10.1f, 0}},
    {"almost in", {0, 0}, {-53.5f, 7}, {&S::ballIsAlmostInGoal}, {}},
    {"sees the goal",
     {17, 0},
     {20, 0},
     {&S::ballSeesTopOfGoal, &S::ballSeesCenterOfGoal, &S::ballSeesBottomOfGoal, &S::shootSafeToGoal},
     {}},
    {"too far to see it",
     {0, 0},
     {3, 0},
     {&S::ballTowardsToOpponentGoal},
     {&S::ballSeesGoal, &S::shootSafeToGoal}},
    {"an opponent hides the top",
     {17, 0},
     {20, 0},
     {&S::ballSeesCenterOfGoal, &S::shootSafeToGoal},
     {&S::ballSeesTopOfGoal},
     {},
     {},
     {{41, 4}}},
    {"an opponent in the way",
     {17, 0},
     {20, 0},
     {&S::anyOpponentInBallKickTriangle, &S::ballSeesTopOfGoal},
     {&S::ballSeesCenterOfGoal, &S::shootSafeToGoal, &S::anyOpponentCloseToMeAtFront},
     {},
     {},
     {{35, 0}}},
    {"an opponent at the edge of the way, which begins behind me",
     {17, 0},
     {20, 0},
     {&S::anyOpponentInBallKickTriangle},
     {},
     {},
     {},
     {{35, 5.05f}}},
    {"a team-mate hides nothing",
     {17, 0},
     {20, 0},
     {&S::shootSafeToGoal, &S::anyTeammateInBallKickTriangle},
     {},
     {},
     {{35, 0}}},
    {"nobody is in the way of no kick",
     {10, 0},
     {20, 0},
     {&S::anyTeammateCloseToMeAtFront},
     {&S::anyTeammateInBallKickTriangle},
     {},
     {{35, 0}}},
    {"an opponent close in front",
     {0, 0},
     {9, 9},
     {&S::anyOpponentCloseToMeAtFront},
     {&S::anyOpponentInKickArea},
     {},
     {},
     {{12, 0}}},
    {"an opponent who can kick",
     {9, 0},
     {20, 0},
     {&S::anyOpponentInKickArea, &S::anyOpponentAlmostInKickArea},
     {&S::meClosestToBallInEveryone, &S::myTeamClosestToBall},
     {},
     {},
     {{23, 0}}},
    {"it rolls to my team-mate",
     {0, 0},
     {7, 0},
     {&S::myTeamClosestToBall},
     {&S::meClosestToBallInMyTeam},
     {25, 0},
     {{18, 0}}},
    {"right before me I take it where it is",
     {0, 0},
     {5.9f, 0},
     {&S::meClosestToBallInEveryone},
     {},
     {25, 0},
     {{18, 0}}},
    {"a pass ahead", {-20, 0}, {-17, 0}, {&S::closestTeammateAvailableForPass}, {}, {}, {{-10, 20}}},
    {"no pass back", {-20, 0}, {-17, 0}, {}, {&S::closestTeammateAvailableForPass}, {}, {{-21, 20}}},
    {"but in their half", {20, 0}, {20, 3}, {&S::closestTeammateAvailableForPass}, {}, {}, {{1, 20}}},
    {"and not too far back", {22, 0}, {22, 3}, {}, {&S::closestTeammateAvailableForPass}, {}, {{1, 20}}},
    {"no pass through myself", {0, 0}, {-3, 0}, {}, {&S::closestTeammateAvailableForPass}, {}, {{20, 0}}},
};

// BLUE sees in its mirror what RED sees.
BotState Look(const Scene& scene, Team team) {
  const float side = team == Team::RED ? 1 : -1;
  // Only x is flipped, as the goals lie at its two ends; top and bottom mean the same to both
  // teams.
  auto place = [&](Vec2 position) { return Vec2{position.x * side, position.y}; };
  BotPractice practice({});
  // Before the others are added, so that the bot and its team-mates are on the same side.
  practice.world.players[0].team = team;
  practice.world.players[0].position = place(scene.me);
  practice.world.ball.position = place(scene.ball);
  practice.world.ball.velocity = place(scene.ballVelocity);
  for (Vec2 teammate : scene.teammates) practice.Add(team, place(teammate));
  for (Vec2 opponent : scene.opponents) practice.Add(GetOpponentTeam(team), place(opponent));
  // Comes after everybody has been placed and before the bot looks, so that the areas go by this
  // scene.
  practice.world.TickAreas();
  practice.Think();
  // A copy, because the practice and its bot are gone when this returns.
  return practice.bot->GetBotState();
}

TEST(Perception, FollowsFromThePositions) {
  // Look does the mirroring, so blue is held to the same lists as red.
  for (Team team : {Team::RED, Team::BLUE}) {
    for (const Scene& scene : SCENES) {
      SCOPED_TRACE(std::string(scene.name) + " for " + std::string(GetName(team)));
      const BotState state = Look(scene, team);
      // The number in the message is the place in the list, from 0, as a pointer to a member has
      // no name to print.
      for (size_t i = 0; i < scene.yes.size(); i++) EXPECT_TRUE(state.*scene.yes[i]) << "yes " << i;
      for (size_t i = 0; i < scene.no.size(); i++) EXPECT_FALSE(state.*scene.no[i]) << "no " << i;
    }
  }
}

// The ball lies near the red goal, and the bot is red. The areas need their tick here too before
// the bot thinks.
TEST(Perception, KnowsThePenaltyAreas) {
  BotPractice practice({}, {-50, 0});
  practice.world.TickAreas();
  practice.Think();
  EXPECT_TRUE(practice.bot->GetBotState().ballInsideMyPenaltyArea);
  EXPECT_FALSE(practice.bot->GetBotState().ballInsideOpponentPenaltyArea);
}

TEST(Perception, RanksTheTeam) {
  BotPractice practice({-10, 0});
  // The comma makes the bot think before its state is read. Without team-mates it ranks first.
  EXPECT_EQ((practice.Think(), practice.bot->GetBotState().defensivePositionIndex), 0) << "alone";
  practice.Add(Team::RED, {-30, 0});
  practice.Add(Team::RED, {20, 0});
  practice.Add(Team::RED, {30, 0});
  // Nearer to the red goal than the bot, but an opponent: if it counted, the defensive rank would
  // be 2 and not 1.
  practice.Add(Team::BLUE, {-40, 0});
  practice.Think();
  const BotState& state = practice.bot->GetBotState();
  // From -10 one mate is further back, at -30, and two are further ahead, at 20 and 30.
  EXPECT_EQ(state.defensivePositionIndex, 1);
  EXPECT_EQ(state.offensivePositionIndex, 2);
  // The bot counts itself along with its three mates.
  EXPECT_EQ(state.teamSize, 4);
}

}  // namespace
