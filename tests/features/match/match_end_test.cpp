#include "core/device/addressable_manager.h"
#include "engine/layout_group.h"
#include "features/account/login_dialog.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/end/match_end_manager.h"
#include "features/samples/sample_match.h"
#include "model/analytics/records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/match/messages.h"
#include "model/rooms/match_messages.h"
#include "tests/support/event_ear.h"
#include "tests/support/log_record.h"
#include "tests/support/sample_room.h"
#include "tests/support/screen_test.h"

namespace {

Ref<ScoresData> MakeScores(const MapMode* mapMode, const std::vector<int>& ranks) {
  auto scores = std::make_shared<ScoresData>();
  scores->matchOptions = MakeOptions(mapMode);
  for (size_t i = 0; i < ranks.size(); i++) scores->teamRanks[Team(i + 1)] = ranks[i];
  return scores;
}

struct MatchEndTest : ScreenTest {
  MatchEndTest() { SignInSamplePlayer(); }
  static void OpenMainScreen() {
    Scenes::Load("MainScene", SceneMode::SINGLE);
    Wait(0.5f);
  }
  static Node& GetContinueButton() { return MatchEndDialog::instance->Find<Node>("ContinueButton"); }
};

TEST_F(MatchEndTest, TheHeadlineIsMine) {
  Player red, blue, watching;
  red.team = Team::RED;
  blue.team = Team::BLUE;
  struct {
    const MapMode* mapMode;
    std::vector<int> ranks;
    const Player* me;
    const char *text, *color;
  } cases[] = {
      {MapMode::FUTSAL, {1, 2}, &red, "YOU WIN!", "#5BEF31"},
      {MapMode::FUTSAL, {1, 2}, &blue, "YOU LOSE", "#FF3E3E"},
      {MapMode::FUTSAL, {1, 2}, nullptr, "RED WINS!", "#FF7575"},
      {MapMode::FUTSAL, {2, 1}, nullptr, "BLUE WINS!", "#76DDFF"},
      {MapMode::FUTSAL, {2, 1}, &watching, "BLUE WINS!", "#76DDFF"},
      {MapMode::FUTSAL, {1, 1}, &red, "DRAW", "#CCCCCC"},
      {MapMode::JAPAN, {1, 3, 2}, &red, "#1", "#5BEF31"},
      {MapMode::JAPAN, {1, 3, 2}, &blue, "#3", "#FFFFFF"},
      {MapMode::JAPAN, {1, 3, 2}, &watching, "", "#FFFFFF"},
      {MapMode::JAPAN, {1, 3, 2}, nullptr, "", "#FFFFFF"},
  };
  for (const auto& [mapMode, ranks, me, text, color] : cases) {
    const auto result = MatchEndDialog::GetResult(*MakeScores(mapMode, ranks), me);
    EXPECT_EQ(result.text, text);
    EXPECT_STREQ(result.color, color) << text;
  }
}

TEST_F(MatchEndTest, WhoPlaysForThemselvesStandsByRank) {
  auto end = std::make_shared<LobbyMatchEndData>();
  end->players = MakePlayers(5, MapMode::JAPAN);
  MatchEndDialog::Show(MakeScores(MapMode::JAPAN, {4, 1, 5, 3, 2}), end);
  Wait(1);
  auto& grid = MatchEndDialog::instance->Find<GridGroup>("FFATeam/Grid");
  EXPECT_EQ(grid.columns, 3);
  EXPECT_EQ(grid.cell, (Vec2{540, 450}));
  std::string names;
  for (Node* card : grid.GetNode().GetChildren())
    names += card->FindBelow("Rank")->GetComponent<Label>()->GetText() +
             card->FindBelow("Username")->GetComponent<Label>()->GetText() + " ";
  EXPECT_EQ(names, "1.player 2 2.player 5 3.player 4 4.player 1 5.player 3 ");
}

TEST_F(MatchEndTest, ItIsLeftWhenTheMainScreenStandsBehindIt) {
  EventEar& ear = EventEar::Listen({{MatchEndDialog::EVENT_CLOSING, "closing"},
                                    {MatchEndDialog::EVENT_CLOSED, "closed"},
                                    {MatchEndManager::EVENT_REWARDS_FINISHED, "rewards"}});
  auto end = std::make_shared<LobbyMatchEndData>();
  end->players = MakePlayers(4, MapMode::FUTSAL);
  const auto scores = MakeScores(MapMode::FUTSAL, {1, 2});
  MatchEndDialog::Show(scores, end);
  Wait(2);
  EXPECT_FALSE(GetContinueButton().IsActive());
  OpenMainScreen();
  ASSERT_TRUE(GetContinueButton().IsActive());
  PressBack();
  EXPECT_EQ(ear.Take(), "");
  Tap(GetContinueButton());
  MatchEndDialog::instance->Close();  // a second time
  Wait(1);
  EXPECT_FALSE(MatchEndDialog::instance);
  EXPECT_EQ(ear.Take(), "closing closed ") << "a lobby's match has no rewards";

  // Who has left the match early is on the main screen when its end comes.
  MatchEndDialog::Show(scores, end);
  Wait(0.5f);
  EXPECT_FALSE(GetContinueButton().IsActive()) << "it is still opening";
  Wait(0.5f);
  EXPECT_TRUE(GetContinueButton().IsActive());
}

TEST_F(MatchEndTest, RewardsAreMineOnceTheScreenHasClosed) {
  EventEar& ear = EventEar::Listen({{MatchEndManager::EVENT_REWARDS_FINISHED, "finished"}});
  OpenMainScreen();
  LogRecord log;
  known.userMetrics = std::make_shared<UserMetrics>();
  known.userMetrics->totalMatch = 10;
  User& me = *GetUser();
  me.isGuest = true;
  me.rankedTrophy = me.trophyRoadTrophy = me.maxTrophyRoadTrophy = 100;
  me.level = 4;
  me.leagueId = 2;
  me.inventory->coin = 50;
  struct {
    int trophies, coins, level, league;  // the last two: afterwards
    int trophiesAfter, mostTrophiesAfter, coinsAfter;
    int dialogCount;
  } matches[] = {
      {20, 60, 5, 3, 120, 120, 110, 1},
      {-15, 0, 5, 2, 105, 120, 110, 0},
  };
  for (const auto& match : matches) {
    auto end = std::make_shared<RankedMatchEndData>();
    end->players = MakePlayers(2, MapMode::FUTSAL);
    end->rewardTrophy = match.trophies;
    end->rewardCoin = match.coins;
    end->oldLevel = me.level;
    end->newLevel = match.level;
    end->oldLeagueId = me.leagueId;
    end->newLeagueId = match.league;
    const int before = me.rankedTrophy;
    const int leagueUps = log.Count("LeagueUpDialog"), levelUps = log.Count("LevelUpDialog");
    const auto scores = MakeScores(MapMode::FUTSAL, {1, 2});
    MatchEndManager::GetInstance()->OnGameRankedMatchEnd(end, scores);
    MatchEndDialog::Show(scores, end);
    Wait(2);
    AddressableManager::GetInstance()->ReleaseAll();  // new ones have arrived
    Wait(0.1f);
    ASSERT_TRUE(MatchEndDialog::instance);
    MatchEndDialog::instance->Close();
    Wait(0.3f);
    EXPECT_EQ(me.rankedTrophy, before);
    Wait(1);
    EXPECT_EQ(me.rankedTrophy, match.trophiesAfter);
    EXPECT_EQ(me.trophyRoadTrophy, match.trophiesAfter);
    EXPECT_EQ(me.maxTrophyRoadTrophy, match.mostTrophiesAfter);
    EXPECT_EQ(me.inventory->coin, match.coinsAfter);
    EXPECT_EQ(me.level, match.level);
    EXPECT_EQ(me.leagueId, match.league);
    EXPECT_EQ(ear.Take(), "finished ");
    EXPECT_EQ(log.Count("LeagueUpDialog") - leagueUps, match.dialogCount);
    EXPECT_EQ(log.Count("LevelUpDialog") - levelUps, match.dialogCount);
    ASSERT_TRUE(Get<LoginDialog>());
    Get<LoginDialog>()->Hide();
    Wait(0.1f);
  }
}

}  // namespace
