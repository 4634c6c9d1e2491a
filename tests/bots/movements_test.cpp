// What each movement makes of a situation. A bot throws its first dice after a second: until then every
// chance comes off.
#include <gtest/gtest.h>

#include "tests/bots/bot_practice.h"

namespace {

using T = BotMovementType;

// A practice in which the test picks the movement. Start can be called again once the scene has
// changed, as the mirror test does.
struct Practice : BotPractice {
  Practice(const BotMovementType* movement, Vec2 me, Vec2 ball) : BotPractice(me, ball) { Start(movement); }
  void Start(const BotMovementType* movement) {
    bot->SetManuelMovementTypeEnabled(true);
    bot->SetMovementType(movement);
  }
  // The point the steering makes for, in field coordinates. Read it after Think, which works it
  // out.
  Vec2 GetTarget() { return bot->GetSteering().GetTargetPosition(); }
  // The place in the formation that the steering was given, also in field coordinates.
  Vec2 GetRegion() { return bot->GetSteering().GetRegionalPosition(); }
};

// Compares by distance, so an error in x and one in y count together against the 0.02.
void ExpectNear(Vec2 actual, Vec2 expected, const char* what) {
  EXPECT_NEAR((actual - expected).Length(), 0, 0.02) << what << ": " << actual.x << ", " << actual.y;
}

// The movement that does the same thing in the mirrored field. One without a wall in its name
// stays itself, and so does a movement whose wall the mirror leaves in place.
const BotMovementType* Mirror(const BotMovementType* movement, Vec2 mirror) {
  const std::pair<const BotMovementType*, const BotMovementType*> pairs[] = {
      {T::WALL_ROCKET_LEFT, T::WALL_ROCKET_RIGHT},
      {T::PULL_BACK_FROM_LEFT_WALL, T::PULL_BACK_FROM_RIGHT_WALL},
      {T::WALL_ROCKET_TOP, T::WALL_ROCKET_BOTTOM},
      {T::WALL_PASS_TOP, T::WALL_PASS_BOTTOM},
      {T::PULL_BACK_FROM_TOP_WALL, T::PULL_BACK_FROM_BOTTOM_WALL}};
  for (auto [a, b] : pairs) {
    const bool isEndWall = a->wall == BotWall::LEFT;
    // Left and right walls swap when x is flipped, top and bottom ones when y is. So {-1, 1} turns
    // WALL_ROCKET_LEFT into WALL_ROCKET_RIGHT but leaves WALL_ROCKET_TOP alone.
    if ((isEndWall ? mirror.x : mirror.y) > 0) continue;
    if (movement == a) return b;
    if (movement == b) return a;
  }
  return movement;
}

// The field is the same from both sides and at both walls, and so are the bots.
TEST(Movements, AreTheSameInTheMirror) {
  const std::vector<const BotMovementType*> movements = {T::SHOOT,
                                                         T::MOVE_TO_BALL_DIRECTLY,
                                                         T::MOVE_BALL_TO_OPPONENT_GOAL,
                                                         T::SAVE_MY_GOAL,
                                                         T::WALL_ROCKET_TOP,
                                                         T::WALL_ROCKET_BOTTOM,
                                                         T::WALL_ROCKET_LEFT,
                                                         T::WALL_ROCKET_RIGHT,
                                                         T::WALL_PASS_TOP,
                                                         T::WALL_PASS_BOTTOM,
                                                         T::PASS_TO_TEAMMATE,
                                                         T::PULL_BACK_FROM_TOP_WALL,
                                                         T::PULL_BACK_FROM_BOTTOM_WALL,
                                                         T::PULL_BACK_FROM_LEFT_WALL,
                                                         T::PULL_BACK_FROM_RIGHT_WALL};
  // Plays one scene in a mirror and gives back the kick and the target as seen without it, so that
  // the results of two mirrors can be compared directly.
  auto run = [](const BotMovementType* movement, Vec2 ball, Vec2 off, Vec2 mirror) {
    // Flips the axes whose factor is -1. Done twice it gives the first position again, which is
    // why the same function also brings the target back.
    auto place = [&](Vec2 position) { return position * mirror; };
    // Flipping x swaps the goals, so the bot has to change teams with them. Flipping y keeps it
    // red.
    const Team team = mirror.x > 0 ? Team::RED : Team::BLUE;
    Practice practice(movement, place(ball + off), place(ball));
    practice.world.players[0].team = team;
    practice.Add(team, place(ball + Vec2{9, 8}));
    practice.Add(GetOpponentTeam(team), place(ball + Vec2{5, -5}));
    practice.world.ball.velocity = place({6, 1});
    // The constructor has started the movement as it is without a mirror. It is started anew in
    // its mirrored form, now that team, players and ball are in place.
    practice.Start(Mirror(movement, mirror));
    // Has to come before GetTarget, which reads what this Think has decided.
    const KickState kick = practice.Think().kick;
    return std::pair{kick, place(practice.GetTarget())};
  };
  // 15 movements with 6 places of the ball and 5 of the bot make 450 scenes, each compared with
  // two mirrors.
  for (const BotMovementType* movement : movements) {
    for (Vec2 ball : {Vec2{-50, 20}, {40, -26}, {20, 3}, {-30, -27}, {53, 22}, {-54, 25}}) {
      // The first four put the bot on different sides of the ball, 3.1 to 3.3 away and so just
      // short of touching it; the last one is 15 away.
      for (Vec2 off : {Vec2{-3.1f, 0.5f}, {2, 2.4f}, {0.5f, -3.2f}, {0.8f, 3.1f}, {12, 9}}) {
        const auto [kick, target] = run(movement, ball, off, {1, 1});
        for (Vec2 mirror : {Vec2{-1, 1}, {1, -1}}) {
          SCOPED_TRACE(std::string(movement->name) + " at " + std::to_string(ball.x) + " off " +
                       std::to_string(off.x) + " mirror " + std::to_string(mirror.x));
          const auto [otherKick, otherTarget] = run(movement, ball, off, mirror);
          EXPECT_EQ(otherKick, kick);
          ExpectNear(otherTarget, target, "target");
        }
      }
    }
  }
}

// With everybody's dice at 0. Places are relative to the ball; 3 is the way between the centres when player
// and ball touch.
TEST(Movements, AimAndKick) {
  // The distance of a target tells what the bot is up to. At 2.4 it lies closer than the 3 of a
  // touch, so the bot runs into the ball; {2.33, 2.33} is 3.3 away, so the bot passes round it.
  // The rocket's {-0.821, 2.255} is 2.4 long and 20 degrees off the upright, the wall pass's
  // {-2.078, 1.2} is as long and 30 degrees off the level.
  const struct {
    const char* name;
    const BotMovementType* movement;
    // The bot and the ball stand at these places on the field; target is what is measured from the
    // ball.
    Vec2 me, ball, target;
    bool isKick;
    // On the field as well, like me and ball. Their defaults let a case leave them out.
    std::vector<Vec2> teammates{}, opponents{};
  } cases[] = {
      {"dribbles", T::MOVE_BALL_TO_OPPONENT_GOAL, {-9, 0}, {}, {-2.4f, 0}, true},
      {"not towards its own goal", T::MOVE_BALL_TO_OPPONENT_GOAL, {-27, 0}, {-30, 0}, {2.33f, 2.33f}, false},
      {"past an opponent who squeezes the ball",
       T::MOVE_BALL_TO_OPPONENT_GOAL,
       {-13, 0},
       {-10, 0},
       {-2.898f, -0.776f},
       true,
       {},
       {{-7, 0}}},
      {"shoots at the near post", T::SHOOT, {37, 2}, {40, 2}, {-2.49f, -0.73f}, true},
      {"shoots at the far one when that is hidden",
       T::SHOOT,
       {37, 2},
       {40, 2},
       {-2.454f, 1.257f},
       true,
       {},
       {{48, 6}}},
      {"passes", T::PASS_TO_TEAMMATE, {-3.2f, 0}, {}, {-2.4f, 0}, true, {{20, 0}}},
      {"doesn't pass to nobody", T::PASS_TO_TEAMMATE, {-3.2f, 0}, {}, {}, false},
      {"clears the ball", T::SAVE_MY_GOAL, {-33.2f, 0}, {-30, 0}, {-2.4f, 0}, true},
      {"never into its own goal", T::SAVE_MY_GOAL, {-26.8f, 0}, {-30, 0}, {2.33f, 2.33f}, false},
      {"pushes the ball into the wall", T::PULL_BACK_FROM_BOTTOM_WALL, {0, -11}, {0, -15}, {0, 2.4f}, false},
      {"kicks it there and backs off",
       T::PULL_BACK_FROM_BOTTOM_WALL,
       {0, -22.3f},
       {0, -25.5f},
       {-1, 5},
       true},
      {"not from aside", T::PULL_BACK_FROM_BOTTOM_WALL, {-1.9f, -22.9f}, {0, -25.5f}, {0, 2.4f}, false},
      {"strikes at 20 degrees", T::WALL_ROCKET_BOTTOM, {-1.1f, -22.5f}, {0, -25.5f}, {-0.821f, 2.255f}, true},
      {"not straight", T::WALL_ROCKET_BOTTOM, {-0.1f, -22.3f}, {0, -25.5f}, {-0.821f, 2.255f}, false},
      {"a pass off the wall needs a flat way",
       T::WALL_PASS_BOTTOM,
       {-1.6f, -22.7f},
       {0, -25.5f},
       {-2.078f, 1.2f},
       false},
  };
  for (const auto& test : cases) {
    Practice practice(test.movement, test.me, test.ball);
    for (Vec2 teammate : test.teammates) practice.Add(Team::RED, teammate);
    for (Vec2 opponent : test.opponents) practice.Add(Team::BLUE, opponent);
    // Any kind of kick counts here; the wall pass test below tells them apart.
    const bool isKick = practice.Think().kick != KickState::UP;
    EXPECT_EQ(isKick, test.isKick) << test.name;
    // Takes the ball's place off the target, so that cases at different spots can be read alike.
    ExpectNear(practice.GetTarget() - practice.world.ball.position, test.target, test.name);
  }
}

TEST(Movements, AWallPassIsPlayedToWhereItComesBack) {
  // The bot is 2.8 behind the ball and 1.5 further from the wall, so the kick goes 2.8 along for
  // 1.5 towards the wall. The 4 to the wall take 7.47 along, and there and back make the 14.93.
  Practice practice(T::WALL_PASS_BOTTOM, {-2.8f, -23.5f}, {0, -25});
  EXPECT_EQ(practice.Think().kick, KickState::POWER_KICK);
  // The wall is 4 below the ball, so the ball meets it 7.5 further on, and is back another 7.5 on.
  ExpectNear(practice.GetTarget(), {14.93f, -25}, "rebound");
}

TEST(Movements, APullBackWaitsForTheRebound) {
  // The scene of "kicks it there and backs off" above: the first Think kicks and puts the target 5
  // above the ball.
  Practice practice(T::PULL_BACK_FROM_BOTTOM_WALL, {0, -22.3f}, {0, -25.5f});
  practice.Think();
  practice.world.players[0].isKickEnable = false;
  // Counts how long the target stays back. At 5 above the ball the loop goes on; it stops once the
  // bot aims within 4 of it again, as the 2.4 for pushing the ball does.
  int ticks = 0;
  while (practice.GetTarget().y - practice.world.ball.position.y > 4) practice.Think(), ticks++;
  // An exact number, so that both a shorter and a longer wait fail.
  EXPECT_EQ(ticks, 31);
}

// The places that three team-mates leave to the bot; they stand nearer to or further from the goals.
TEST(Movements, KeepTheFormation) {
  // Places are for a red bot, whose goal is at negative x. A kick-off leaves the ball at the
  // centre.
  const struct {
    const char* name;
    const BotMovementType* movement;
    Vec2 ball;
    // How many team-mates stand nearer to my goal than the bot and how many nearer to theirs; they
    // add up to the three.
    int defensive, offensive;
    Vec2 place;
  } cases[] = {
      {"the last man at my penalty area", T::WAIT_FOR_BALL, {-40, 12}, 0, 3, {-50, 4}},
      {"the next one", T::WAIT_FOR_BALL, {-40, 0}, 1, 2, {-42, 7.25f}},
      {"the last man in my half", T::WAIT_FOR_BALL, {-10, 6}, 0, 3, {-46.4f, 2}},
      {"the foremost in my half", T::WAIT_FOR_BALL, {-10, 0}, 3, 0, {6.8f, 7.25f}},
      {"the foremost in theirs", T::WAIT_FOR_BALL, {10, 0}, 3, 0, {26.8f, -7.25f}},
      {"the foremost at their penalty area", T::WAIT_FOR_BALL, {40, 10}, 3, 0, {44.8f, 0}},
      {"the last man there", T::WAIT_FOR_BALL, {40, 10}, 0, 3, {0.8f, 5}},
      {"my kick-off", T::MY_SANTRA, {}, 2, 1, {5.6f, -7.25f}},
      {"their kick-off", T::OPPONENT_SANTRA, {}, 0, 3, {-39.2f, 0}},
  };
  for (const auto& test : cases) {
    Practice practice(test.movement, {0, 25}, test.ball);
    // The bot is at x 0. With defensive at 1, one mate stands at -10 and two at 10, so the bot is
    // the second from its own goal.
    for (int i = 0; i < 3; i++) practice.Add(Team::RED, {i < test.defensive ? -10.f : 10.f, 15 - float(i)});
    practice.Think();
    // The expected place belongs to this rank, so without it the comparison below would mean
    // nothing.
    ASSERT_EQ(practice.bot->GetBotState().defensivePositionIndex, test.defensive) << test.name;
    ASSERT_EQ(practice.bot->GetBotState().offensivePositionIndex, test.offensive) << test.name;
    ExpectNear(practice.GetRegion(), test.place, test.name);
  }
}

}  // namespace
