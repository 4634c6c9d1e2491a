// What is heard, felt and seen of a match: once for each thing that really happens.
#include "core/device/audio_manager.h"
#include "engine/platform.h"
#include "features/match/pitch/ball_fx_controller.h"
#include "tests/features/match/match_fixture.h"

namespace {

std::string sHeard;

struct EffectsTest : MatchTest {
  EffectsTest() {
    sHeard.clear();
    AudioManager::sOnPlay = [](const AudioType* audioType) {
      if (!audioType->IsMusic()) sHeard += std::string(audioType->fileName) + " ";
    };
  }
  ~EffectsTest() override { AudioManager::sOnPlay = play; }

  void OpenMatch(const std::string& map) {
    MatchTest::OpenMatch(map);
    sHeard.clear();  // the stadium
  }
  static void Press(int inputId, KickState kick) {
    World().FindPlayer(GetMyPlayerId())->input = SimInput{.id = inputId, .kick = kick};
    Tick();
  }
  static std::string Heard() { return std::exchange(sHeard, ""); }

  void (*const play)(const AudioType*) = AudioManager::sOnPlay;
};

TEST_F(EffectsTest, AKickSoundsOnceHoweverOftenItsTickIsRunAgain) {
  OpenMatch("LeagueMapX3");
  Ball().SetPosition(Me().GetPosition() + Vec2{3.4f, 0}, true);
  MatchState before;
  World().Save(&before);
  const int felt = Platform::GetPlayedCount(Haptic::LIGHT);
  Press(1, KickState::KICK);
  EXPECT_GT(Ball().GetSpeed(), 0);
  EXPECT_EQ(Heard(), "kick ");

  for (int correction = 0; correction < 3; correction++) {
    for (int frame = 0; frame < 5; frame++) Loop::Frame(TestFinger::FRAME);
    Run().Restore(before);
    Press(1, KickState::KICK);
    EXPECT_GT(Ball().GetSpeed(), 0);
  }
  EXPECT_EQ(Heard(), "");
  EXPECT_EQ(Platform::GetPlayedCount(Haptic::LIGHT), felt + 1);

  before.frame += 15;
  Run().Restore(before);
  Press(2, KickState::POWER_KICK);
  EXPECT_EQ(Heard(), "power_kick ") << "15 ticks later, with a new input";
  Run().Restore(before);
  Press(3, KickState::KICK);
  EXPECT_EQ(Heard(), "") << "in the same tick";
}

TEST_F(EffectsTest, APowerKickOfEqualPlayersIsAKickToTheEar) {
  OpenMatch("LEAGUE_EQUAL_3V3");
  Ball().SetPosition(Me().GetPosition() + Vec2{3.4f, 0}, true);
  Press(1, KickState::POWER_KICK);
  EXPECT_EQ(Heard(), "kick ");
}

TEST_F(EffectsTest, PostsNetsAndWallsAnswerByTheSpeedOfTheBall) {
  OpenMatch("LeagueMapX3");
  const Vec2 post = MapController::instance->GetBlueGoalTopPostPosition();
  const Vec2 net = MapController::instance->GetBlueGoalPosition();
  const Vec2 wall{0, MapController::instance->GetBallAreaHeight() / 2};
  const struct {
    Vec2 from, velocity;
    const char* heard;
  } shots[] = {{post - Vec2{3, 0}, {60, 0}, "hit_goal_post_fast "},
               {post - Vec2{3, 0}, {8, 0}, "hit_goal_post_slow "},
               {post - Vec2{3, 0}, {4, 0}, ""},
               {net, {40, 0}, "ball_hit_wall "},
               {wall - Vec2{0, 3}, {0, 40}, "ball_hit_wall "},
               {wall - Vec2{0, 3}, {0, 6}, ""}};
  for (const auto& shot : shots) {
    SCOPED_TRACE(shot.heard + std::to_string(shot.velocity.Length()));
    Ball().SetPosition(shot.from, true);
    Ball().SetVelocity(shot.velocity);
    for (int i = 0; i < 60; i++) Tick();
    EXPECT_EQ(Heard(), shot.heard);
    Wait(0.6f);
  }
}

}  // namespace
