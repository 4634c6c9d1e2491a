#include "api/api_manager.h"
#include "core/device/project_settings.h"
#include "engine/layout_group.h"
#include "features/account/login_dialog.h"
#include "features/account/login_manager.h"
#include "features/account/user_manager.h"
#include "features/events/game_event_manager.h"
#include "features/events/keep_streak_dialog.h"
#include "features/main_screen/main_fragment.h"
#include "features/main_screen/main_fragment_attractors_layout.h"
#include "features/match/end/auto_match_score_table_dialog.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/end/match_end_manager.h"
#include "features/passes/trophy_road_badge_up_dialog.h"
#include "features/passes/trophy_road_manager.h"
#include "features/profile/profile_dialog.h"
#include "features/samples/sample_match.h"
#include "features/samples/sample_shop.h"
#include "features/shop/gem_bank/gem_bank_manager.h"
#include "features/shop/gem_bank/main_fragment_gem_bank_layout.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/chat/records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "model/events/records.h"
#include "model/known.h"
#include "model/leagues/types.h"
#include "model/match/messages.h"
#include "model/match/types.h"
#include "model/passes/trophy_road_records.h"
#include "model/rooms/match_messages.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "model/start/responses.h"
#include "tests/support/event_ear.h"
#include "tests/support/fake_http_transport.h"
#include "tests/support/game_test.h"
#include "tests/support/sample_room.h"
#include "tests/support/screen_test.h"
#include "ui/widgets/progress_bar.h"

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

