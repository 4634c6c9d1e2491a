#include "match_sim/pitch.h"

#include <gtest/gtest.h>

#include <random>
#include <set>

#include "match_sim/arc_collider.h"
#include "match_sim/match_world.h"
#include "physics/rotate.h"

namespace {

uint32_t GetMask(GameObjectLayer layer) { return 1u << int(layer); }

TEST(Pitch, HasThePartsThatItsRulesLookFor) {
  for (const MapType* map : MapType::ALL) {
    SCOPED_TRACE(map->name);
    const Pitch pitch = Pitch::Create(map);
    std::vector<std::string> paths = {"BallArea/SizeIndicator", "PlayerArea/SizeIndicator"};
    for (int goal = 1; goal <= map->GetTeamCount(); goal++) {
      for (const char* part : {"", "/Bg", "/TopPost", "/BottomPost", "/GoalLine/Trigger"}) {
        paths.push_back("Goals/Goal" + std::to_string(goal) + part);
      }
    }
    if (!map->mapMode->isFFA) {
      paths.insert(paths.end(), {"Midfield", "Midfield/Lines/Top", "Midfield/RedArc", "Midfield/BlueArc"});
      for (const char* part : {"PenaltyArea", "PenaltyArea/Box", "PenaltyArea/Box/Bg", "PenaltyArea/OutSpot",
                               "DefenceArea", "DefenceArea/Bg"}) {
        paths.push_back(std::string("Red") + part);
        paths.push_back(std::string("Blue") + part);
      }
      paths.push_back("FieldLines/RedPenaltyArea/Box");
      paths.push_back("FieldLines/BluePenaltyArea/Box");
    }
    for (const std::string& path : paths) EXPECT_TRUE(pitch.Find(path)) << path;
    // A painted circle goes with a solid one.
    EXPECT_EQ(!pitch.Find("FieldLines/RedPenaltyArea/Circle"), !pitch.Find("RedPenaltyArea/Circle"));
  }
}

TEST(Pitch, IsTheSameForAllSides) {
  for (const MapType* map : MapType::ALL) {
    SCOPED_TRACE(map->name);
    MatchWorld world(map);
    auto see = [&](float degrees, uint32_t layers) {
      const std::optional<RayHit> hit = world.CastRay({}, Rotate({200, 0}, degrees), layers);
      return hit ? hit->point.Length() : 0;
    };
    const int teams = map->GetTeamCount();
    for (GameObjectLayer layer :
         {GameObjectLayer::DEFAULT, GameObjectLayer::BALL_AREA, GameObjectLayer::PLAYER_AREA}) {
      const uint32_t mask = GetMask(layer);
      for (float degrees = 0.5f; degrees < 360; degrees += 3) {
        EXPECT_NEAR(see(degrees, mask), see(-degrees, mask), 0.05) << int(layer) << " at " << degrees;
        EXPECT_NEAR(see(degrees, mask), see(degrees + 360.f / float(teams), mask), 0.05)
            << int(layer) << " at " << degrees;
      }
    }
    for (const PitchPart& red : world.GetPitch().parts) {
      if (!red.path.starts_with("Red")) continue;
      const PitchPart* blue = world.GetPitch().Find("Blue" + red.path.substr(3));
      ASSERT_TRUE(blue) << red.path;
      EXPECT_EQ(blue->position, (Vec2{-red.position.x, red.position.y})) << red.path;
      EXPECT_EQ(blue->size, red.size) << red.path;
      EXPECT_EQ(blue->radius, red.radius) << red.path;
    }
  }
}

// Shoots in all directions at top speed, and now and then into a goal from close by.
void ShootAround(MatchWorld& world, int tick, std::mt19937& random) {
  const std::vector<PitchGoal>& goals = world.GetPitch().goals;
  const float angle = float(random() % 6283) / 1000;
  world.ball.velocity = {480 * std::cos(angle), 480 * std::sin(angle)};
  if (tick % 900 == 0) {
    const Vec2 goal = goals[tick / 900 % goals.size()].position;
    world.ball.position = goal * 0.5f;
    world.ball.velocity = goal * (50 / goal.Length());
  }
}

TEST(Pitch, HoldsTheBallAndCountsItInTheGoals) {
  for (const MapType* map : MapType::ALL) {
    // The others are played on the same fields, some with a slower ball.
    if (map->gameMode != GameMode::CLASSIC || map->mapMode == MapMode::JAPAN_ELIMINATION) continue;
    SCOPED_TRACE(map->name);
    MatchWorld world(map);
    std::set<std::string> goals;
    world.onEvent = [&](const MatchEvent& event) {
      if (event.part && event.part->path.ends_with("/GoalLine/Trigger")) goals.insert(event.part->path);
    };
    const Vec2 end = world.GetPitch().playerAreaSize * 0.5f;
    std::mt19937 random(map->id);
    for (int tick = 0; tick < 2 * 60 * MatchWorld::FRAME_RATE; tick++) {
      if (tick % 45 == 0) ShootAround(world, tick, random);
      world.TickBall();
      world.StepPhysics();
      const Vec2 at = world.ball.position;
      ASSERT_TRUE(std::abs(at.x) < end.x && std::abs(at.y) < end.y) << tick << ": " << at.x << ", " << at.y;
    }
    EXPECT_EQ(goals.size(), size_t(map->GetTeamCount()));
  }
}

TEST(Pitch, HasAFreePlaceForEveryPlayerAtAKickOff) {
  SimPower giant;
  giant.playerSize = 1.5f;  // the biggest that the stats give
  for (const MapType* map : MapType::ALL) {
    SCOPED_TRACE(map->name);
    MatchWorld world(map);
    const int size = map->GetTeamSize();
    for (int id = 0; id < map->GetPlayerSize(); id++) {
      world.PlaceForKickOff(world.AddPlayer(id, Team(1 + id / size), giant), size, id % size);
    }
    const std::vector<SimPlayer> before = world.players;
    world.SetGameState(GameState::SANTRA, Team::RED);
    for (int tick = 0; tick < 10; tick++) world.Tick();
    for (size_t i = 0; i < before.size(); i++) EXPECT_EQ(world.players[i].position, before[i].position) << i;
    EXPECT_EQ(world.ball.position, Vec2{});
  }
}

TEST(Pitch, PlacesTeamsForAKickOff) {
  const Pitch pitch = Pitch::Create(MapType::LEAGUE_CLASSIC_6V6);
  const float column = pitch.ballAreaSize.x / 16, row = pitch.ballAreaSize.y / 8;
  const struct {
    int size, index, column, row;
  } cases[] = {
      {1, 0, 3, 0}, {2, 0, 3, 0}, {2, 1, 5, 0},  {2, 2, 0, 0}, {3, 1, 5, 2}, {3, 2, 5, -2}, {4, 3, 5, 0},
      {5, 4, 7, 0}, {6, 4, 7, 2}, {6, 5, 7, -2}, {7, 6, 7, 0}, {8, 7, 0, 0}, {6, -1, 0, 0},
  };
  for (const auto& test : cases) {
    const Vec2 blue = pitch.GetKickOffPlace(Team::BLUE, test.size, test.index);
    const Vec2 red = pitch.GetKickOffPlace(Team::RED, test.size, test.index);
    EXPECT_EQ(blue, (Vec2{float(test.column) * column, float(test.row) * row})) << test.size << test.index;
    EXPECT_EQ(red, (Vec2{-blue.x, blue.y})) << test.size << test.index;
  }
}

TEST(ArcCollider2D, GivesThePointsOfCirclesAndSlices) {
  ArcCollider2D arc;
  std::vector<Vec2> points = arc.getPoints();
  ASSERT_EQ(points.size(), 25u);
  EXPECT_EQ(points[0], (Vec2{3, 0}));
  EXPECT_NEAR((points[6] - Vec2{0, 3}).Length(), 0, 0.001);
  EXPECT_NEAR((points[24] - points[0]).Length(), 0, 0.001);

  arc.pizzaSlice = true;
  EXPECT_EQ(arc.getPoints().size(), 25u);  // a full circle has no tip
  arc.totalAngle = 90;
  points = arc.getPoints();
  ASSERT_EQ(points.size(), 27u);
  EXPECT_EQ(points.front(), Vec2{});
  EXPECT_EQ(points.back(), Vec2{});

  arc.smoothness = -1;
  arc.pizzaSlice = false;
  EXPECT_TRUE(arc.getPoints().empty());
}

}  // namespace
