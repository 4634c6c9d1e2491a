#include "features/communities/create_community_dialog.h"

#include "engine/text_input.h"
#include "features/communities/community_fragment.h"
#include "features/samples/sample_world.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "tests/support/game_test.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/widgets/text_area.h"

namespace {

struct CreateCommunityDialogTest : GameTest {};

TEST_F(CreateCommunityDialogTest, ACommunityIsFoundedAsItWasFilledIn) {
  FillWorldWithSamples();
  GetUser()->countryId = 3;
  BaseController::StartActivity(ActivityType::MAIN);
  Pass(1);
  CreateCommunityDialog::Show(*BaseController::GetCurrentActivity(), nullptr);
  Pass(1);
  auto& dialog = *Get<CreateCommunityDialog>();
  dialog.Find<InputField>("Name/InputField").SetText("Sunday Foxes", true);
  dialog.Find<TextArea>("Description/TextArea").SetText("After ten");
  Tap(dialog.Find<Node>("CreateButton"));
  Pass(0.5f);
  EXPECT_EQ(server.bodies["community/create"],
            R"({"name":"Sunday Foxes","description":"After ten","discordUrl":"","countryId":3})");
  EXPECT_FALSE(Get<CommunityFragment>()) << "the answer has no community";
}

}  // namespace
