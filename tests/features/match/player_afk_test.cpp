#include "core/controller/telling.h"
#include "features/match/pitch/player_afk_controller.h"
#include "model/match/types.h"
#include "model/rooms/records.h"
#include "tests/features/match/match_fixture.h"
#include "ui/toast.h"

namespace {

constexpr int UNTIL_ASLEEP = PlayerAfkController::MAX_AFK_FRAMES - PlayerAfkController::AFK_WARNING_FRAMES;

// A public room. Nobody presses anything but what the test says.
struct PlayerAfkTest : MatchTest {
  void Open(bool isPublic) {
    if (isPublic) known.publicRoom = std::make_shared<PublicRoom>();
    OpenMatch("LeagueMapX3");
    for (SimPlayer& player : World().players) player.input = SimInput();
    GetMatch()->SetGameState(GameState::PLAYING, Team::NONE);
  }
  static void Steps(int count) {
    for (int i = 0; i < count; i++) Loop::Frame(TestFinger::FRAME);
  }
  static bool IsAsleep(PlayerController& player) {
    return player.GetNode().GetComponent<PlayerAfkController>()->IsAfk();
  }
  static int CountMarkers() {
    int count = 0;
    for (Node* root : Scenes::GetActive().GetRoots()) count += root->GetName() == "AfkZzzItem";
    return count;
  }
};

TEST_F(PlayerAfkTest, WhoDoesNothingFallsAsleepAndIsAsked) {
  Open(true);
  PlayerController& other = *PlayerController::GetById(2);
  SimInput& mine = *World().FindPlayer(1)->input;
  mine.sprint = SprintState::DOWN;  // doesn't count
  Steps(UNTIL_ASLEEP - 2);
  EXPECT_FALSE(IsAsleep(Me()) || IsAsleep(other) || Toast::GetCurrent());
  World().FindPlayer(2)->input->kick = KickState::KICK;
  Steps(4);
  EXPECT_TRUE(IsAsleep(Me()) && Toast::GetCurrent());
  EXPECT_FALSE(IsAsleep(other));

  World().FindPlayer(2)->input->kick = KickState::UP;
  Steps(90);
  const int sleepers = int(World().players.size()) - 1;
  EXPECT_NEAR(CountMarkers(), 3 * sleepers, sleepers) << "one in 20 steps, for a second";

  mine.joystick = JoystickState::GetByXYValues(1, 0);
  Steps(1);
  EXPECT_FALSE(IsAsleep(Me()));
}

TEST_F(PlayerAfkTest, AGoalWakesUntilTheNextTwentySeconds) {
  Open(true);
  Steps(UNTIL_ASLEEP + 2);
  ASSERT_TRUE(IsAsleep(Me()));
  GetMatch()->SetGameState(GameState::GOAL, Team::RED);
  Steps(2);
  EXPECT_FALSE(IsAsleep(Me()));
  GetMatch()->SetGameState(GameState::PLAYING, Team::NONE);
  Steps(UNTIL_ASLEEP + 2);
  EXPECT_FALSE(IsAsleep(Me())) << "only activity begins the count anew";
  SimInput& mine = *World().FindPlayer(1)->input;
  mine.kick = KickState::KICK;
  Steps(2);
  mine.kick = KickState::UP;
  Steps(UNTIL_ASLEEP + 2);
  EXPECT_TRUE(IsAsleep(Me()));
}

TEST_F(PlayerAfkTest, ElsewhereNobodyIsWatched) {
  Open(false);
  Steps(UNTIL_ASLEEP + 10);
  EXPECT_FALSE(IsAsleep(Me()) || Toast::GetCurrent());
}

}  // namespace
