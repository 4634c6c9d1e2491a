#include <fstream>
#include <map>
#include <set>

#include "features/match/end/match_end_dialog.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/rewards/reveal/reveal_dialog.h"
#include "features/start/network_error_dialog.h"
#include "features/tutorial/practice_dialog.h"
#include "features/tutorial/spotlight_dialog.h"
#include "features/tutorial/tutorial_guide.h"
#include "features/tutorial/tutorial_kick2_dialog.h"
#include "features/tutorial/tutorial_manager.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "tests/support/started_game.h"
#include "ui/alert_dialog.h"

namespace {

// The first minutes of somebody who does what they are shown, and nothing else.
struct TutorialPlayTest : StartedGame {
  TutorialPlayTest() {
    isTutorialWanted = true;
    Try(MakeWishes("nothing"));
    std::ofstream(folder / "notices.json") << R"([{"title": "Cup", "message": "Sign up!"}])";
    Begin();
    ChooseFirstCountry();
  }
  ~TutorialPlayTest() override { End(); }

  static std::string MakeWishes(const std::string& cutOff) {
    return R"({"searchTime": 100, "cutOff": ")" + cutOff +
           R"(", "matchOptions": {"time": 1, "extraTime": 0, "isGoldenGoalEnable": false}})";
  }
  static int GetMatchCount() {
    return GetUser() && GetUser()->userStatistic ? GetUser()->userStatistic->totalMatch : 0;
  }
  static const Node* FindActive(const BaseDialog& dialog, const char* name) {
    const Node* node = dialog.GetNode().FindBelow(name);
    return node && node->IsActiveInHierarchy() ? node : nullptr;
  }
  static bool TapIfThere(const BaseDialog* dialog, const char* name, const char* sign) {
    if (!dialog || !FindActive(*dialog, sign)) return false;
    Tap(*FindActive(*dialog, name));
    return true;
  }

  // As the hands say: the stick until the ball is near, then the button.
  static void PlayBall() {
    const GamePadLayout& pad = *GamePadLayout::instance;
    const Vec2 stick = MiddleOf(pad.GetJoystickContentTransform());
    TestFinger thumb;
    thumb.Press(stick);
    thumb.MoveTo(stick + Vec2{60, 0});
    Await("the ball", [] { return PlayerController::GetMe()->IsBallInKickArea(); });
    thumb.Release();
    Tap(pad.GetKickTransform());
  }

  // Whatever asks for a tap gets one.
  static bool DoWhatIsShown() {
    const auto* kick = Get<TutorialKick2Dialog>();
    if (kick && (FindActive(*kick, "JoystickHand") || FindActive(*kick, "KickHand"))) return PlayBall(), true;
    return TapIfThere(Get<AlertDialog>(), "PositiveButton", "PositiveButton") ||
           TapIfThere(Get<PracticeDialog>(), "DimBg", "TapToContinue") ||
           TapIfThere(Get<SpotlightDialog>(), "Button", "Hand") ||
           TapIfThere(Get<MatchEndDialog>(), "ContinueButton", "ContinueButton") ||
           TapIfThere(Get<BaseDialog>(), "ClaimButton", "ClaimButton") ||
           TapIfThere(Get<RevealDialog>(), "", "Hand");
  }

  // To the second match, with something that happens whenever a new step has begun.
  static std::string FollowToSecondMatch(const std::function<void(const std::string& step)>& interrupt = {}) {
    std::string steps;
    std::set<std::string> known;
    auto isOver = [] { return GetMatchCount() == 2 && IsOnMainScreen() && !Get<BaseDialog>(); };
    Await("the end of the tutorial", [&] {
      const TutorialDialog* dialog = Get<TutorialDialog>();
      const std::string name = dialog ? dialog->GetClass().GetName() : "";
      if (dialog && known.insert(name).second) {
        steps += name.substr(std::string("Tutorial").size()) + "\n";
        if (interrupt) interrupt(name);
        return false;
      }
      DoWhatIsShown();
      return isOver();
    });
    return steps;
  }
};

const std::string PRACTICE = R"(CharacterDialog
ControlsDialog
Kick1Dialog
Kick2Dialog
EndOfGamePlayDialog
)";
const std::string SCREENS = R"(SlotDialog
PackInfoUnlockDialog
PackInfoOpenDialog
MainCharactersButtonDialog
CharacterFragmentHeroListItemDialog
CharacterFragmentClaimDialog
CharacterFragmentSelectDialog
StartMatch2Dialog
)";

TEST_F(TutorialPlayTest, LeadsFromThePracticeToTheSecondMatchAndLetsGo) {
  EXPECT_EQ(FollowToSecondMatch(), PRACTICE + SCREENS);
  EXPECT_TRUE(TutorialManager::IsTutorialCompleted());
  EXPECT_EQ(GetUser()->unreadNotificationCount, 1) << "news have waited";
  EXPECT_FALSE(TutorialGuide::FindSpotlight(*BaseController::GetCurrentFragment()));
}

// Who is interrupted while they practise begins that anew, and after it comes back to the main screen.
TEST_F(TutorialPlayTest, GoesOnAfterARestartAtEachStep) {
  const std::string steps = FollowToSecondMatch([this](const std::string&) {
    End();
    Begin();
  });
  EXPECT_EQ(steps, PRACTICE + "StartMatch1Dialog\n" + SCREENS);
}

// The message lies over whatever the step shows, and its way on is open.
TEST_F(TutorialPlayTest, GoesOnAfterTheServersWereAwayAtEachStep) {
  const std::string steps = FollowToSecondMatch([this](const std::string&) {
    Stop();
    Await("the message", Get<NetworkErrorDialog>);
    Wait(1);
    Tap(Get<NetworkErrorDialog>()->Find<Node>("ReconnectButton"));
    Await("the second message", Get<AlertDialog>);
    Start();
  });
  EXPECT_EQ(steps, PRACTICE + "StartMatch1Dialog\n" + SCREENS);
}

// What the player has asked for is done each time, but they don't hear of it.
TEST_F(TutorialPlayTest, GoesOnAfterALostAnswerAtEachStep) {
  const std::map<std::string, std::string> requests = {
      {"TutorialPackInfoUnlockDialog", "packetSlot/start"},
      {"TutorialPackInfoOpenDialog", "packetSlot/collect"},
      {"TutorialCharacterFragmentClaimDialog", "hero/open"},
      {"TutorialCharacterFragmentSelectDialog", "inventoryItem/equip"},
  };
  FollowToSecondMatch([&](const std::string& step) {
    const auto request = requests.find(step);
    if (request == requests.end()) return;
    Try(MakeWishes(request->second));
    Await("the tap", DoWhatIsShown);
    Wait(1);
    Try(MakeWishes("nothing"));
  });
  EXPECT_TRUE(TutorialManager::IsTutorialCompleted());
}

}  // namespace
