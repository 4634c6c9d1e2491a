/*
 * Checks how a bot's skill follows from its level and how its steering uses it. The steering is
 * given either a point with a way to approach it or a region to wander in, and turns that into a
 * target, a joystick state and a direction. Most tests set it by hand and read the result at once;
 * the last one lets the bot think tick by tick, because turning takes time.
 */
#include <gtest/gtest.h>

#include "common/vector_utils.h"
#include "tests/bots/bot_practice.h"

namespace {

// Values run evenly from level 1 to 10 and lose their fraction: at level 5, four ninths of the way
// from 90 to 30 is 63.3, so 63.
TEST(BotSkill, GrowsWithTheLevel) {
  const struct {
    int level, regional, aim, turn;
  } cases[] = {{1, 90, 30, 5},  {2, 83, 27, 7}, {5, 63, 18, 16},
               {7, 50, 13, 21}, {9, 36, 7, 27}, {10, 30, 5, 30}};
  for (const auto& test : cases) {
    const BotSkill skill = BotSkill::Get(test.level, 10);
    EXPECT_EQ(skill.regionalPositionChangeFrame, test.regional) << test.level;
    EXPECT_EQ(skill.targetDirectionChangeFrame, test.aim) << test.level;
    EXPECT_EQ(skill.targetDirectionAngleDeviation, test.aim) << test.level;
    EXPECT_EQ(skill.currentDirectionLerpAngle, test.turn) << test.level;
  }
  // With one level there is no range to divide, and the bot gets the values of the top.
  EXPECT_EQ(BotSkill::Get(1, 1).currentDirectionLerpAngle, 30) << "the only level is the best";
}

TEST(BotSteering, GoesToAPoint) {
  // Going round, the target is 3.3 from the ball, just over the 3 of a touch. With LEAD it is
  // moved on along the ball's path: by 1, 3 and 4 at a speed of 20, which is 0.05, 0.15 and 0.2
  // seconds.
  const struct {
    const char* name;
    Vec2 me, ball, ballVelocity, target;
    Approach approach;
    Vec2 expected;
  } cases[] = {
      {"straight through the ball", {4, 0}, {}, {}, {-3, 0}, Approach::STRAIGHT, {-3, 0}},
      {"around it, just clear of it", {7, 0}, {}, {}, {-3, 0}, Approach::ORBIT, {2.3335f, 2.3335f}},
      {"from far away straight", {13.1f, 0}, {}, {}, {-3, 0}, Approach::ORBIT, {-3, 0}},
      {"it comes at me", {20, 0}, {}, {20, 1}, {5, 0}, Approach::LEAD, {6, 0.05f}},
      {"it passes me", {8, 8}, {}, {20, 0}, {5, 0}, Approach::LEAD, {8, 0}},
      {"it has passed me", {-8, 8}, {}, {20, 0}, {5, 0}, Approach::LEAD, {9, 0}},
  };
  for (const auto& test : cases) {
    BotPractice practice(test.me, test.ball);
    practice.world.ball.velocity = test.ballVelocity;
    practice.bot->GetSteering().SetTargetPosition(test.target, test.approach);
    const Vec2 target = practice.bot->GetSteering().GetTargetPosition();
    EXPECT_NEAR((target - test.expected).Length(), 0, 0.01)
        << test.name << " " << target.x << " " << target.y;
  }
}

// A bot that wanders is content at 0.5 from its place, while one with a target has to come closer.
TEST(BotSteering, ReleasesTheStickWhenItIsThere) {
  const struct {
    float distance;
    bool isWandering, isReleased;
  } cases[] = {{0.2f, false, true}, {0.5f, false, false}, {0.5f, true, true}, {1.5f, true, false}};
  for (const auto& test : cases) {
    BotPractice practice({});
    BotSteering& steering = practice.bot->GetSteering();
    // A region without extent leaves a single place, so both ways have the same distance to go.
    if (test.isWandering)
      steering.SetRegionalPosition({test.distance, 0}, 0, 0);
    else
      steering.SetTargetPosition({test.distance, 0}, Approach::STRAIGHT);
    EXPECT_EQ(steering.PrepareJoystickState() == JoystickState::UP, test.isReleased) << test.distance;
  }
}

TEST(BotSteering, WandersInItsRegionAndOnTheField) {
  BotPractice practice({50, 0}, {-50, 0});
  BotSteering& steering = practice.bot->GetSteering();
  // Start beyond the field, so that the first target replaces both.
  float low = 99, high = -99;
  for (int i = 0; i < 300; i++) {
    steering.Reset();
    steering.SetRegionalPosition({55, 10}, 4, 3);
    const Vec2 target = steering.GetTargetPosition();
    // The region reaches from 51 to 59 in x, but the field cuts it off at 56.
    ASSERT_TRUE(target.x >= 51 && target.x <= 56 && std::abs(target.y - 10) <= 3)
        << target.x << " " << target.y;
    low = std::min(low, target.x);
    high = std::max(high, target.x);
  }
  // The targets must spread over the region: one that stayed in the middle would pass the check in
  // the loop but not these.
  EXPECT_LT(low, 52);
  EXPECT_EQ(high, 56) << "the edge of the ball area";
}

// A turn of the joystick's direction in a tick is limited by the level.
TEST(BotSteering, TurnsSlowlyAtALowLevel) {
  // First brings the direction round to the right, whatever it was at the start, then counts the
  // ticks of the turn to the left.
  auto countTicks = [](int level) {
    BotPractice practice({-20, 0}, {}, level);
    BotSteering& steering = practice.bot->GetSteering();
    steering.SetTargetPosition({20, 0}, Approach::STRAIGHT);
    while (steering.GetCurrentDirection().x < 0.9f)
      practice.bot->SetMovementType(BotMovementType::MOVE_TO_BALL_DIRECTLY), practice.Think();
    int ticks = 0;
    // Behind the bot, so that it has to turn right round to follow the ball.
    practice.world.ball.position = {-60, 0};
    while (steering.GetCurrentDirection().x > -0.8f) practice.Think(), ticks++;
    return ticks;
  };
  // The skills allow 5 degrees at level 1 and 30 at level 10. The test asks for just over twice
  // the ticks, which leaves room for the rest of what the bot does.
  EXPECT_GT(countTicks(1), 2 * countTicks(10));
}

}  // namespace
