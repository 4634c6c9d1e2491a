#include "features/notices/system_notifications_dialog.h"

#include "features/samples/sample_world.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/notices/records.h"
#include "tests/features/analytics/open_activity.h"
#include "tests/support/game_test.h"
#include "ui/activity_type.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"

namespace {

const char* const TWO = R"({"success": true, "notifications": [
  {"id": 2, "title": "Cup", "message": "Sign up!", "isRead": false}, {"id": 1, "title": "Hello", "isRead": true}]})";

struct SystemNotificationsTest : GameTest {
  SystemNotificationsTest() {
    FillWorldWithSamples();
    server.answers["notification/all"] = {TWO};
    Pass(0.1f);
    TakeAsked();
  }
  static std::string GetAlert() {
    auto* alert = Get<AlertDialog>();
    return alert ? alert->Find<Label>("Message").GetText() : "";
  }
};

TEST_F(SystemNotificationsTest, TheNewestPopsUpWhenTheMainScreenOpensAndSomethingIsUnread) {
  for (int unread : {0, 3}) {
    GetUser()->unreadNotificationCount = unread;
    BaseController::StartActivity(ActivityType::MAIN);
    Pass(0.5f);
    EXPECT_EQ(TakeAsked().find("notification/all") != std::string::npos, unread > 0);
    EXPECT_EQ(GetAlert(), unread ? "Sign up!" : "");
    EXPECT_EQ(GetUser()->unreadNotificationCount, 0);
  }
  PressBack();
  EXPECT_EQ(GetAlert(), "Sign up!") << "it is to be read";
}

TEST_F(SystemNotificationsTest, TheListKeepsItsRowsWhenTheNewestIsAskedFor) {
  auto& activity =
      BaseController::CreatePrefab("SceneRoot", nullptr)->FindChild("Activity")->AddComponent<BaseActivity>();
  SystemNotificationsDialog::Show(activity);
  Pass(0.5f);
  auto countRows = [] {
    return Get<SystemNotificationsDialog>()->Find<Node>("Content").GetChildren().size();
  };
  EXPECT_NE(server.bodies["notification/all"].find(R"("limit":20)"), std::string::npos);
  EXPECT_EQ(countRows(), 2u);
  server.answers["notification/all"] = {R"({"success": true, "notifications": [{"id": 3, "isRead": true}]})"};
  TellMessage(PushDataType::SERVER_MESSAGE, std::make_shared<BasePushNotification>());
  Pass(0.5f);
  EXPECT_NE(server.bodies["notification/all"].find(R"("limit":1})"), std::string::npos);
  EXPECT_EQ(countRows(), 2u);
}

// The stick would be dead beneath an alert.
TEST_F(SystemNotificationsTest, NothingCoversAMatch) {
  EmptyActivity::Open(ActivityType::GAME);
  Pass(0.1f);
  TellMessage(PushDataType::SERVER_MESSAGE, std::make_shared<BasePushNotification>());
  auto gift = std::make_shared<GiftReceivedPush>();
  gift->senderUsername = "Bo";
  TellMessage(PushDataType::GEM_GIFT_RECEIVED, Ref<BasePushNotification>(gift));
  Pass(0.5f);
  EXPECT_FALSE(Get<AlertDialog>());
  EmptyActivity::Open(ActivityType::MAIN);
  Pass(0.5f);
  EXPECT_EQ(GetAlert(), "Sign up!");
  Tap(Get<AlertDialog>()->Find<Node>("PositiveButton"));
  EXPECT_TRUE(GetAlert().starts_with("Bo has sent you"));
}

TEST_F(SystemNotificationsTest, AGiftIsToldWithItsGems) {
  const int gems = GetInventory()->gem;
  auto gift = std::make_shared<GiftReceivedPush>();
  gift->senderUsername = "Bo";
  gift->giftGemCount = 50;
  TellMessage(PushDataType::GEM_GIFT_RECEIVED, Ref<BasePushNotification>(gift));
  Pass(0.1f);
  EXPECT_EQ(GetAlert(), "Bo has sent you gems: 50.");
  EXPECT_EQ(GetInventory()->gem, gems + 50);
}

}  // namespace
