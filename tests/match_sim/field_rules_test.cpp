// The ball by itself, set pieces, and who may be where.
#include <gtest/gtest.h>

#include <random>

#include "match_sim/match_world.h"

namespace {

const JoystickState* const RIGHT = &JoystickState::STATES[8];
const JoystickState* const LEFT = &JoystickState::STATES[24];

void RunTicks(MatchWorld& world, int ticks) {
  for (int i = 0; i < ticks; i++) world.Tick();
}

SimPlayer& Add(MatchWorld& world, int id, Team team, Vec2 position,
               const JoystickState* stick = JoystickState::UP) {
  SimPlayer& player = world.AddPlayer(id, team, {});
  player.position = position;
  player.input = SimInput{1, stick};
  return player;
}

TEST(FieldRules, TheBallFollowsTheMap) {
  const struct {
    const MapType* map;
    float speed;  // of a ball at 100 after a tick
    float radius;
  } cases[] = {{MapType::STREETBALL_CLASSIC_1V1, 99, 1}, {MapType::STREETBALL_EQUAL_1V1, 55, 1},
               {MapType::JAPAN_CLASSIC_V5, 99.5f, 1},    {MapType::JAPAN_ELIMINATION_CLASSIC_V5, 99.5f, 1},
               {MapType::FUTSAL_CLASSIC_3V3, 99, 0.7f},  {MapType::HEAVY_BALL_CLASSIC_1V1, 99, 1}};
  for (const auto& test : cases) {
    MatchWorld world(test.map);
    world.ball.velocity = {100, 0};
    world.TickBall();
    EXPECT_NEAR(world.ball.velocity.x, test.speed, 1e-4) << test.map->name;
    EXPECT_FLOAT_EQ(world.ball.radius, test.radius) << test.map->name;
  }
}

TEST(FieldRules, AHeavyBallIsHardToPushAndAsEasyToKick) {
  auto push = [](const MapType* map, KickState kick) {
    MatchWorld world(map);
    Add(world, 1, Team::RED, {-3.2f, 0}, RIGHT).input->kick = kick;
    RunTicks(world, 30);
    return world.ball.position.x;
  };
  EXPECT_GT(push(MapType::LEAGUE_CLASSIC_3V3, KickState::UP), 2);
  EXPECT_LT(push(MapType::HEAVY_BALL_CLASSIC_3V3, KickState::UP), 0.5);
  EXPECT_NEAR(push(MapType::HEAVY_BALL_CLASSIC_3V3, KickState::KICK),
              push(MapType::LEAGUE_CLASSIC_3V3, KickState::KICK), 0.1);
}

TEST(FieldRules, SetPiecesHaveTheirPlaces) {
  const MapType* map = MapType::REAL_SOCCER_CLASSIC_4V4;
  const Vec2 half = Pitch::Create(map).ballAreaSize * 0.5f;
  const float spot = Pitch::Create(map).Find("BluePenaltyArea/OutSpot")->position.x;
  const struct {
    const GameState* state;
    Team team;
    Vec2 from, to;
  } cases[] = {
      {GameState::TOUCH, Team::RED, {12, 30}, {12, half.y + 1}},
      {GameState::TOUCH, Team::BLUE, {12, -30}, {12, -half.y - 1}},
      {GameState::TOUCH, Team::BLUE, {12, 0}, {12, -half.y - 1}},
      {GameState::OUT, Team::RED, {-70, 20}, {-spot, 0}},
      {GameState::OUT, Team::BLUE, {70, 20}, {spot, 0}},
      {GameState::CORNER, Team::RED, {70, 20}, {half.x - 1, half.y - 1}},
      {GameState::CORNER, Team::BLUE, {-70, -20}, {1 - half.x, 1 - half.y}},
  };
  for (const auto& test : cases) {
    MatchWorld world(map);
    world.ball = {
        {.position = test.from, .velocity = {20, 20}, .spin = 5}, world.ball.radius, world.ball.mass};
    world.SetGameState(test.state, test.team);
    // Nobody pushes it away, wherever they come from.
    Add(world, 1, test.team, test.to - Vec2{8, 0}, RIGHT);
    RunTicks(world, 60);
    EXPECT_EQ(world.ball.position, test.to)
        << test.state->name << " from " << test.from.x << ", " << test.from.y;
    EXPECT_GT(world.players[0].position.x, test.to.x - 3.2f);
  }
}

TEST(FieldRules, NoBallLeavesTheLinesUnnoticed) {
  std::mt19937 random(3);
  MatchWorld world(MapType::REAL_SOCCER_CLASSIC_4V4);
  const Vec2 half = world.GetPitch().ballAreaSize * 0.5f;
  for (int shot = 0; shot < 300; shot++) {
    bool isSeen = false;
    world.onEvent = [&](const MatchEvent& event) {
      if (!event.part || !event.part->isTrigger) return;
      const Vec2 at = world.ball.position;
      const bool isOut = std::abs(at.x) > half.x || std::abs(at.y) > half.y;
      isSeen |= isOut && (event.type == MatchEvent::Type::LEFT || event.part->path.starts_with("Goals"));
    };
    const float angle = float(random() % 6283) / 1000, speed = 80 + float(random() % 400);
    world.ball.position = {float(random() % 120) - 60, float(random() % 60) - 30};
    world.ball.velocity = {speed * std::cos(angle), speed * std::sin(angle)};
    auto isOutWholly = [&] {
      const Vec2 at = world.ball.position;
      return std::abs(at.x) > half.x + world.ball.radius || std::abs(at.y) > half.y + world.ball.radius;
    };
    for (int tick = 0; tick < 120 && !isOutWholly(); tick++) world.StepPhysics();
    ASSERT_EQ(isSeen, isOutWholly()) << "shot " << shot << " ends at " << world.ball.position.x << ", "
                                     << world.ball.position.y;
  }
}

TEST(FieldRules, OpponentsKeepAwayFromASetPiece) {
  // In the open, behind the ball at the wall, in the corner behind it, and right on it.
  for (Vec2 offset : {Vec2{-3, -3}, {1, 5}, {6, 6}, {0, 0}}) {
    for (const GameState* state : {GameState::TOUCH, GameState::CORNER}) {
      MatchWorld world(MapType::REAL_SOCCER_CLASSIC_4V4);
      world.ball.position = {40, 30};
      world.SetGameState(state, Team::RED);
      const Vec2 ball = world.ball.position;
      Add(world, 1, Team::BLUE, ball + offset);
      world.SetGameState(state, Team::RED);
      RunTicks(world, 30);
      const float radius =
          state == GameState::TOUCH ? MatchWorld::TOUCH_AREA_RADIUS : MatchWorld::OUT_CORNER_AREA_RADIUS;
      const Vec2 at = world.players[0].position, end = world.GetPitch().playerAreaSize * 0.5f;
      EXPECT_GT((at - ball).Length(), radius + 1.9f) << state->name << " " << offset.x;
      EXPECT_TRUE(std::abs(at.x) < end.x - 1.9f && std::abs(at.y) < end.y - 1.9f) << at.x << ", " << at.y;
    }
  }
}

TEST(FieldRules, TheKickingTeamAloneReachesTheBallAtAKickOff) {
  for (Team kicking : {Team::RED, Team::BLUE}) {
    MatchWorld world(MapType::LEAGUE_CLASSIC_3V3);
    Add(world, 1, Team::RED, {-24, 0}, RIGHT);
    Add(world, 2, Team::BLUE, {24, 0}, LEFT);
    world.SetGameState(GameState::SANTRA, kicking);
    int first = 0;
    world.onEvent = [&](const MatchEvent& event) {
      if (event.type == MatchEvent::Type::TOUCHED && event.playerId >= 0 && !first) first = event.playerId;
    };
    const float ring = -world.GetPitch().Find("Midfield/RedArc")->points[0].y;
    RunTicks(world, 90);
    EXPECT_EQ(first, int(kicking));
    const Vec2 other = world.players[kicking == Team::RED ? 1 : 0].position;
    EXPECT_NEAR(other.Length(), ring + 2, 0.2);
    world.SetGameState(GameState::PLAYING, Team::NONE);
    RunTicks(world, 60);
    EXPECT_LT(world.players[kicking == Team::RED ? 1 : 0].position.Length(), ring);
  }
}

TEST(FieldRules, AreasHoldOnlySoManyOfTheirTeam) {
  const struct {
    const MapType* map;
    const FieldArea* (MatchWorld::*getArea)(Team) const;
    size_t limit;
  } cases[] = {{MapType::LEAGUE_CLASSIC_6V6, &MatchWorld::GetDefenceArea, 3},
               {MapType::LEAGUE_CLASSIC_6V6, &MatchWorld::GetPenaltyArea, 2},
               {MapType::STREETBALL_CLASSIC_4V4, &MatchWorld::GetPenaltyArea, 2},  // round
               {MapType::STREETBALL_EQUAL_4V4, &MatchWorld::GetPenaltyArea, 2}};
  for (const auto& test : cases) {
    MatchWorld world(test.map);
    const FieldArea* area = (world.*test.getArea)(Team::RED);
    const PitchPart& part = area->GetPart();
    SCOPED_TRACE(test.map->name + (" " + part.path));
    const float front =
        part.position.x + (part.type == PitchPart::Type::CIRCLE ? part.radius : part.size.x / 2);
    // One after the other into the area, an opponent last.
    for (int id = 1; id <= int(test.limit) + 1; id++) {
      Add(world, id, Team::RED, {front + 4 * float(id), float(id) * 4.5f - 9}, LEFT);
    }
    Add(world, 9, Team::BLUE, {front + 4, -14}, LEFT);
    world.ball.position = {0, 30};
    for (int tick = 0; tick < 120; tick++) {
      world.Tick();
      // They stop inside, before they reach the wall.
      for (SimPlayer& player : world.players) {
        if (player.position.x < front - 4) player.input->joystick = JoystickState::UP;
      }
    }
    const int last = int(test.limit);
    EXPECT_EQ(area->insiders.size(), test.limit);
    EXPECT_TRUE(area->IsClosedTo(world.players[last]));
    EXPECT_FALSE(area->IsClosedTo(world.players[0]));
    EXPECT_FALSE(area->IsClosedTo(world.players[last + 1]));
    const Vec2 from = world.players[last].position - part.position;
    const bool isRound = part.type == PitchPart::Type::CIRCLE;
    EXPECT_GT(isRound ? from.Length() - part.radius : from.x - part.size.x / 2, 1.8f)
        << "the last one stays out";
    EXPECT_LT(world.players[last + 1].position.x, front) << "the opponent gets in";

    world.players[0].position = {0, 0};
    RunTicks(world, 60);
    EXPECT_FALSE(area->IsClosedTo(world.players[last])) << "a place is free";
    EXPECT_LT(world.players[last].position.x, front - 3);
  }
}

}  // namespace
