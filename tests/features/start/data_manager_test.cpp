#include "features/start/data_manager.h"

#include "features/account/user_manager.h"
#include "features/main_screen/main_fragment.h"
#include "features/rooms/rooms_fragment.h"
#include "features/start/network_error_dialog.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/hooks.h"
#include "model/known.h"
#include "model/shop/bundle_records.h"
#include "model/shop/responses.h"
#include "net/servers.h"
#include "tests/features/rooms/room_screens.h"
#include "tests/support/game_test.h"
#include "ui/activity_type.h"

namespace {

int64_t sNow = 1000;

struct DataManagerTest : GameTest {
  static DataManager& Data() { return *DataManager::GetInstance(); }
};

TEST_F(DataManagerTest, ItKeepsTheServersTime) {
  auto clock = std::exchange(ModelHooks::sNow, [] { return sNow; });
  server.answers["auth/initData"] = {R"({"success": true, "serverTime": 5000})"};
  SendApiRequest(std::make_shared<GetInitDataRequest>(), false, false);
  Pass();
  EXPECT_EQ(Data().GetCurrentServerTime(), 5000);
  sNow += 60;
  EXPECT_EQ(Data().GetCurrentServerTime(), 5060);
  ModelHooks::sNow = clock;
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

TEST_F(DataManagerTest, ConditionsSeeThePlayerAsAWhole) {
  auto clock =
      std::exchange(ModelHooks::sNow, [] { return int64_t(3 * 86'400 + 43'200); });  // a Sunday's noon
  setenv("TZ", "UTC", 1);
  server.answers["auth/initData"] = {R"({"success": true, "countries": [{"id": 3, "countryCode": "TR"}],
      "inventory": {"coin": 8, "inventoryItems": [{"itemId": 1, "level": 4}, {"itemId": 2}]}, "items": [{"id": 1}]})"};
  UserManager::GetInstance()->SetMyUser(FromJson<User>(R"({"id": 7, "level": 9, "countryId": 3})"));
  SendApiRequest(std::make_shared<GetInitDataRequest>(), false, false);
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
  activity->StartFragment<MainFragment>();
  Wait(0.5f);
  activity->StartFragment<RoomsFragment>();
  Wait(0.5f);
  activity->StartFragment<MainFragment>(FragmentStackManager::FLAG_CLEAR_STACK);
  Wait(0.5f);
  TakeSent();
  for (int second = 0; second < 61; second++) Loop::Frame(1);
  const int request = MediatorSocketDataType::GET_DAILY_LEADERBOARDS_REQUEST->typeId;
  const std::string sent = TakeSent() + TakeSent();  // its answer comes behind that of the first
  EXPECT_NE(sent.find("{\"type\":" + std::to_string(request) + "}"), std::string::npos);
}

}  // namespace
