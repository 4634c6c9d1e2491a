#include "features/leagues/league_rewards_dialog.h"
#include "features/leagues/level_up_dialog.h"
#include "features/leagues/season_over_dialog.h"
#include "features/samples/sample_roads.h"
#include "features/samples/sample_world.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/leagues/requests.h"
#include "model/leagues/responses.h"
#include "model/rewards/responses.h"
#include "model/rooms/match_messages.h"
#include "net/servers.h"
#include "tests/support/game_test.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

namespace {

// What a season's end brings, and the player of the upper of two leagues. 7000 are coins, 7001 gems, 7002 is a pack.
struct LeaguePagesTest : GameTest {
  LeaguePagesTest() {
    FillWorldWithSamples();
    FillSampleRoads();
    HearFromBackend<GetLeaguesRequest>(FromJson<GetLeaguesResponse>(R"({"leagues": [
        {"id": 1, "maxTrophy": 99}, {"id": 2, "minTrophy": 100, "maxTrophy": 399, "leagueSeasonRewards": [
          {"itemId": 7000, "count": 150}, {"itemId": 7001, "count": 12}, {"offerId": 7002, "count": 3}]},
        {"id": 3, "minTrophy": 400, "maxTrophy": 699, "leagueSeasonRewards": [
          {"itemId": 7000, "count": 260}, {"itemId": 7001, "count": 24}, {"offerId": 7002, "count": 5}]}]})"));
    known.season = FromJson<Season>(R"({"id": 9, "decreaseTrophyRatio": 30})");
    GetUser()->leagueId = 3;
    GetUser()->rankedTrophy = 520;
    BaseController::StartActivity(ActivityType::MAIN);
    Pass(1);
  }
};

TEST_F(LeaguePagesTest, EachStepOfTheLadderSaysWhatItBrings) {
  LeagueRewardsDialog::Show(*BaseController::GetCurrentActivity());
  Pass(1);
  const auto& dialog = *Get<LeagueRewardsDialog>();
  EXPECT_EQ(ReadAll(dialog.Find<Node>("Amateur/SubLeagues/Step1")), "150|12|3|");
  EXPECT_EQ(ReadAll(dialog.Find<Node>("Amateur/SubLeagues/Step2")), "260|24|5|");
}

TEST_F(LeaguePagesTest, ASeasonsEndIsToldAndIsTrue) {
  server.answers["user/checkSeason"] = {R"({"success": true, "isSeasonChanged": true,
      "isShowSeasonOverDialog": true, "trophy": 364, "leagueId": 2, "rewards": [
        {"itemId": 7000, "inventoryItems": [{"itemId": 7000, "count": 260}]},
        {"itemId": 7001, "inventoryItems": [{"itemId": 7001, "count": 24}]}]})"};
  SendApiRequest(std::make_shared<CheckSeasonRequest>());
  Pass(1);
  BaseController::StartActivity(ActivityType::MAIN);
  Pass(9);
  ASSERT_TRUE(Get<SeasonOverDialog>());
  EXPECT_EQ(ReadAll(Get<SeasonOverDialog>()->GetNode()), "Your new league|Amateur|260|24|520|364|-%30|");
  EXPECT_EQ(GetUser()->rankedTrophy, 364);
}

TEST_F(LeaguePagesTest, ANewLevelAndItsPresents) {
  LevelUpDialog::Show(*BaseController::GetCurrentActivity(), FromJson<RankedMatchEndData>(R"({"oldLevel": 6,
      "newLevel": 7, "levelReward": {"rewards": [
        {"itemId": 7000, "inventoryItems": [{"itemId": 7000, "count": 40}]},
        {"itemId": 7001, "inventoryItems": [{"itemId": 7001, "count": 8}]}]}})"));
  Pass(4);
  EXPECT_EQ(ReadAll(Get<LevelUpDialog>()->GetNode()), "7|LEVEL UP!|40|8|Claim|");
  Tap(Get<LevelUpDialog>()->Find<Node>("ClaimButton"));
  Pass(1);
  EXPECT_FALSE(Get<LevelUpDialog>());
}

}  // namespace