TEST_F(MatchEndTest, ACardTellsGoalsFromAssists) {
  auto end = std::make_shared<LobbyMatchEndData>();
  end->players = MakePlayers(4, MapMode::FUTSAL);
  const auto scores = MakeScores(MapMode::FUTSAL, {1, 2});
  const auto team = end->GetTeamPlayers(Team::RED);
  scores->scores.clear();
  for (int scorer : {0, 0, 1}) {
    auto score = std::make_shared<Score>();
    score->scorePlayerId = team[size_t(scorer)]->id;
    score->assistPlayerId = team[size_t(1 - scorer)]->id;
    score->scoreTeam = score->scorePlayerTeam = Team::RED;
    scores->scores.push_back(score);
  }
  MatchEndDialog::Show(scores, end);
  Wait(1);
  std::string counts;
  for (Node* card : MatchEndDialog::instance->Find<Node>("RedTeam/Panel/ScrollRect/Content").GetChildren())
    for (const char* count : {"Goal/Count", "Assist/Count"})
      counts += card->FindBelow(count)->GetComponent<Label>()->GetText() + " ";
  EXPECT_EQ(counts, "2 1 1 2 ");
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

TEST_F(MatchEndTest, AProfileStaysWhenTheMainScreenComesAndGoesWithItsMatch) {
  Scenes::Load("GamePlayTestScene", SceneMode::SINGLE);
  Wait(0.5f);
  ProfileDialog::Show(5, MakePlayers(1, MapMode::FUTSAL)[0]);
  OpenMainScreen();
  EXPECT_TRUE(Get<ProfileDialog>());
  Scenes::Load("GameScene", SceneMode::SINGLE);
  Wait(0.5f);
  EXPECT_FALSE(Get<ProfileDialog>());

  ProfileDialog::Show(5, MakePlayers(1, MapMode::FUTSAL)[0]);
  Wait(0.5f);
  auto end = std::make_shared<LobbyMatchEndData>();
  end->players = MakePlayers(4, MapMode::FUTSAL);
  MatchEndDialog::Show(MakeScores(MapMode::FUTSAL, {1, 2}), end);
  Wait(0.5f);
  EXPECT_FALSE(Get<ProfileDialog>()) << "from the match, and the end covers it";
}

// The main screen forgets the match's room. My friends and I have no sides there.
TEST_F(MatchEndTest, ATeamKeepsItsLinesWhileTheEndIsOnTheScreen) {
  auto end = std::make_shared<RankedMatchEndData>();
  end->players = MakePlayers(2, MapMode::FUTSAL);
  known.party = std::make_shared<Party>();
  known.party->players = {std::make_shared<Player>(*end->GetMyPlayer())};
  known.party->players[0]->team = Team::NONE;
  const Team mine = end->GetMyPlayer()->team;
  auto isRead = [](Team team) {
    ChatMessage line;
    line.text = ChatMessage::MakeTeamText(team, "hi");
    return line.IsForMe();
  };
  MatchEndDialog::Show(MakeScores(MapMode::FUTSAL, {1, 2}), end);
  EXPECT_EQ(GetMyTeamInChat(), mine);
  EXPECT_TRUE(isRead(mine));
  EXPECT_FALSE(isRead(mine == Team::RED ? Team::BLUE : Team::RED));
  EXPECT_FALSE(isRead(Team::NONE));
  MatchEndDialog::instance->Hide();
  EXPECT_EQ(GetMyTeamInChat(), Team::NONE);
}

// A public room's match ends with its goals, until something else begins.
TEST_F(MatchEndTest, TheGoalTableTellsOfEachGoalAndGoes) {
  known.publicRoom = std::make_shared<PublicRoom>();
  known.publicRoom->players = MakePlayers(4, MapMode::FUTSAL);
  const struct {
    int scorer, helper;
    Team team, scorerTeam;
    const char* name;
    bool isHeroThere;
  } goals[] = {{3, 1, Team::RED, Team::RED, "player 3", true},
               {2, -1, Team::RED, Team::BLUE, "player 2 (own goal)", true},
               {77, -1, Team::BLUE, Team::BLUE, "gone", false}};
  const auto scores = MakeScores(MapMode::FUTSAL, {1, 2});
  scores->scores.clear();
  for (const auto& goal : goals) {
    auto score = std::make_shared<Score>();
    score->scorePlayerId = goal.scorer;
    score->scorePlayerUsername = goal.scorer == 77 ? "gone" : "player " + std::to_string(goal.scorer);
    score->assistPlayerId = goal.helper;
    score->scoreTeam = goal.team;
    score->scorePlayerTeam = goal.scorerTeam;
    score->isOwnGoal = goal.team != goal.scorerTeam;
    scores->scores.push_back(score);
  }
  using Table = AutoMatchScoreTableDialog;
  const std::function<void()> ends[] = {
      [] { Tell(&GameListener::OnGameStateChanged, GameState::NONE, GameState::STARTING, Team::NONE); },
      [] { Tell(&PublicRoomListener::OnPublicRoomClosed); }, PressBack,
      [] { Tell(&MediatorSocketListener::OnMediatorSocketDisconnect, false); }};
  for (const auto& end : ends) {
    Table::Show(scores);
    Wait(1.2f);
    const auto& rows = Get<Table>()->Find<Node>("List/Content").GetChildren();
    ASSERT_EQ(rows.size(), std::size(goals));
    for (size_t i = 0; i < rows.size(); i++) {
      EXPECT_EQ(rows[i]->FindBelow("ScorePlayer")->GetComponent<Label>()->GetText(), goals[i].name);
      EXPECT_EQ(rows[i]->FindBelow("AssistPlayer")->IsActive(), goals[i].helper != -1);
      EXPECT_EQ(rows[i]->FindBelow("CharacterLayout")->IsActive(), goals[i].isHeroThere);
    }
    end();
    Wait(1.2f);
    EXPECT_FALSE(Get<Table>());
  }
  scores->scores.clear();
  Table::Show(scores);
  Wait(0.1f);
  EXPECT_TRUE(Get<Table>()->Find<Node>("Scoreless").IsActive());
}

// A match that the servers have booked, on the way to the player.
struct MatchRewardsTest : LoadedSettings, MatchEndTest {
  MatchRewardsTest() {
    ApiManager::GetInstance()->SetTransport(
        std::make_unique<FakeHttpTransport>());  // the tests answer by themselves
    ProjectSettings::API_URL = "http://game.example/";
    OpenMainScreen();
    User& me = *GetUser();
    me.rankedTrophy = me.trophyRoadTrophy = me.maxTrophyRoadTrophy = 100;
    me.level = 4;
    me.leagueId = 2;
    me.totalExperience = 340, me.currentLevelExperience = 40, me.nextLevelExperience = 100;
    me.inventory->coin = 50;
    me.inventory->gem = 10;
    me.userStatistic = std::make_shared<UserStatistics>();
    me.userStatistic->totalMatch = 12;
  }

  static Ref<RankedMatchEndData> EndMatch(int trophies = 20) {
    const User& me = *GetUser();
    auto end = std::make_shared<RankedMatchEndData>();
    end->players = MakePlayers(2, MapMode::FUTSAL);
    end->rewardTrophy = trophies;
    end->rewardCoin = 60, end->rewardGem = 2, end->rewardExperience = 90;
    end->oldLevel = me.level;
    end->newLevel = me.level + 1;
    end->oldLeagueId = me.leagueId;
    end->newLeagueId = me.leagueId + (trophies > 0 ? 1 : -1);
    end->totalExperience = me.totalExperience + 90;
    end->currentLevelExperience = 30, end->nextLevelExperience = 150;
    MatchEndManager::GetInstance()->OnGameRankedMatchEnd(end, nullptr);
    return end;
  }
  static void ShowEnd(const Ref<RankedMatchEndData>& end) {
    MatchEndDialog::Show(MakeScores(MapMode::FUTSAL, {1, 2}), end);
    Wait(6);
    ASSERT_TRUE(GetContinueButton().IsActive());
  }
  static void Close() {
    MatchEndDialog::instance->Close();
    Wait(0.6f);
    ASSERT_FALSE(MatchEndDialog::instance);
  }
  // As the servers have it, who booked the match at its end.
  static void FetchInventory(int coin, int gem) {
    auto response = std::make_shared<GetInventoryResponse>();
    response->success = true;
    response->inventory = std::make_shared<Inventory>(*GetInventory());
    response->inventory->coin = coin;
    response->inventory->gem = gem;
    response->SetRequest(std::make_shared<GetInventoryRequest>());
    TellAnswer(response);
  }
  static void WatchAd(const Ref<RankedMatchEndData>& end) {
    MatchEndManager::GetInstance()->BoostRewards(end);
    AnswerAd();
  }
  static void AnswerAd() {
    auto response = std::make_shared<BoostMatchEndRewardsByAdResponse>();
    response->success = true;
    response->rewardTrophy = 20, response->rewardCoin = 60, response->rewardGem = 2, response->rewardExp = 90;
    response->leagueId = 3, response->level = 5;
    response->totalExperience = 520, response->currentLevelExperience = 120,
    response->nextLevelExperience = 150;
    response->SetRequest(std::make_shared<BoostMatchEndRewardsByAdRequest>());
    TellAnswer(response);
  }
  static std::string GetPossessions() {
    const User& me = *GetUser();
    std::string all;
    for (int value : {me.rankedTrophy, me.trophyRoadTrophy, me.totalExperience, me.level, me.leagueId,
                      me.inventory->coin, me.inventory->gem})
      all += std::to_string(value) + " ";
    return all;
  }
};

const char* const BEFORE = "100 100 340 4 2 50 10 ";
const char* const AFTER = "120 120 430 5 3 110 12 ";
const char* const RAISED = "140 140 520 5 3 170 14 ";

TEST_F(MatchRewardsTest, EachIsMineExactlyOnceWhateverComesBetween) {
  using End = const Ref<RankedMatchEndData>&;
  auto startMatch = [] { Scenes::Load("GameScene", SceneMode::SINGLE); };
  const struct {
    const char* moment;
    std::function<void(End)> play;
    const char* possessions;
  } roads[] = {
      {"nothing", [](End end) { ShowEnd(end), Close(), Wait(4); }, AFTER},
      {"the inventory during the end screen",
       [](End end) { ShowEnd(end), FetchInventory(110, 12), Close(), Wait(4); }, AFTER},
      {"the inventory during the flights",
       [](End end) { ShowEnd(end), Close(), Wait(1), FetchInventory(110, 12), Wait(3); }, AFTER},
      {"the inventory afterwards",
       [](End end) { ShowEnd(end), Close(), Wait(4), FetchInventory(110, 12), Wait(1); }, AFTER},
      {"a match before the end screen", [=](End) { startMatch(), Wait(2); }, AFTER},
      {"a match over the end screen", [=](End end) { ShowEnd(end), startMatch(), Wait(4); }, AFTER},
      {"a match during the flights", [=](End end) { ShowEnd(end), Close(), startMatch(), Wait(4); }, AFTER},
      {"an ad on the end screen", [](End end) { ShowEnd(end), WatchAd(end), Close(), Wait(4); }, RAISED},
      {"an ad during the flights", [](End end) { ShowEnd(end), Close(), WatchAd(end), Wait(4); }, RAISED},
      {"an ad when all has been counted", [](End end) { ShowEnd(end), Close(), Wait(4), WatchAd(end); },
       RAISED},
      {"the ad's answer twice", [](End end) { ShowEnd(end), WatchAd(end), AnswerAd(), Close(), Wait(4); },
       RAISED},
      {"an ad after the inventory, on the end screen",
       [](End end) { ShowEnd(end), FetchInventory(110, 12), WatchAd(end), Close(), Wait(4); }, RAISED},
      {"another login, whose account has it all",
       [](End end) {
         ShowEnd(end), SendEvent(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED), Close(), Wait(4);
       },
       BEFORE},
  };
  const User before = *Clone(*GetUser());
  for (const auto& road : roads) {
    SCOPED_TRACE(road.moment);
    UserManager::GetInstance()->SetMyUser(Clone(before));
    OpenMainScreen();
    ASSERT_EQ(GetPossessions(), BEFORE);
    road.play(EndMatch());
    EXPECT_EQ(GetPossessions(), road.possessions);
    EXPECT_FALSE(MatchEndManager::GetInstance()->GetWaitingRewards());
  }
}

TEST_F(MatchRewardsTest, CountersRunAheadToWhatBecomesMine) {
  EventEar& ear = EventEar::Listen({{MainFragmentAttractorsLayout::EVENT_EXP_ANIMATION_STARTED, "experience"},
                                    {MainFragmentAttractorsLayout::EVENT_COIN_ANIMATION_STARTED, "coins"},
                                    {MainFragmentAttractorsLayout::EVENT_GEM_ANIMATION_STARTED, "gems"},
                                    {MainFragmentAttractorsLayout::EVENT_ALL_ANIMATIONS_FINISHED, "all"},
                                    {MatchEndManager::EVENT_REWARDS_FINISHED, "finished"}});
  auto& screen = *Get<MainFragment>();
  auto read = [&](const char* path) { return screen.Find<Label>(path).GetText(); };
  for (const bool isHurried : {false, true}) {
    const std::string coins = isHurried ? "170" : "110", level = isHurried ? "6" : "5";
    ShowEnd(EndMatch());
    Close();
    EXPECT_TRUE(screen.Find<Node>("ScreenDisabler").IsActive());
    for (int i = 0; i < 4 && isHurried; i++) Tap(screen.Find<Node>("ScreenDisabler"));
    Wait(isHurried ? 4 : 2.8f);
    EXPECT_EQ(ear.Take(), isHurried ? "finished all experience coins gems " : "experience coins gems ");
    if (!isHurried) {
      EXPECT_EQ(GetPossessions(), BEFORE) << "they are still flying";
    }
    Wait(3);
    EXPECT_EQ(read("Counters/Coin/Text"), coins);
    EXPECT_EQ(read("Me/Level/Icon/Text"), level);
    EXPECT_EQ(screen.Find<ProgressBar>("Me/Level/ProgressBar").GetValue(), 30);
    EXPECT_FALSE(screen.Find<Node>("ScreenDisabler").IsActive());
    EXPECT_TRUE(screen.Find<Node>("PlayButton/Text").IsActive());
    ear.Take();
  }
}

TEST_F(MatchRewardsTest, GemsReachTheirBankOnceAlsoForWhoIsInAHurry) {
  known.userGemBank = MakeSampleGemBank(60);
  SendEvent(GemBankManager::EVENT_GEM_BANK_CHANGED);
  for (int gem : {65, 70}) {
    const Ref<RankedMatchEndData> end = EndMatch();
    end->newLevel = end->oldLevel, end->newLeagueId = end->oldLeagueId;  // nothing else to look at
    end->rewardGemBankValue = 5;
    end->userGemBank = MakeSampleGemBank(gem);
    ShowEnd(end);
    Close();
    for (int i = 0; i < 6 && gem == 70; i++)
      Tap(Get<MainFragment>()->Find<Node>("ScreenDisabler")), Wait(0.1f);
    float most = 0;
    for (int i = 0; i < 100; i++) {
      Wait(0.1f);
      most = std::max(most, Get<MainFragmentGemBankLayout>()->Find<Image>("Fill").GetFillAmount());
    }
    EXPECT_NEAR(most, float(gem) / 150, 0.001f);
  }
}

TEST_F(MatchRewardsTest, ALossTakesTrophiesButNoRecord) {
  const Ref<RankedMatchEndData> end = EndMatch(-15);
  ShowEnd(end);
  EXPECT_EQ(MatchEndDialog::instance->Find<Label>("Rewards/Trophy/Text").GetText(), "-15");
  Close();
  Wait(4);
  EXPECT_EQ(GetUser()->trophyRoadTrophy, 85);
  EXPECT_EQ(GetUser()->maxTrophyRoadTrophy, 100);
}

void StartDailyLeague() {
  auto data = std::make_shared<GetInitDataResponse>();
  data->userEvents = {std::make_shared<GameEvent>()};
  data->userEvents[0]->type = GameEventType::DAILY_LEAGUE->id;
  data->dailyLeagueEvents = {std::make_shared<DailyLeagueEvent>()};
  HearFromBackend<GetInitDataRequest>(data);
}

// Writes down each dialog that opens.
struct DialogWitness : BaseController, LifecycleListener {
  void OnAControllerStart(BaseController& controller) override {
    if (controller.GetKind() == ControllerKind::DIALOG) shown += controller.GetClass().GetName() + " ";
  }
  std::string shown;
};
REGISTER(DialogWitness, BaseController);

TEST_F(MatchRewardsTest, ItsChangesComeInOrder) {
  StartDailyLeague();
  StartSampleSeason();
  Platform::SetDevice(Device::ANDROID);
  known.userMetrics = std::make_shared<UserMetrics>();
  known.userMetrics->totalMatch = 10;
  GetUser()->isGuest = true;
  EventEar& ear = EventEar::Listen({{GameEventManager::EVENT_SHOW_DAILY_LEAGUE_MULTIPLIER, "multiplier"},
                                    {MatchEndManager::EVENT_REWARDS_FINISHED, "finished"}});
  const Ref<RankedMatchEndData> end = EndMatch();
  end->isShowKeepStreakDialog = true;
  auto badge = std::make_shared<TrophyRoadBadge>();
  badge->id = 2, badge->trophy = GetUser()->trophyRoadTrophy + end->rewardTrophy;
  known.trophyRoadBadges = {badge};
  end->dailyLeagueUpdatedMultiplierIndex = 1;
  ShowEnd(end);
  auto& witness = Node::Create("DialogWitness").AddComponent<DialogWitness>();
  Close();
  for (int i = 0; i < 190; i++, Wait(0.1f)) {
    if (auto* streak = Get<KeepStreakDialog>()) streak->Hide();
  }
  EXPECT_EQ(witness.shown,
            "LeagueUpDialog LevelUpDialog TrophyRoadBadgeUpDialog KeepStreakDialog AlertDialog LoginDialog ")
      << "the phone asks for notifications, and it is a guest's tenth match";
  EXPECT_EQ(ear.Take(), "multiplier finished ");
}

TEST_F(MatchRewardsTest, ABoostersShareIsAddedBeforeMyEyes) {
  auto item = std::make_shared<Item>();
  item->id = 990;
  item->type = ItemType::BOOSTER_TROPHY_2X;
  known.items.AddUnlisted(item);
  auto booster = std::make_shared<InventoryItem>();
  booster->id = 990, booster->itemId = 990;
  GetInventory()->inventoryItems.push_back(booster);

  const struct {
    int matches, trophies;
    const char *first, *last;
    bool isAdOffered;
  } cases[] = {{10, 24, "+12", "+24", true}, {10, -8, "-8", "-8", true}, {1, 24, "+12", "+24", false}};
  for (const auto& match : cases) {
    GetUser()->userStatistic->totalMatch = match.matches;
    MatchEndDialog::Show(MakeScores(MapMode::FUTSAL, {1, 2}), EndMatch(match.trophies));
    Wait(1);
    auto& dialog = *MatchEndDialog::instance;
    const auto& trophies = dialog.Find<Label>("Rewards/Trophy/Text");
    EXPECT_EQ(trophies.GetText(), match.first);
    Wait(1.6f);
    EXPECT_TRUE(dialog.Find<Node>("Rewards/Trophy/Boost").IsActive());
    EXPECT_EQ(dialog.Find<Node>("WatchAdButton").IsActive(), match.isAdOffered);
    EXPECT_EQ(GetContinueButton().IsActive(), !match.isAdOffered) << "the offer is seen first";
    Wait(1);
    EXPECT_EQ(trophies.GetText(), match.last);
    Wait(2);
    Close();
  }
}

}  // namespace
