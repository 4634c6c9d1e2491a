#include "features/match/hud/fps_layout.h"
#include "features/match/match_events.h"
#include "features/match/pitch/ball_fx_controller.h"
#include "features/match/pitch/fans_controller.h"
#include "model/match/types.h"
#include "model/start/config_records.h"
#include "tests/features/match/match_fixture.h"

namespace {

struct FansTest : MatchTest {
  static std::vector<FansController*> GetStands() {
    std::vector<FansController*> stands;
    MapController::instance->GetMap()->Walk([&](Node& node) {
      if (auto* stand = node.GetComponent<FansController>()) stands.push_back(stand);
    });
    return stands;
  }
  static size_t CountFans() {
    size_t count = 0;
    for (const FansController* stand : GetStands())
      count += stand->IsActivated() ? stand->GetFans().size() : 0;
    return count;
  }
  // The highest of the left half (BLUE), of the right half (RED).
  static std::pair<float, float> GetExcitement() {
    float left = 0, right = 0;
    for (FansController* stand : GetStands()) {
      float& half = stand->GetFans().front().GetPlace().tx < 0 ? left : right;
      half = std::max(half, stand->FindExcitement());
    }
    return {left, right};
  }
};

TEST_F(FansTest, TheyGoAndComeBackAsTheSame) {
  OpenMatch("LeagueMapX3");
  const size_t count = CountFans();
  EXPECT_GT(count, 40u);
  SendEvent(EditControlsEvents::EVENT_SHOW_FANS_CHANGED, false);
  EXPECT_EQ(CountFans(), 0u);
  SendEvent(EditControlsEvents::EVENT_SHOW_FANS_CHANGED, true);
  EXPECT_EQ(CountFans(), count);
  SendEvent(FpsLayout::EVENT_BAD_FPS);
  EXPECT_EQ(CountFans(), 0u);
  known.config->isFansEnabled2 = false;
  SendEvent(EditControlsEvents::EVENT_SHOW_FANS_CHANGED, true);
  EXPECT_EQ(CountFans(), 0u) << "the player can't have what the configuration forbids";
}

TEST_F(FansTest, NobodyStandsOnTheField) {
  for (const char* map : {"StreetballMapX1", "RealSoccerMapX6", "JapanMapX5", "JapanMapX8"}) {
    SCOPED_TRACE(map);
    OpenMatch(map);
    const std::vector<Vec2>& outline = MapController::instance->GetPitch().playerAreaOutline;
    for (const FansController* stand : GetStands()) {
      for (const FanController& fan : stand->GetFans()) {
        const Vec2 place{fan.GetPlace().tx, fan.GetPlace().ty};
        bool isOutside = false;
        for (size_t i = 0; i < outline.size(); i++) {
          const Vec2 way = outline[(i + 1) % outline.size()] - outline[i];
          isOutside = isOutside || Dot(place - outline[i], {-way.y, way.x}) > 0;
        }
        ASSERT_TRUE(isOutside) << place.x << " " << place.y;
      }
    }
    activity->GetSceneRoot()->Destroy();
    Loop::Frame(TestFinger::FRAME);
  }
}

TEST_F(FansTest, TheyFollowTheirSide) {
  OpenMatch("LeagueMapX3");
  const Ref<Match> match = GetMatch();
  match->SetGameState(GameState::PLAYING, Team::NONE);
  EXPECT_EQ(GetExcitement(), std::pair(0.25f, 0.25f));
  SendEvent(BallFxController::EVENT_BALL_HIT_TO_GOAL_POST, Team::RED, 1.f);
  EXPECT_EQ(GetExcitement(), std::pair(0.25f, 1.f));
  match->SetGameState(GameState::GOAL, Team::BLUE);
  EXPECT_EQ(GetExcitement(), std::pair(1.f, 0.1f));
  match->SetGameState(GameState::TIME_IS_OVER, Team::NONE);
  Wait(0.6f);
  EXPECT_EQ(GetExcitement(), std::pair(0.25f, 0.25f)) << "a draw";
}

}  // namespace
