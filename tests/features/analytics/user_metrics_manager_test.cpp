#include "features/analytics/user_metrics_manager.h"

#include "core/controller/telling.h"
#include "core/device/preference_helper.h"
#include "features/account/user_manager.h"
#include "features/ads/ad_manager.h"
#include "features/match/game_manager.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "model/rooms/records.h"
#include "net/servers.h"
#include "tests/features/analytics/open_activity.h"
#include "tests/support/game_test.h"

namespace {

const int64_t NOON = 1'700'000'000 / 86'400 * 86'400 + 43'200;
int64_t sNow = NOON;

struct UserMetricsManagerTest : GameTest {
  UserMetricsManagerTest() {
    ModelHooks::sNow = [] { return sNow; };
    SignIn();
  }
  ~UserMetricsManagerTest() override { ModelHooks::sNow = mRealNow; }

  static void SignIn() {
    auto user = std::make_shared<User>();
    user->id = 7;
    user->inventory = std::make_shared<Inventory>();
    user->userStatistic = std::make_shared<UserStatistics>();
    UserManager::GetInstance()->SetMyUser(user);
  }
  void ReceiveInitData(bool isFromSplash, const char* metrics = R"({"id": 7, "sessionCount": 4})") {
    server.answers["auth/initData"] = {R"({"success": true, "userMetrics": )" + std::string(metrics) + "}"};
    auto request = std::make_shared<GetInitDataRequest>();
    request->isRequestSendingFromSplash = isFromSplash;
    SendApiRequest(request);
    Pass();
  }
  std::string TakeTold() { return std::exchange(server.bodies["userMetrics/update"], ""); }

  decltype(ModelHooks::sNow) mRealNow = ModelHooks::sNow;
};

TEST_F(UserMetricsManagerTest, ASessionOfTheDayBeginsAfterAPause) {
  const struct {
    int minute;
    int count;
  } starts[] = {{0, 1}, {10, 1}, {16, 2}, {26, 2}, {32, 3}, {12 * 60 + 1, 1}, {12 * 60 + 5, 1}};
  for (const auto& start : starts) {
    sNow = NOON + start.minute * 60;
    Restart();
    SignIn();
    ReceiveInitData(true);
    EXPECT_EQ(known.userMetrics->dailySessionCount, start.count) << "minute " << start.minute;
    EXPECT_EQ(known.userMetrics->sessionCount, 5);
  }
  ReceiveInitData(false);
  EXPECT_EQ(known.userMetrics->sessionCount, 4) << "as the servers say: nothing has begun";
  EXPECT_EQ(known.userMetrics->dailySessionCount, 1) << "which they don't know";
}

TEST_F(UserMetricsManagerTest, EveryMatchCountsAndTheServersHearOfThoseTheyDontSee) {
  ReceiveInitData(true, R"({"id": 7, "totalMatch": 20, "win": 9, "lose": 8, "draw": 3})");
  auto match = std::make_shared<Match>();
  match->options = std::make_shared<MatchOptions>();
  match->matchPlayers.push_back(std::make_shared<MatchPlayer>());
  match->matchPlayers[0]->id = 7;
  match->matchPlayers[0]->team = Team::BLUE;
  auto finish = [&](Team winner) {
    GameManager::GetInstance()->SetMatch(match);
    TakeTold();
    Tell(&GameListener::OnGameMatchFinished, GameState::WIN, winner, List<Ref<Score>>());
    Pass();
    return TakeTold();
  };
  Tell(&LobbyListener::OnLobbyMeJoined, std::make_shared<Lobby>());
  EXPECT_EQ(finish(Team::BLUE), R"({"id":7,"totalMatch":"21","win":"10","lose":"8","draw":"3"})");
  EXPECT_EQ(finish(Team::RED), R"({"id":7,"totalMatch":"22","win":"10","lose":"9","draw":"3"})");
  Tell(&PartyListener::OnPartyMeJoined, std::make_shared<Party>());
  EXPECT_EQ(finish(Team::NONE), "") << "the servers have rewarded it";
  match->matchPlayers.clear();
  Tell(&PublicRoomListener::OnPublicRoomMeJoined, std::make_shared<PublicRoom>());
  EXPECT_EQ(finish(Team::RED), R"({"id":7,"totalMatch":"24","win":"10","lose":"9","draw":"4"})")
      << "I looked on";
  EXPECT_EQ(GetUser()->userStatistic->totalMatch, 4);
}

TEST_F(UserMetricsManagerTest, BannersOfAMatchAreToldOnTheMainScreen) {
  ReceiveInitData(true, R"({"id": 7, "adImpression": 1, "adRevenue": 0.5})");
  EmptyActivity::Open(ActivityType::GAME);
  Pass(0.1F);
  SendEvent(AdManager::EVENT_BANNER_IMPRESSION, AdTag::IN_GAME, {.revenue = 0.25});
  SendEvent(AdManager::EVENT_BANNER_IMPRESSION, AdTag::IN_GAME, {.revenue = 0.25});
  Pass();
  EXPECT_EQ(TakeTold(), "");
  SendEvent(AdManager::EVENT_INTERSTITIAL_IMPRESSION, AdTag::RANKED_MATCH_END, {.revenue = 0.125});
  Pass();
  EXPECT_EQ(TakeTold(), R"({"id":7,"adImpression":"4","adRevenue":"1.125"})");
  SendEvent(AdManager::EVENT_BANNER_IMPRESSION, AdTag::IN_GAME, {.revenue = 1});
  EmptyActivity::Open(ActivityType::MAIN);
  Pass(0.1F);
  EXPECT_EQ(TakeTold(), R"({"id":7,"adImpression":"5","adRevenue":"2.125"})");
}

}  // namespace
