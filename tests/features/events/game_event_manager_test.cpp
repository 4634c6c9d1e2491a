#include "features/events/game_event_manager.h"

#include "features/events/pages/game_event_base_content_layout.h"
#include "features/events/pages/pick_the_winner_match_list_item_layout.h"
#include "model/events/requests.h"
#include "model/known.h"
#include "tests/features/shop/shop_test.h"
#include "ui/activity_type.h"

namespace {

// An event leaves the list only on the main screen.
struct StadiumActivity final : BaseActivity {
  const ActivityType* GetActivityType() const override { return ActivityType::MAIN; }
};
REGISTER(StadiumActivity, BaseActivity);

struct GameEventManagerTest : ShopTest {
  GameEventManagerTest() {
    BaseController::CreatePrefab("SceneRoot", nullptr)
        ->FindChild("Activity")
        ->AddComponent<StadiumActivity>();
    Pass();
  }
  static GameEventManager& Events() { return *GameEventManager::GetInstance(); }
  static std::string GetIds() {
    std::string ids;
    for (const Ref<GameEvent>& gameEvent : known.gameEvents) ids += std::to_string(gameEvent->id) + " ";
    return ids;
  }
  // Seconds of play, frame by frame; returns how often the list has been asked for.
  int Play(int seconds) {
    int count = 0;
    for (int i = 0; i < 2 * seconds; i++) {
      Pass(0.5f);
      count += TakeAsked().find("userEvent/getAll") != std::string::npos;
    }
    return count;
  }
};

const char* const LIST =
    R"("userEvents": [{"id": 1, "eventId": 7, "sortOrder": 2}, {"id": 2, "eventId": 1, "type": 5},
    {"id": 3, "eventId": 9, "sortOrder": 1, "endDate": 1100, "displayEndDate": 1200}])";

TEST_F(GameEventManagerTest, AnEventGoesByItselfAndIsAskedForNowAndThen) {
  Receive(INVENTORY, std::string(CATALOGUE) + ", " + LIST);
  EXPECT_EQ(GetIds(), "3 1 2 ");
  sNow = 1199;
  EXPECT_EQ(Play(10), 0);
  EXPECT_EQ(GetIds(), "3 1 2 ");
  sNow = 1200;
  server.answers["userEvent/getAll"] = {R"({"success": true, )" + std::string(LIST) + "}"};
  EXPECT_EQ(Play(9), 1);
  EXPECT_EQ(GetIds(), "1 2 ");
  EXPECT_LE(Play(90), 3) << "this clock is ahead, and the servers still send it";
  EXPECT_GE(Play(90), 2);
}

TEST_F(GameEventManagerTest, AMarkIsSetByTheEntryAndClearedByItsDefinition) {
  Receive(INVENTORY, std::string(CATALOGUE) + ", " + LIST);
  EXPECT_TRUE(Events().IsJoinableEventAvailable());
  EventEar& ear = EventEar::Listen({{GameEventManager::EVENT_CLAIMABLE_REWARDS_CHANGED, "mark"}});
  Events().SetGameEventClaimableRewardAvailable(1, true);
  Events().ClearGameEventClaimableReward(1);
  EXPECT_TRUE(Events().IsClaimableRewardAvailable());
  Events().ClearGameEventClaimableReward(7);
  EXPECT_FALSE(Events().IsClaimableRewardAvailable());
  Events().ClearGameEventClaimableReward(99);
  EXPECT_EQ(ear.Take(), "mark mark mark ");
}

