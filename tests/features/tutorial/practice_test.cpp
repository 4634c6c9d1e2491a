#include "core/device/preference_helper.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/match/pitch/player_controller.h"
#include "features/samples/sample_world.h"
#include "features/tutorial/practice_dialog.h"
#include "features/tutorial/tutorial_manager.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "net/mediator_socket_manager.h"
#include "tests/support/event_ear.h"
#include "tests/support/game_test.h"
#include "ui/activity_type.h"

namespace {

using State = TutorialState;

struct TutorialPracticeTest : GameTest {
  TutorialPracticeTest() {
    SignInSamplePlayer();
    MediatorSocketManager::sOnUnsent = [] { sSent++; };
    sSent = 0;
    BaseController::StartActivity(ActivityType::TUTORIAL_GAME_PLAY);
    Pass(0.1f);
  }
  static State GetState() { return TutorialManager::GetCurrentTutorialState(); }

  // Ten taps a second for as long as the step lasts. Returns its seconds.
  float Drum(State state, Vec2 place) {
    float seconds = 0;
    for (; GetState() == state && seconds < 10; seconds += 0.1f) {
      finger.Tap(place);
      Pass(0.1f - 2 * TestFinger::FRAME);
    }
    return seconds;
  }

  static inline int sSent = 0;
};

// Nobody misses a sentence by haste, and each step is done once.
TEST_F(TutorialPracticeTest, TakesItsTimeUnderAFingerThatDrums) {
  const Vec2 middle{1280, 720};
  EXPECT_GE(Drum(State::CHARACTER, middle), 2.8f);
  EXPECT_GE(Drum(State::CONTROLS, middle), 1.8f);
  EXPECT_GE(Drum(State::KICK_1, middle), 0.8f);

  const GamePadLayout& pad = *GamePadLayout::instance;
  EXPECT_GE(Drum(State::KICK_2, MiddleOf(pad.GetKickTransform())), 9.9f) << "the ball is far away";
  const Vec2 stick = MiddleOf(pad.GetJoystickContentTransform());
  finger.Press(stick);
  finger.MoveTo(stick + Vec2{200, 0});
  for (int frame = 0; frame < 300 && !PlayerController::GetMe()->IsBallInKickArea(); frame++) Pass(0.02f);
  finger.Release();
  const float seconds = Drum(State::KICK_2, MiddleOf(pad.GetKickTransform()));
  EXPECT_GE(seconds, 0.9f);
  EXPECT_LE(seconds, 2);

  EXPECT_EQ(sSent, 0);
  EXPECT_GE(Drum(State::END_OF_GAME_PLAY, middle), 0.8f);
  Drum(State::CHARACTER, middle);
  Pass(1);
  EXPECT_EQ(GetState(), State::START_FIRST_MATCH);
  EXPECT_EQ(sSent, 1) << "one wish for a match";
}

// Only what comes after the practice outlives a restart.
TEST_F(TutorialPracticeTest, BeginsAnewWhenItWasInterrupted) {
  for (State state : {State::CONTROLS, State::KICK_2, State::END_OF_GAME_PLAY, State::START_FIRST_MATCH}) {
    PreferenceHelper::SetTutorialState(state);
    Restart();
    SignInSamplePlayer();
    EXPECT_EQ(GetState(), state < State::END_OF_GAME_PLAY ? State::CHARACTER : state);
    GetUser()->trophyRoadTrophy = 1;
    EXPECT_EQ(GetState(), State::DONE) << "a known player on a new device";
  }
}

}  // namespace
