/*
 * Checks PhysicsWorld from outside: bodies and shapes are set up and changed directly, then the
 * results of Step or CastRay are compared with figures worked out by hand. Field supplies a walled
 * world in which everything bounces without loss. Its helpers return shape indices, and GetBodyOf
 * leads from such an index to the body that carries position and velocity. Speeds are per second
 * and a step lasts 1/60 s, so 60 means one unit a step.
 */
#include "physics/physics_world.h"

#include <gtest/gtest.h>

#include <cstring>
#include <random>

namespace {

constexpr int BALL = 1, WALL = 2, GOAL = 3;

// A closed field of 60 x 40 around the origin.
struct Field : PhysicsWorld {
  Field() {
    SetCollides(BALL, BALL);
    SetCollides(BALL, WALL);
    SetCollides(BALL, GOAL);
    // Boxes 10 thick, centred 35 and 25 from the origin, put the inner faces at x = ±30 and y =
    // ±20. The order fixes the shape indices: left 0, lower 1, right 2, upper 3. The contact test
    // counts on 2 being the right wall.
    for (float side : {-1.f, 1.f}) {
      AddFixed({side * 35, 0}, PhysicsShape::Box({10, 60}), WALL);
      AddFixed({0, side * 25}, PhysicsShape::Box({60, 10}), WALL);
    }
  }
  int AddFixed(Vec2 position, PhysicsShape shape, int layer, bool isTrigger = false) {
    shape.layer = layer;
    shape.isTrigger = isTrigger;
    shape.bounce = 1;
    return AddShape(AddBody({.position = position}), shape);
  }
  int AddBall(Vec2 position, Vec2 velocity, float mass = 1) {
    PhysicsShape shape = PhysicsShape::Circle(1);
    shape.layer = BALL;
    shape.bounce = 1;
    return AddShape(AddBody({.type = BodyType::DYNAMIC,
                             .position = position,
                             .velocity = velocity,
                             .mass = mass,
                             .isBullet = true}),
                    shape);
  }
  PhysicsBody& GetBodyOf(int shape) { return bodies[shapes[shape].body]; }
};

// A crowd of twelve that chases the ball, with a kick now and then.
void PushAround(Field& field, int firstBody, int tick) {
  // Seeded by the tick alone, so a tick that is run again brings the same kick.
  std::mt19937 random(tick);
  const Vec2 ball = field.bodies[firstBody].position;
  // Every body after the ball counts as a chaser, so walls must have been added before it.
  for (size_t i = firstBody + 1; i < field.bodies.size(); i++) {
    const Vec2 way = ball - field.bodies[i].position;
    // The 0.1 keeps the division finite when a chaser sits exactly on the ball.
    field.bodies[i].velocity = way * (15 / (way.Length() + 0.1f));
  }
  if (random() % 20 == 0) field.bodies[firstBody].velocity = {float(random() % 100) - 50, 40};
}

TEST(PhysicsWorld, RunsTheSameAgainFromAnyMomentWhateverCameBetween) {
  Field field;
  const int ball = field.shapes[field.AddBall({}, {})].body;
  for (int i = 0; i < 12; i++) field.AddBall({float(i % 4) * 4 - 6, float(i / 4) * 4 + 4}, {});
  for (int start = 0; start < 3000; start += 60) {
    // Only bodies and touches are put back before each run. The second run therefore starts in a
    // world that has already lived through the first, and anything else that Step remembered and
    // used would show as a difference.
    const std::vector<PhysicsBody> bodies = field.bodies;
    const std::vector<PhysicsTouch> touches = field.touches;
    std::vector<Vec2> runs[2];
    for (std::vector<Vec2>& run : runs) {
      field.bodies = bodies;
      field.touches = touches;
      for (int tick = start; tick < start + 60; tick++) {
        PushAround(field, ball, tick);
        field.Step();
        for (const PhysicsBody& body : field.bodies) run.insert(run.end(), {body.position, body.velocity});
        for (const PhysicsContact& contact : field.contacts) run.push_back(contact.touch.point);
      }
    }
    // The sizes come first: memcmp reads as many bytes from both runs, and would read past the end
    // of a shorter second one.
    ASSERT_EQ(runs[0].size(), runs[1].size()) << start;
    // Bit for bit, without a tolerance: even 0 and -0 count as different.
    ASSERT_EQ(std::memcmp(runs[0].data(), runs[1].data(), runs[0].size() * sizeof(Vec2)), 0) << start;
  }
}

TEST(PhysicsWorld, HoldsABallAtTopSpeed) {
  Field field;
  const int ball = field.AddBall({}, {});
  std::mt19937 random(7);
  for (int tick = 0; tick < 10000; tick++) {
    if (tick % 30 == 0) {
      // From 0 to 6.282 radians, a full turn in thousandths.
      const float angle = float(random() % 6283) / 1000;
      // 480 a second is 8 units a step, four times the ball's diameter.
      field.GetBodyOf(ball).velocity = {480 * std::cos(angle), 480 * std::sin(angle)};
    }
    field.Step();
    const Vec2 at = field.GetBodyOf(ball).position;
    // This is the ball's centre against the inner faces. In a clean bounce it stays a radius short
    // of them, so up to one unit of sinking in is let through.
    ASSERT_TRUE(std::abs(at.x) < 30 && std::abs(at.y) < 20) << tick << ": " << at.x << ", " << at.y;
  }
}

TEST(PhysicsWorld, TellsOfContactsOnceWithTheirPoint) {
  Field field;
  // The centre has two units to go before the edge meets the wall at 30, so ten steps leave time
  // for the hit and for the parting.
  const int ball = field.AddBall({27, 3}, {60, 0});
  std::vector<PhysicsContact> seen;
  for (int tick = 0; tick < 10; tick++) {
    field.Step();
    seen.insert(seen.end(), field.contacts.begin(), field.contacts.end());
  }
  ASSERT_EQ(seen.size(), 2u);
  EXPECT_EQ(seen[0].type, PhysicsContact::Type::ENTER);
  EXPECT_EQ(seen[1].type, PhysicsContact::Type::EXIT);
  EXPECT_EQ(seen[0].touch.a, 2);
  EXPECT_EQ(seen[0].touch.b, ball);
  EXPECT_FALSE(seen[0].isTrigger);
  EXPECT_NEAR(seen[0].touch.point.x, 30, 0.1);
  EXPECT_NEAR(seen[0].touch.point.y, 3, 0.01);
  // With a bounce of 1 on both shapes the whole speed comes back.
  EXPECT_NEAR(field.GetBodyOf(ball).velocity.x, -60, 0.01);
}

TEST(PhysicsWorld, TriggersFeelAndDoNotStop) {
  Field field;
  const int trigger = field.AddFixed({10, 0}, PhysicsShape::Box({4, 4}), GOAL, true);
  const int ball = field.AddBall({0, 0}, {60, 0});  // a unit a step: overlaps from x 7 to 13
  std::vector<std::pair<int, PhysicsContact>> seen;
  for (int tick = 1; tick <= 20; tick++) {
    field.Step();
    for (const PhysicsContact& contact : field.contacts) seen.push_back({tick, contact});
  }
  ASSERT_EQ(seen.size(), 2u);
  // The ball only grazes the trigger's edge at tick 7, so the tolerance takes tick 7 or 8 for the
  // entry, and 13 or 14 for the exit.
  EXPECT_NEAR(seen[0].first, 7.5, 1);
  EXPECT_NEAR(seen[1].first, 13.5, 1);
  for (const auto& [tick, contact] : seen) {
    EXPECT_EQ(contact.touch.a, trigger);
    EXPECT_EQ(contact.touch.b, ball);
    EXPECT_TRUE(contact.isTrigger);
  }
  EXPECT_EQ(field.GetBodyOf(ball).velocity, (Vec2{60, 0}));
}

TEST(PhysicsWorld, WhatStopsWhatMayChangeBetweenSteps) {
  // A gate across the field, closed at first; the change opens it.
  const struct {
    const char* name;
    void (*open)(Field&, int gate, int ball);
  } cases[] = {
      {"disabled", [](Field& field, int gate, int) { field.shapes[gate].isEnabled = false; }},
      {"another layer", [](Field& field, int gate, int) { field.shapes[gate].layer = 0; }},
      {"ignored pair", [](Field& field, int gate, int ball) { field.SetIgnored(ball, gate, true); }},
      {"moved away", [](Field& field, int gate, int) { field.GetBodyOf(gate).position = {0, 100}; }},
  };
  // Both gates leave gaps at the walls that are narrower than the ball's diameter of 2: half a
  // unit for the box, one unit for the chain. The ball cannot slip round them.
  for (PhysicsShape shape : {PhysicsShape::Box({2, 39}), PhysicsShape::Chain({{0, -19}, {0, 0}, {0, 19}})}) {
    for (const auto& test : cases) {
      Field field;
      const int gate = field.AddFixed({10, 0}, shape, WALL);
      const int ball = field.AddBall({7, 0}, {60, 0});
      // First the closed gate must turn the ball back, or passing it later would prove nothing.
      for (int tick = 0; tick < 5; tick++) field.Step();
      EXPECT_LT(field.GetBodyOf(ball).velocity.x, 0) << test.name;
      // This replaces the whole body, so mass and isBullet fall back to their defaults. The shape
      // stays attached, as it refers to the body by index.
      field.GetBodyOf(ball) = {.type = BodyType::DYNAMIC, .position = {7, 0}, .velocity = {60, 0}};
      test.open(field, gate, ball);
      for (int tick = 0; tick < 10; tick++) field.Step();
      // Ten free steps bring the ball from 7 to about 17. Beyond 13 it is clear of the box, whose
      // far face is at 11.
      EXPECT_GT(field.GetBodyOf(ball).position.x, 13) << test.name;
    }
  }
}

TEST(PhysicsWorld, AThawedBodyKeepsItsMass) {
  Field field;
  const int heavy = field.AddBall({0, 0}, {}, 9), light = field.AddBall({-4, 0}, {60, 0}, 1);
  // While kinematic, the heavy ball must act as a wall: it stays put and the light one returns at
  // full speed, whatever the masses.
  field.GetBodyOf(heavy).type = BodyType::KINEMATIC;
  for (int tick = 0; tick < 10; tick++) field.Step();
  EXPECT_EQ(field.GetBodyOf(heavy).position, (Vec2{0, 0}));
  EXPECT_NEAR(field.GetBodyOf(light).velocity.x, -60, 0.01);

  field.GetBodyOf(heavy).type = BodyType::DYNAMIC;
  field.GetBodyOf(light).position = {-4, 0};
  field.GetBodyOf(light).velocity = {60, 0};
  for (int tick = 0; tick < 10; tick++) field.Step();
  // An elastic hit of mass 1 at 60 on mass 9 at rest gives the heavy ball 2 * 1 / 10 * 60 = 12,
  // and the light one (1 - 9) / 10 * 60 = -48. A lost mass would change both.
  EXPECT_NEAR(field.GetBodyOf(heavy).velocity.x, 12, 0.01);
  EXPECT_NEAR(field.GetBodyOf(light).velocity.x, -48, 0.01);
}

TEST(PhysicsWorld, RaysFindTheNearestSolidShape) {
  PhysicsWorld world;
  auto add = [&](Vec2 position, PhysicsShape shape, int layer) {
    shape.layer = layer;
    return world.AddShape(world.AddBody({.position = position}), shape);
  };
  const int disc = add({10, 0}, PhysicsShape::Circle(2), 1);
  const int box = add({20, 0}, PhysicsShape::Box({2, 6}), 2);
  // Turned by 45 degrees, its corners lie 1.4142 from the centre. At x = 0.5 the upper right face
  // is half a unit lower, which gives the point expected below.
  const int diamond = add({0, 20}, PhysicsShape::Box({2, 2}, 45), 2);
  const int line = add({0, -10}, PhysicsShape::Chain({{-5, 0}, {5, 0}, {5, 5}}), 3);
  PhysicsShape trigger = PhysicsShape::Circle(1);
  trigger.isTrigger = true;
  add({5, 0}, trigger, 1);

  // One bit for each layer: 1 << 2 asks for layer 2 alone. In the table, shape -1 stands for no
  // hit.
  const uint32_t ALL = ~0u;
  const float slope = std::sqrt(0.5f);
  const struct {
    const char* name;
    Vec2 start, end;
    uint32_t layers;
    int shape;
    Vec2 point, normal;
  } cases[] = {
      {"the nearer of two, past a trigger", {0, 0}, {30, 0}, ALL, disc, {8, 0}, {-1, 0}},
      {"only the layer asked for", {0, 0}, {30, 0}, 1 << 2, box, {19, 0}, {-1, 0}},
      {"from inside a disc: the next", {10, 0}, {30, 0}, ALL, box, {19, 0}, {-1, 0}},
      {"from inside a box: the next", {20, 0}, {0, 0}, ALL, disc, {12, 0}, {1, 0}},
      {"too short", {0, 0}, {7.9f, 0}, ALL, -1, {}, {}},
      {"behind the start", {0, 0}, {-30, 0}, ALL, -1, {}, {}},
      {"a turned box", {0.5f, 30}, {0.5f, 10}, ALL, diamond, {0.5f, 20 + 1.4142f - 0.5f}, {slope, slope}},
      {"a line from above", {0, 0}, {0, -20}, ALL, line, {0, -10}, {0, 1}},
      {"a line from below", {0, -20}, {0, 0}, ALL, line, {0, -10}, {0, -1}},
  };
  for (const auto& test : cases) {
    const std::optional<RayHit> hit = world.CastRay(test.start, test.end, test.layers);
    ASSERT_EQ(hit ? hit->shape : -1, test.shape) << test.name;
    // A miss has no point or normal to compare.
    if (!hit) continue;
    EXPECT_NEAR((hit->point - test.point).Length(), 0, 0.001) << test.name;
    EXPECT_NEAR((hit->normal - test.normal).Length(), 0, 0.001) << test.name;
  }
}

}  // namespace
