#include "features/start/data_manager.h"

#include "core/device/project_settings.h"
#include "core/tools/date_utils.h"
#include "features/account/user_manager.h"
#include "features/main_screen/main_fragment.h"
#include "features/rooms/browser/rooms_fragment.h"
#include "features/start/init_config_manager.h"
#include "features/start/network_error_dialog.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/hooks.h"
#include "model/known.h"
#include "model/shop/bundle_records.h"
#include "model/shop/responses.h"
#include "model/start/config_records.h"
#include "net/servers.h"
#include "tests/features/analytics/open_activity.h"
#include "tests/features/rooms/room_screens.h"
#include "tests/support/game_test.h"
#include "ui/activity_type.h"

namespace {

struct DataManagerTest : GameTest {
  static DataManager& Data() { return *DataManager::GetInstance(); }
};

TEST_F(DataManagerTest, InATrialTheGamesClockIsTheServers) {
  const int64_t shift = std::exchange(ModelHooks::sTrialShift, 0);
  const std::string clock = std::exchange(ProjectSettings::CLOCK, "servers");
  const int64_t now = DateUtils::GetEpochTimeSec();
  for (int64_t later : {14 * 86'400, 0}) {
    server.answers["auth/initData"] = {R"({"success": true, "serverTime": )" + std::to_string(now + later) +
                                       "}"};
    SendApiRequest(std::make_shared<GetInitDataRequest>());
    Pass();
    EXPECT_NEAR(double(DateUtils::GetEpochTimeSec()), double(now + later), 5);
    EXPECT_NEAR(double(GetCurrentServerTime()), double(now + later), 5);
  }
  ProjectSettings::CLOCK = clock;
  ModelHooks::sTrialShift = shift;
}

TEST_F(DataManagerTest, ALostMediatorIsToldToWhoWasPlaying) {
  Data().OnMediatorSocketDisconnect(true);
  EXPECT_FALSE(Get<NetworkErrorDialog>());
  Data().OnMediatorSocketDisconnect(false);
  ASSERT_TRUE(Get<NetworkErrorDialog>());
  Get<NetworkErrorDialog>()->Hide();

  // Who has been away finds the game beginning anew.
  Loop::SetPaused(true);
  Loop::SetPaused(false);
  Pass(0.5f);
  Data().OnMediatorSocketDisconnect(false);
  Pass(0.2f);
  EXPECT_FALSE(Get<NetworkErrorDialog>());
  EXPECT_TRUE(BaseController::IsCurrentActivity(ActivityType::SPLASH));
}

// Its message waits on the splash screen, and the dialog is the way there.
TEST_F(DataManagerTest, ASoftMaintenanceLeavesTheWayOnOverADeadMatch) {
  EmptyActivity::Open(ActivityType::GAME);
  NetworkErrorDialog::Show(NetworkErrorDialog::TYPE_GAME_SOCKET_DISCONNECT_DURING_MATCH);
  Pass(0.1f);
  server.answers["config/get"] = {R"({"success": true, "initConfig": {"maintenanceStatus": 2}})"};
  InitConfigManager::SendGetInitConfigRequest();
  Pass(0.1f);
  ASSERT_TRUE(known.initConfig->IsInMaintenance());
  EXPECT_TRUE(Get<NetworkErrorDialog>());
}

TEST_F(DataManagerTest, ConditionsSeeThePlayerAsAWhole) {
  auto clock =
      std::exchange(ModelHooks::sNow, [] { return int64_t(3 * 86'400 + 43'200); });  // a Sunday's noon
  setenv("TZ", "UTC", 1);
  server.answers["auth/initData"] = {R"({"success": true, "countries": [{"id": 3, "countryCode": "TR"}],
      "inventory": {"coin": 8, "inventoryItems": [{"itemId": 1, "level": 4}, {"itemId": 2}]}, "items": [{"id": 1}]})"};
  UserManager::GetInstance()->SetMyUser(FromJson<User>(R"({"id": 7, "level": 9, "countryId": 3})"));
  SendApiRequest(std::make_shared<GetInitDataRequest>());
  Pass();
  EXPECT_EQ(Data().GetConditionData().nowDate, 0) << "not all of it is known";
  known.bundleStatistics =
      FromJson<GetUserBundleStatisticsResponse>(R"({"totalMatch": 12, "purchasedBundleIds": [5]})");
  ConditionData data = Data().GetConditionData();
  std::string json = ToJson(data);
  for (const char* part : {R"("level":9)", R"("matchCount":12)", R"("coin":8)", R"("purchasedBundleIds":[5])",
                           R"("dayIndex":0)", R"("country":"tr")", R"("items":[{"id":1,"level":4}])"}) {
    EXPECT_NE(json.find(part), std::string::npos) << part << " in " << json;
  }
  ModelHooks::sNow = clock;
  unsetenv("TZ");
}

using MainScreenFiguresTest = RoomScreensTest;

TEST_F(MainScreenFiguresTest, TheyMoveOnWhenAPartyWasJoinedFromAnotherPage) {
  int count = 0;  // of requests that have come back
  const std::string request =
      "{\"type\":" + std::to_string(MediatorSocketDataType::GET_DAILY_LEADERBOARDS_REQUEST->typeId) + "}\n";
  const auto awaitCount = [&](int expected) {
    const auto isThere = [&] {
      for (size_t at; (at = ear->heard.find(request)) != std::string::npos; count++)
        ear->heard.erase(0, at + 1);
      return count == expected;
    };
    EXPECT_TRUE(WaitFor(isThere, [] { Loop::Frame(0); }, 10)) << count << " in place of " << expected;
  };
  activity->StartFragment<MainFragment>();
  Wait(0.5f);
  awaitCount(1);
  activity->StartFragment<RoomsFragment>();
  Wait(0.5f);
  activity->StartFragment<MainFragment>(FragmentStackManager::FLAG_CLEAR_STACK);
  Wait(0.5f);
  awaitCount(2);
  for (int frame = 0; frame < 61 * 4; frame++) Loop::Frame(0.25f);
  awaitCount(3);
}

}  // namespace