TEST_F(GameEventManagerTest, AnEndedEventIsMarkedOnlyForWhatItsPageGives) {
  Receive(INVENTORY, std::string(CATALOGUE) + R"(, "userEvents": [
      {"id": 1, "eventId": 7, "type": 3, "endDate": 900, "isClaimableRewardAvailable": true},
      {"id": 2, "eventId": 8, "type": 5, "endDate": 900, "isClaimableRewardAvailable": true}],
    "singleTargetEvents": [{"id": 7, "steps": [{"id": 71, "targetCount": 1, "rewards": [{"id": 711, "itemId": 52}]}]}],
    "dailyLeagueEvents": [{"id": 8, "multipliers": [{"multiplier": 1}]}])");
  const auto entries = known.gameEvents;
  Node& screen = *BaseController::GetCurrentActivity()->GetScreensParent();
  auto open = [&](const char* page, const Ref<GameEvent>& entry) -> const Node& {
    Node& node = *BaseController::CreatePrefab(page, &screen, true);
    node.GetComponent<GameEventBaseContentLayout>()->SetGameEvent(entry);
    Pass(1);
    return node;
  };

  // It has no board, whatever the servers say of its prize.
  server.answers["singleTargetEvent/getDetails"] = {
      R"({"success": true, "leaderboardReward": {"count": 5, "itemId": 52},
      "userSingleTargetEvent": {"singleTargetEventId": 7, "progress": 1, "isFinished": true}, "collectedRewardIds": []})"};
  open("event_content_goals", entries[0]);
  EXPECT_TRUE(entries[0]->isClaimableRewardAvailable);
  auto claim = std::make_shared<ClaimSingleTargetEventRewardRequest>();
  claim->eventId = 7;
  claim->eventStepId = 71;
  SendApiRequest(claim);
  Pass(0.5f);
  EXPECT_FALSE(entries[0]->isClaimableRewardAvailable);

  // The player has no place on its board.
  server.answers["dailyLeagueEvent/getDetails"] = {
      R"({"success": true, "userDailyLeagueEvent": {}, "leaderboards": []})"};
  const Node& league = open("event_content_daily_league", entries[1]);
  EXPECT_FALSE(entries[1]->isClaimableRewardAvailable);
  EXPECT_TRUE(league.FindBelow("Joined")->IsActive());
  EXPECT_FALSE(league.FindBelow("Joined/Left/EventEnded/Reward")->IsActive()) << "a white square";
}

TEST_F(GameEventManagerTest, ALeagueIsJoinedAsLongAsItRuns) {
  sNow = 9 * 3600;  // this device's clock is hours ahead
  Receive(INVENTORY,
          std::string(CATALOGUE) + R"(, "serverTime": 1000, "userEvents": [{"id": 1, "eventId": 7, "type": 1},
      {"id": 2, "eventId": 8, "type": 5, "endDate": 900}, {"id": 3, "eventId": 7, "type": 5, "endDate": 1100}])");
  EXPECT_TRUE(Events().IsJoinableEventAvailable());
  server.answers["dailyLeagueEvent/join"] = {R"({"success": true})"};
  auto request = std::make_shared<JoinDailyLeagueEventRequest>();
  request->eventId = 7;
  SendApiRequest(request);
  Pass();
  EXPECT_FALSE(Events().IsJoinableEventAvailable());
}

TEST_F(GameEventManagerTest, AGuessIsForTheRoundThatRuns) {
  Receive(INVENTORY, std::string(CATALOGUE) + R"(, "userEvents": [
      {"id": 1, "eventId": 7, "type": 6, "endDate": 900}, {"id": 2, "eventId": 8, "type": 6, "endDate": 1100}])");
  const auto match = std::make_shared<PickTheWinnerMatch>();
  match->id = 71;
  for (const auto& [time, event] : {std::pair(1000, "8"), {1100, "7"}}) {  // at last both are over
    sNow = time;
    SendEvent(PickTheWinnerMatchListItemLayout::EVENT_GUESS_MATCH, match, PickTheWinnerMatchResult::DRAW);
    Pass();
    EXPECT_EQ(server.bodies["pickTheWinnerEvent/guessMatch"],
              R"({"eventId":)" + std::string(event) + R"(,"matchId":71,"matchResult":2})");
  }
}

}  // namespace
