#include "features/match/pitch/field_area_controller.h"
#include "features/match/pitch/goal_controller.h"
#include "features/match/pitch/midfield_controller.h"
#include "tests/features/match/match_fixture.h"

namespace {

TEST_F(MatchTest, EveryMapHoldsWhatOthersLookUp) {
  std::string complaints;
  const int listener = Log::AddListener([&](LogType type, const std::string& text) {
    if (type != LogType::INFO) complaints += text + "\n";
  });
  ASSERT_EQ(MapType::ALL.size(), 66u);
  MatchRun run(MapType::ALL.front());
  MapController& controller = MapController::Create(nullptr, run);
  for (const MapType* map : MapType::ALL) {
    SCOPED_TRACE(map->name);
    run.ChangeMap(map);
    controller.CreateMap();
    const Node& node = *controller.GetMap();
    EXPECT_EQ(node.GetName(), map->prefabName);
    for (const char* path : {"BallArea/SizeIndicator", "PlayerArea/SizeIndicator"}) {
      EXPECT_TRUE(node.FindChild(path)) << path;
    }
    for (int goal = 1; goal <= map->GetTeamCount(); goal++) {
      const std::string path = "Goals/Goal" + std::to_string(goal);
      for (const char* part : {"/Bg", "/TopPost", "/BottomPost"})
        EXPECT_TRUE(node.FindChild(path + part)) << path;
      EXPECT_EQ(node.FindChild(path)->GetComponent<GoalController>()->GetId(), goal);
    }
    const bool isFFA = map->mapMode->isFFA;
    EXPECT_EQ(controller.GetRedGoalController() == nullptr, isFFA);
    EXPECT_EQ(controller.GetRedPenaltyAreaController() == nullptr, isFFA);
    EXPECT_EQ(controller.GetBlueDefenceAreaController() == nullptr, isFFA);
    EXPECT_EQ(controller.GetMidfieldController() == nullptr, isFFA && map->mapSize != MapSize::X2);
    if (!isFFA) {
      const Node *circle = node.FindChild("FieldLines/RedPenaltyArea/Circle"),
                 *box = node.FindChild("FieldLines/RedPenaltyArea/Box");
      ASSERT_TRUE(box);
      const bool isRound = circle && map->gameMode == GameMode::CLASSIC;
      EXPECT_EQ(box->IsActive(), !isRound);
      if (circle) {
        EXPECT_EQ(circle->IsActive(), isRound);
      }
    }
    Loop::Frame(TestFinger::FRAME);
  }
  Log::RemoveListener(listener);
  EXPECT_EQ(complaints, "");
}

TEST_F(MatchTest, AnotherMapSizeKeepsPlayersAndBall) {
  OpenMatch("StreetballMapX2");
  Ball().SetPosition({7, 3}, true);
  const Vec2 place = Me().GetPosition();
  Run().ChangeMap(MapType::STREETBALL_CLASSIC_4V4);
  MapController::instance->CreateMap();
  EXPECT_EQ(MapController::instance->GetMap()->GetName(), "StreetballMapX4");
  EXPECT_EQ(Me().GetPosition(), place);
  EXPECT_EQ(Ball().GetPosition(), Vec2(7, 3));
  Tick();
}

}  // namespace
