#include "features/profile/profile_dialog.h"

#include "engine/rectangle.h"
#include "engine/screen.h"
#include "features/profile/duration_dialogs.h"
#include "features/profile/profile_fragment.h"
#include "features/samples/sample_world.h"
#include "model/known.h"
#include "tests/features/analytics/open_activity.h"
#include "tests/support/game_test.h"

namespace {

struct ProfileDialogTest : GameTest {};

// The dialog for it would wait for the main screen.
TEST_F(ProfileDialogTest, MyNameIsNotChangedDuringAMatch) {
  SignInSamplePlayer();
  auto isNameOffered = [](const ActivityType* type) {
    EmptyActivity::Open(type);
    Loop::Frame(0);
    ProfileFragment::Show(*BaseController::GetCurrentActivity(), GetMyPlayerId());
    Loop::Frame(0);
    return Get<ProfileFragment>()->Find<Node>("Header/EditIcon").IsActive();
  };
  EXPECT_FALSE(isNameOffered(ActivityType::GAME));
  ASSERT_TRUE(Get<ProfileDialog>());
  Get<ProfileDialog>()->Hide();
  EXPECT_TRUE(isNameOffered(ActivityType::MAIN));
}

// The times are 5 minutes, 30 minutes, an hour and so on.
TEST_F(ProfileDialogTest, SomebodyIsMutedOrBannedForTheChosenTime) {
  SignInSamplePlayer();
  EmptyActivity::Open(ActivityType::MAIN);
  Pass(0.1f);
  BaseActivity& activity = *BaseController::GetCurrentActivity();
  auto confirm = [this](BaseDialog& dialog) {
    Pass(0.5f);
    for (int i = 0; i < 2; i++) Tap(dialog.Find<Node>("Time/IncreaseButton")), Pass(0.5f);
    Tap(dialog.Find<Node>("PositiveButton"));
    Pass(0.5f);
  };
  SetMuteDialog::Show(activity, 501);
  confirm(*Get<SetMuteDialog>());
  EXPECT_EQ(server.bodies["user/setMute"], R"({"targetUserId":501,"isMuted":true,"muteTime":3600})");
  SetBanDialog::Show(activity, 502);
  confirm(*Get<SetBanDialog>());
  EXPECT_EQ(server.bodies["user/setBan"], R"({"targetUserId":502,"isBanned":true,"banTime":3600})");
}

// The dialog belongs to no screen, and a page below no canvas takes itself for one.
TEST_F(ProfileDialogTest, ItsPageFillsTheScreen) {
  Screen::SetSize(1280, 720);  // half a pixel a canvas unit
  SignInSamplePlayer();
  ProfileDialog::Show(GetMyPlayerId(), nullptr);
  Loop::Frame(0);
  const auto corners = Get<ProfileFragment>()->GetNode().GetRectangle()->GetWorldCorners();
  EXPECT_EQ(corners[0], Vec2(0, 0));
  EXPECT_EQ(corners[2], Vec2(float(Screen::GetWidth()), float(Screen::GetHeight())));
}

}  // namespace
