#include "features/match/client_controller.h"

#include "features/match/hud/ping_layout.h"
#include "features/match/pitch/ball_fx_controller.h"
#include "tests/features/match/server_match_screen_test.h"
#include "tests/support/event_ear.h"

namespace {

using ClientControllerTest = ServerMatchScreenTest;

TEST_F(ClientControllerTest, IObeyAtOnceAndAllSeeTheSame) {
  Play(8);
  ASSERT_EQ(GetGameState(), GameState::SANTRA);
  ASSERT_EQ(PlayerController::ALL.size(), 2u);
  EventEar& ear = EventEar::Listen({{BallFxController::EVENT_KICK_SOUND_PLAYED, "kick"}});

  const Vec2 start = PlayerController::GetMe()->GetPosition();
  Keyboard::FeedDown({.key = Key::RIGHT});
  Keyboard::FeedDown({.key = Key::SPACE});
  Play(0.15f);
  EXPECT_GT(PlayerController::GetMe()->GetPosition().x, start.x + 0.3f);
  Play(2);
  Keyboard::FeedUp({.key = Key::RIGHT});
  Keyboard::FeedUp({.key = Key::SPACE});
  EXPECT_EQ(GetGameState(), GameState::PLAYING);
  EXPECT_EQ(ear.Take(), "kick ");

  const Vec2 place = PlayerController::GetById(2)->GetPosition();
  blueJoystick = JoystickState::GetByXYValues(0, 1);
  Play(0.5f);
  EXPECT_GT(PlayerController::GetById(2)->GetPosition().y, place.y + 3);
  blueJoystick = JoystickState::UP;
  Play(1);
  for (int id : {1, 2}) EXPECT_EQ(PlayerController::GetById(id)->GetPosition(), OnServer(id).position) << id;
  const Prediction::Counts& counts = ClientController::instance->GetPrediction().GetCounts();
  EXPECT_GT(counts.confirmed, 5 * counts.corrected);
}

TEST_F(ClientControllerTest, WhoLooksAtAnotherProgramIsStillInTheMatch) {
  Play(8);
  Loop::SetPaused(true);
  Play(6, true);
  blueJoystick = JoystickState::GetByXYValues(0, 1);
  Play(0.5f, true);
  blueJoystick = JoystickState::UP;
  EXPECT_NE(PlayerController::GetById(2)->GetPosition(), OnServer(2).position);

  Loop::SetPaused(false);
  Play(1);
  EXPECT_TRUE(GameSocketManager::GetInstance()->IsConnected());
  for (int id : {1, 2}) EXPECT_EQ(PlayerController::GetById(id)->GetPosition(), OnServer(id).position) << id;
  Keyboard::FeedDown({.key = Key::UP});
  const float y = OnServer(1).position.y;
  Play(0.5f);
  Keyboard::FeedUp({.key = Key::UP});
  EXPECT_GT(OnServer(1).position.y, y + 1) << "and my steps count at once";
}

struct BadLineTest : ServerMatchScreenTest {
  BadLineTest() : ServerMatchScreenTest(true) {}
};

TEST_F(BadLineTest, ThePingGrowsWithTheSilenceOfADeadOne) {
  Play(2);
  const Label& ping = Get<PingLayout>()->Find<Label>("ValueText");
  EXPECT_EQ(ping.GetColor(), PingLayout::LOW_PING_COLOR);
  GameSocketManager::GetInstance()->SetLine({.loss = 1});
  EXPECT_TRUE(WaitFor([&] { return ping.GetColor() == PingLayout::HIGH_PING_COLOR; }, [&] { Play(0.1f); }));
  EXPECT_TRUE(GameSocketManager::GetInstance()->IsConnected()) << "and before it is given up";
}

}  // namespace
