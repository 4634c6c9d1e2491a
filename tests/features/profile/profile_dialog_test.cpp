#include "features/profile/profile_dialog.h"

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
  EXPECT_TRUE(Get<ProfileDialog>());
  EXPECT_TRUE(isNameOffered(ActivityType::MAIN));
}

}  // namespace
