#include "features/account/user_manager.h"

#include "core/tools/texts.h"
#include "features/account/login_dialog.h"
#include "features/account/login_manager.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/notices/records.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "tests/support/event_ear.h"
#include "tests/support/game_test.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"

namespace {

struct UserManagerTest : GameTest {
  UserManagerTest() {
    user->id = 7;
    user->username = "Ada";
    user->inventory = std::make_shared<Inventory>();
    user->inventory->gem = 500;
    Users().SetMyUser(user);
    ear.Take();
  }
  static UserManager& Users() { return *UserManager::GetInstance(); }
  EventEar& ear = EventEar::Listen({{UserManager::EVENT_USER_DATA_CHANGED, "changed"}});
  Ref<User> user = std::make_shared<User>();
};

TEST_F(UserManagerTest, ANewNameIsFreeOnceThenCostsGems) {
  server.answers["config/getForClient"] = {R"({"success": true, "config": {"changeUsernamePrice": 120}})"};
  SendApiRequest(std::make_shared<GetConfigRequest>());
  Pass();
  const struct {
    const char* name;
    bool isFree;
    int gem;
  } changes[] = {{"Bea", true, 500}, {"Cid", false, 380}};
  for (const auto& change : changes) {
    auto request = std::make_shared<UpdateUsernameRequest>();
    request->username = change.name;
    request->isFree = change.isFree;
    SendApiRequest(request);
    Pass();
    EXPECT_EQ(user->username, change.name);
    EXPECT_EQ(user->inventory->gem, change.gem);
    EXPECT_TRUE(user->inventory->isFreeUsernameChangeUsed);
    EXPECT_NE(ear.Take(), "");
  }
}

TEST_F(UserManagerTest, ChangesAreToldInTheNextFrame) {
  Users().UpdateUser([](User& changed) { changed.level = 5; });
  EXPECT_EQ(user->level, 5);
  EXPECT_EQ(ear.Take(), "");
  Pass(TestFinger::FRAME * 2);
  EXPECT_EQ(ear.Take(), "changed ");
  Users().SetMyUser(nullptr);
  Users().UpdateUser([](User&) { FAIL() << "there is nobody"; });
  TellMessage(PushDataType::SERVER_MESSAGE, std::make_shared<BasePushNotification>());
  Pass(TestFinger::FRAME * 2);
  EXPECT_EQ(ear.Take(), "");
}

TEST_F(UserManagerTest, GuestsAreOfferedAnAccountAfterSomeMatches) {
  const auto metrics = known.userMetrics = std::make_shared<UserMetrics>();
  BaseController::CreatePrefab("SceneRoot", nullptr)->FindChild("Activity")->AddComponent<BaseActivity>();
  Pass(TestFinger::FRAME);
  auto& queue = *DialogQueueManager::GetInstance();
  const struct {
    bool isGuest;
    Device device;
    const char* offers;
  } cases[] = {
      {true, Device::ANDROID, "10 50 100 150 "}, {false, Device::ANDROID, ""}, {true, Device::DESKTOP, ""}};
  for (const auto& each : cases) {
    user->isGuest = each.isGuest;
    Platform::SetDevice(each.device);
    std::string offered;
    for (metrics->totalMatch = 0; metrics->totalMatch <= 150; metrics->totalMatch++) {
      Users().ShowLoginDialogIfNeeded();
      queue.AddAction(Users(), [] {}, 0, 0);  // it opens when another's turn is over
      Pass(TestFinger::FRAME);
      if (!Get<LoginDialog>()) continue;
      offered += std::to_string(metrics->totalMatch) + " ";
      SendEvent(LoginManager::EVENT_SOCIAL_ACCOUNT_CONNECTED);
      Pass(TestFinger::FRAME);
      ASSERT_FALSE(Get<LoginDialog>()) << "a second link would replace the first";
    }
    EXPECT_EQ(offered, each.offers);
  }
}

}  // namespace
