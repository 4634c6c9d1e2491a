#include "features/account/test_user_panel.h"

#include "api/api_manager.h"
#include "core/device/preference_helper.h"
#include "features/account/user_settings_manager.h"
#include "model/account/requests.h"
#include "model/known.h"
#include "net/servers.h"
#include "tests/support/event_ear.h"
#include "tests/support/game_test.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

namespace {

TEST_F(GameTest, ATapOnATestUserSignsInWithThatToken) {
  server.answers["test/getTestUsers"] = {
      R"({"success": true, "userTokenList": [{"user": {"id": 8, "username": "Bo"}, "token": "t8"}, {"user": {"id": 9, "username": "Ada"}, "token": "t9"}]})"};
  server.answers["auth/refreshToken"] = {R"({"success": true, "token": "new", "user": {"id": 9}})"};
  PreferenceHelper::SetAuthToken("old");
  UserSettingsManager::GetInstance()->SendSetUserSettingsRequest();
  EventEar& ear = EventEar::Listen({{TestUserPanel::EVENT_TEST_USERS_SKIPPED, "skipped"}});
  auto& activity =
      BaseController::CreatePrefab("SceneRoot", nullptr)->FindChild("Activity")->AddComponent<BaseActivity>();
  TestUserPanel::Show(activity);
  Pass(0.5f);
  Node& rows = Get<TestUserPanel>()->Find<Node>("ListContent");
  ASSERT_EQ(rows.GetChildren().size(), 2u);
  EXPECT_EQ(PreferenceHelper::GetAuthToken(), "old");
  Tap(*rows.GetChildren()[1]);
  Pass(0.5f);
  EXPECT_EQ(GetMyPlayerId(), 9);
  EXPECT_EQ(PreferenceHelper::GetAuthToken(), "new");
  EXPECT_FALSE(PreferenceHelper::GetUserSettings());
  EXPECT_EQ(ear.Take(), "");
}

TEST_F(GameTest, WhoIsRefusedAsATestUserChoosesAgain) {
  ProjectSettings::TEST_USERS_PANEL_ENABLED = true;
  PreferenceHelper::SetAuthToken("old");
  ApiManager::GetInstance()->SetAuthorizationToken("t8");
  server.answers["auth/refreshToken"] = {R"({"success": false})", 401};
  SendApiRequest(std::make_shared<RefreshTokenRequest>());
  Pass(0.5f);
  EXPECT_TRUE(BaseController::IsCurrentActivity(ActivityType::SPLASH));
  EXPECT_TRUE(TakeAsked().starts_with("auth/refreshToken config/get "));
  EXPECT_EQ(PreferenceHelper::GetAuthToken(), "old");
  ProjectSettings::TEST_USERS_PANEL_ENABLED = false;
}

}  // namespace
