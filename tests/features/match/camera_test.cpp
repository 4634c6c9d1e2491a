#include "features/match/pitch/position_indicator_controller.h"
#include "model/account/settings_records.h"
#include "tests/features/match/match_fixture.h"

namespace {

struct CameraTest : MatchTest {
  static Vec2 Rest(Vec2 ball) {
    Ball().SetPosition(ball, true);
    Wait(6);
    return MatchCameraController::instance->GetNode().GetPosition().XY();
  }
  static void ExpectNear(Vec2 place, Vec2 expected) {
    EXPECT_NEAR(place.x, expected.x, 0.01f);
    EXPECT_NEAR(place.y, expected.y, 0.01f);
  }
};

TEST_F(CameraTest, AMatchOpensOnTheWholeField) {
  const struct {
    const char* map;
    float zoom;
  } cases[] = {{"StreetballMapX1", 35}, {"RealSoccerMapX6", 55}, {"JapanMapX4", 33}, {"JapanMapX8", 36.3f}};
  for (const auto& c : cases) {
    OpenMatch(c.map);
    EXPECT_FLOAT_EQ(MatchCameraController::instance->GetCameraZoom(), c.zoom) << c.map;
    activity->GetSceneRoot()->Destroy();
    Loop::Frame(0);
  }
  OpenMatch("StreetballMapX1");
  auto& camera = *MatchCameraController::instance;
  camera.StartInitAnim(false);
  Wait(3.1f);
  EXPECT_EQ(camera.GetCameraZoom(), UserSettings::DEFAULT_CAMERA_ZOOM);
  camera.SetCameraZoom(30);
  camera.StartInitAnim(false);
  Wait(1);
  EXPECT_EQ(camera.GetCameraZoom(), 30) << "only once";
}

TEST_F(CameraTest, FollowsTheBallAndMeWithinTheField) {
  OpenMatch("LeagueMapX3");
  auto& camera = *MatchCameraController::instance;
  const Vec2 area = World().GetPitch().playerAreaSize;
  const Vec2 view{34 * 16 / 9.f, 34};
  const Vec2 end = (area - view) / 2 + area / 4;
  camera.SetTargets(&Ball(), nullptr);
  ExpectNear(Rest({10, 5}), {10, 5});
  ExpectNear(Rest({500, 500}), end);
  ExpectNear(Rest({-500, -500}), -end);

  camera.SetTargets(&Ball(), &Me());
  Me().SetPosition({0, 0});
  ExpectNear(Rest({20, 10}), {10, 5});
  // Too far apart to be on the screen together: closer to me.
  ExpectNear(Rest({60, 10}), {30 * 0.25f, 5});
  Me().GetMatchPlayer()->isPenalized = true;
  ExpectNear(Rest({20, 10}), {20, 10});
}

TEST(PositionIndicatorTest, StandsAtTheEdgeAndPointsOutwards) {
  using Place = PositionIndicatorController::Place;
  const struct {
    Vec2 target;
    std::optional<Place> place;
  } cases[] = {{{-5, -5}, Place{{0, 0}, 0}},
               {{-5, 300}, Place{{0, 300}, -45}},
               {{-5, 900}, Place{{0, 720}, -90}},
               {{600, 900}, Place{{600, 720}, -135}},
               {{2000, 900}, Place{{1280, 720}, -180}},
               {{2000, 300}, Place{{1280, 300}, -225}},
               {{2000, -5}, Place{{1280, 0}, -270}},
               {{600, -5}, Place{{600, 0}, -315}},
               {{600, 300}, std::nullopt},
               {{0, 300}, std::nullopt},
               {{600, 0}, std::nullopt}};
  for (const auto& c : cases) {
    EXPECT_EQ(PositionIndicatorController::FindPlace(c.target, {1280, 720}), c.place)
        << c.target.x << " " << c.target.y;
  }
}

}  // namespace
