/*
 * Drives the offline practice scene through the events it listens to, and checks what becomes of
 * the ball, the field's lines, the player and the map. Wait lets the match run between an event
 * and the checks that depend on it.
 */
#include "offline/game_play_test_activity.h"

#include "match/ball_controller.h"
#include "match/midfield_controller.h"
#include "match/player_controller.h"
#include "model/map_types.h"
#include "tests/match/match_fixture.h"

namespace {

using Events = GamePlayTestEvents;

struct GamePlayTest : MatchTest {
  GamePlayTest() {
    Scenes::Load("GamePlayTestScene", SceneMode::SINGLE);
    Wait(0.1f);
  }
  static bool IsMarked() {
    return MapController::instance->GetMidfieldController()->Find<Node>("Lines").IsActive();
  }
};

TEST_F(GamePlayTest, AKickOffLastsUntilSomebodyTouchesTheBall) {
  Ball().SetPosition({10, 10}, false);
  BaseController::SendEvent(Events::EVENT_RED_SANTRA_CLICKED);
  // The ball is back in the centre at once, before any time has passed.
  EXPECT_EQ(Ball().GetPosition(), Vec2());
  Wait(0.1f);
  EXPECT_TRUE(IsMarked());
  Me().SetPosition({-2.5f, 0});
  Wait(0.1f);
  EXPECT_FALSE(IsMarked());
}

TEST_F(GamePlayTest, AnotherFieldKeepsMySide) {
  BaseController::SendEvent(Events::EVENT_ADD_ME_BLUE_CLICKED);
  BaseController::SendEvent(Events::EVENT_MAP_MODE_CHANGED, EventData::Of(MapMode::FUTSAL));
  Wait(0.5f);
  // The change takes a while: after half a second the old player is gone and the new one isn't
  // there yet.
  EXPECT_FALSE(PlayerController::GetMe());
  Wait(1);
  EXPECT_EQ(MapController::instance->GetMap()->GetName(), "FutsalMapX2");
  EXPECT_EQ(Me().GetTeam(), Team::BLUE);
  EXPECT_EQ(PlayerController::ALL.size(), 1u);

  // Not every mode has every size.
  BaseController::SendEvent(Events::EVENT_MAP_MODE_CHANGED, EventData::Of(MapMode::REAL_SOCCER));
  Wait(1.5f);
  // The size is still X2, which this mode lacks, so there is no map until X4 is chosen. My side
  // outlasts even that gap.
  EXPECT_FALSE(MapController::instance);
  BaseController::SendEvent(Events::EVENT_MAP_SIZE_CHANGED, EventData::Of(MapSize::X4));
  Wait(1.5f);
  EXPECT_EQ(MapController::instance->GetMap()->GetName(), "RealSoccerMapX4");
  EXPECT_EQ(Me().GetTeam(), Team::BLUE);
}

}  // namespace
