#include "tests/support/server_match_test.h"

#include <algorithm>

namespace {

constexpr int SECOND = MatchWorld::FRAME_RATE;

TEST_F(ServerMatchTest, IsPlayedFromTheFirstPlayerToTheScores) {
  Start();
  Wait(1);
  match->Join(1);
  EXPECT_EQ(Take<JoinToGameServerResponseData>(1).at(0)->match->matchPlayers.size(), 1u);
  Wait(3);
  EXPECT_TRUE(Take<GameStateChangedData>(1).empty());  // waits for the other
  match->Join(2);
  EXPECT_EQ(Take<JoinToGameServerResponseData>(2).at(0)->match->matchPlayers.size(), 2u);
  EXPECT_EQ(Take<PlayerJoinedToGameServerData>(1).at(0)->matchPlayer->id, 2);

  Wait(0.5f);
  EXPECT_EQ(Take<GameStateChangedData>(2).at(0)->GetGameState(), GameState::COUNTDOWN);
  Wait(7);
  EXPECT_TRUE(Take<GameStateChangedData>(2).empty());
  Wait(1);
  EXPECT_EQ(Take<GameStateChangedData>(2).at(0)->GetGameState(), GameState::SANTRA);

  // RED runs into the ball and on to the goal behind it, from which BLUE runs away.
  for (int id = 1; id < 60 * SECOND && !match->IsFinished(); id++) {
    Press(1, id, JoystickState::GetByXYValues(1, 0));
    Press(2, id, JoystickState::GetByXYValues(0, 1));
    match->Tick();
  }
  const auto goals = Take<GoalData>(2);
  ASSERT_FALSE(goals.empty());
  EXPECT_EQ(goals[0]->score->scorePlayerId, 1);
  const auto scores = Take<ScoresData>(2);
  ASSERT_EQ(scores.size(), 1u);
  EXPECT_EQ(scores[0]->GetWinnerTeam(), Team::RED);
  EXPECT_GE(scores[0]->currentTime, 5);
  EXPECT_EQ(Take<SyncTimeData>(1).size(), size_t(scores[0]->currentTime));
}

TEST_F(ServerMatchTest, BeginsWithoutThoseWhoDontCome) {
  Start();
  match->Join(2);
  Wait(ServerMatch::LONGEST_WAIT);
  EXPECT_TRUE(Take<GameStateChangedData>(2).empty());
  Wait(8.5f);
  EXPECT_EQ(Take<GameStateChangedData>(2).back()->GetGameState(), GameState::SANTRA);
}

TEST_F(ServerMatchTest, TakesBackWhoHasLeft) {
  Start();
  match->Join(1);
  match->Join(2);
  for (int id = 1; id < 500; id++) {
    Press(2, id, JoystickState::UP);
    match->Tick();
  }
  match->Leave(2);
  EXPECT_EQ(Take<PlayerLeftFromGameServerData>(1).at(0)->playerId, 2);
  Take<Snapshot>(1);
  Wait(1);
  EXPECT_EQ(Take<Snapshot>(1).back()->playerStates.size(), 1u);

  match->Join(2);
  Wait(1);
  const Ref<Snapshot> snapshot = Take<Snapshot>(2).back();
  EXPECT_EQ(snapshot->GetPlayerStateById(2)->input->applyCount, 0);  // and so nothing is used up
  const float start = snapshot->GetPlayerStateById(2)->y;
  for (int id = 1; id < 30; id++) {  // counted anew
    Press(2, id, JoystickState::GetByXYValues(0, 1));
    match->Tick();
  }
  EXPECT_GT(Take<Snapshot>(2).back()->GetPlayerStateById(2)->y, start + 3);
}

// In a lobby people come and go, and some only watch.
TEST_F(ServerMatchTest, TakesInWhoComesLateAndLetsNobodyElseBack) {
  order = OrderMatch(MapType::STREETBALL_EQUAL_1V1, 60);
  Start();
  match->Join(1);
  match->Join(2);
  Wait(10);
  match->Join(3);
  EXPECT_FALSE(match->HasJoined(3)) << "nobody has invited them";
  const Ref<MatchPlayer> guest = OrderMatch(MapType::STREETBALL_CLASSIC_2V2).players[2];
  guest->team = Team::NONE;
  match->Invite(guest);
  match->Join(3);
  const auto response = Take<JoinToGameServerResponseData>(3).at(0);
  EXPECT_EQ(response->match->GetGameState(), GameState::SANTRA);
  for (const Ref<MatchPlayer>& player : response->match->matchPlayers)
    EXPECT_EQ(player->playerPower->kickStrength, 250) << "all are equally strong";
  Press(3, 1, JoystickState::UP);
  Wait(1);
  EXPECT_EQ(Take<Snapshot>(3).back()->playerStates.size(), 2u) << "who is on no side watches";

  match->Exclude(2);
  match->Join(2);
  EXPECT_FALSE(match->HasJoined(2));
  EXPECT_EQ(Take<PlayerLeftFromGameServerData>(3).at(0)->playerId, 2);
}

TEST_F(ServerMatchTest, IsPlayedByEverybodyForThemselves) {
  order = OrderMatch(MapType::JAPAN_CLASSIC_V3, 2);
  order.options->isGoldenGoalEnable = true;
  Start();
  for (int id = 1; id <= 3; id++) match->Join(id);
  // All but the third run about: one of the goals gets the ball.
  for (int id = 1; id < 300 * SECOND && !match->IsFinished(); id++) {
    const Vec2 ball = match->GetRun().world.ball.position;
    for (int player : {1, 2}) {
      const Vec2 way = ball - match->GetRun().world.FindPlayer(player)->position;
      Press(player, id, JoystickState::GetByXYValues(way.x, way.y),
            id / 8 % 2 ? KickState::KICK : KickState::UP);
    }
    match->Tick();
  }
  ASSERT_TRUE(match->IsFinished());
  const auto scores = Take<ScoresData>(3);
  ASSERT_EQ(scores.size(), 1u);
  EXPECT_EQ(scores[0]->teamPoints.size(), 3u);
  EXPECT_EQ(scores[0]->GetTeamRank(scores[0]->GetWinnerTeam()), 1);
}

// Three has the ball when that happens, and loses it. Then one shoots, and the ball rolls for a while.
TEST_F(ServerMatchTest, AGoalIsTheShootersWhoeverComesAndGoesMeanwhile) {
  const auto ask = [this]<class Wish>(Wish wish, int playerId) {
    wish.playerId = playerId;
    match->Receive(1, wish);
  };
  const std::pair<const char*, std::function<void()>> changes[] = {
      {"nobody", [] {}},
      {"somebody comes to watch", [&] { match->Join(5); }},
      {"a player goes", [&] { match->Leave(2); }},
      {"a player sits down", [&] { ask(SetPlayerAsSubstituteData(), 2); }},
      {"a player is sent off", [&] {
         for (int card = 0; card < 2; card++) ask(ShowCardToPlayerData(), 4);
       }}};
  for (const auto& [name, change] : changes) {
    SCOPED_TRACE(name);
    order = OrderMatch(MapType::STREETBALL_CLASSIC_2V2, 300);
    const Ref<MatchPlayer> watcher = OrderMatch(MapType::LEAGUE_CLASSIC_3V3).players[4];
    watcher->team = Team::NONE;
    Start();
    match->SetReferees({1});
    for (int id = 1; id <= 4; id++) match->Join(id);
    Wait(10);
    match->Invite(watcher);
    MatchRun& run = match->GetRun();
    run.referee->ContinuePlaying();
    for (SimPlayer& player : run.world.players) player.position = {-20, float(3 * player.id)};
    run.world.ResetBall();
    run.world.FindPlayer(3)->position = {3, 0};
    match->Tick();
    ASSERT_TRUE(run.ownership.IsTouching(3));
    change();
    run.world.FindPlayer(3)->position = {20, 10};
    Wait(1.5f);

    run.world.FindPlayer(1)->position = run.world.ball.position - Vec2{3.5f, 0};
    run.world.FindPlayer(1)->input->kick = KickState::KICK;
    match->Tick();
    ASSERT_GT(run.world.ball.velocity.x, 10);
    run.world.ResetBall();
    Wait(1.5f);
    run.world.ball.position = run.world.GetPitch().goals[1].position - Vec2{3, 0};
    run.world.ball.velocity = {40, 0};
    Wait(0.5f);
    const auto goals = Take<GoalData>(1);
    ASSERT_EQ(goals.size(), 1u);
    EXPECT_EQ(goals[0]->score->scorePlayerId, 1);
  }
}

TEST_F(ServerMatchTest, TellsWhatBotsPressLikeThePressesOfPeople) {
  order = OrderMatch(MapType::STREETBALL_CLASSIC_1V1, 60, true);
  Start();
  match->Join(1);
  InputBuffer known;
  SimInput guess{.id = 1, .applyCount = 1};  // played in the first tick
  int presses = 0;
  for (int tick = 0; tick < 60 * SECOND; tick++) {
    match->Tick();
    for (const auto& data : Take<PlayerInputData>(1)) {
      for (const auto& input : data->inputs) presses += known.Add(ToSimInput(*input));
    }
    if (tick > 0) guess = known.GetNext(guess);
    known.RemoveUsed(guess);
    for (const auto& snapshot : Take<Snapshot>(1)) {
      ASSERT_TRUE(guess.HasSameControls(ToSimInput(*snapshot->GetPlayerStateById(2)->input))) << tick;
    }
  }
  EXPECT_GT(presses, 100);
}

TEST_F(ServerMatchTest, RefusesWhatAPlayerMayNotSend) {
  Start();
  match->Join(1);
  match->Join(2);
  Wait(10);
  sent.clear();
  const std::string before = ToJson(match->GetMatch());

  Press(3, 1, JoystickState::UP);                    // a stranger
  Press(1, 1, JoystickState::UP, KickState::UP, 2);  // for somebody else
  MatchTestPanelData panel;
  panel.redGoal = true;
  match->Receive(1, panel);  // a developer's
  ChangeGamePlayStateData pause;
  pause.gamePlayState = GamePlayState::PAUSED;
  match->Receive(1, pause);  // a referee's
  EmojiData emoji;
  emoji.playerId = 2;
  match->Receive(1, emoji);
  EXPECT_TRUE(sent.empty());
  EXPECT_EQ(ToJson(match->GetMatch()), before);

  emoji.playerId = 1;
  for (int i = 0; i < 6; i++, Wait(1)) match->Receive(1, emoji);
  EXPECT_EQ(Take<EmojiData>(2).size(), 2u);  // as often as the wheel allows
  EXPECT_TRUE(Take<EmojiData>(1).empty());
}

// ---- Referees

struct RefereeTest : ServerMatchTest {
  RefereeTest() {
    order = OrderMatch(MapType::STREETBALL_CLASSIC_1V1, 300, true);
    Start();
    match->SetReferees({1});
    match->Join(1);
    Wait(10);
  }
  template <class Wish>
  void Ask(int playerId, void (*fill)(Wish&) = [](Wish&) {}) {
    Wish wish;
    if constexpr (requires { wish.playerId; }) wish.playerId = playerId;
    fill(wish);
    match->Receive(1, wish);
  }
  size_t CountOnPitch() { return match->GetRun().world.players.size(); }
};

TEST_F(RefereeTest, APauseEndsAfterACountdown) {
  Ask<ChangeGamePlayStateData>(0, [](auto& wish) { wish.gamePlayState = GamePlayState::PAUSED; });
  const int frame = match->GetRun().world.frame;
  Take<Ping>(1);
  Wait(5);
  EXPECT_EQ(match->GetRun().world.frame, frame);
  EXPECT_EQ(Take<Ping>(1).size(), 5u) << "else the games would miss the server";
  Ask<ChangeGamePlayStateData>(0, [](auto& wish) { wish.gamePlayState = GamePlayState::RESUMING; });
  Wait(2.9f);
  EXPECT_EQ(match->GetRun().world.frame, frame);
  Wait(1);
  EXPECT_GT(match->GetRun().world.frame, frame + 40);
  std::vector<GamePlayState> told;
  for (const auto& news : Take<GamePlayStateChangedData>(1)) told.push_back(news->gamePlayState);
  EXPECT_EQ(told, (std::vector{GamePlayState::PAUSED, GamePlayState::RESUMING, GamePlayState::RESUMED}));
}

TEST_F(RefereeTest, APauseEndsWhenNobodyIsLeftToEndIt) {
  Ask<ChangeGamePlayStateData>(0, [](auto& wish) { wish.gamePlayState = GamePlayState::PAUSED; });
  EXPECT_EQ(match->GetMatch().gamePlayState, GamePlayState::PAUSED);
  match->Leave(1);
  Wait(4);
  EXPECT_EQ(match->GetMatch().gamePlayState, GamePlayState::RESUMED);
}

TEST_F(RefereeTest, ARedCardTakesAPlayerOffForHalfAMinute) {
  for (bool isPardoned : {false, true}) {
    Ask<ShowCardToPlayerData>(2);
    EXPECT_FALSE(Take<PlayerShownCardData>(1).at(0)->isRedCard);
    EXPECT_EQ(CountOnPitch(), 2u);
    Ask<ShowCardToPlayerData>(2);
    EXPECT_TRUE(Take<PlayerShownCardData>(1).at(0)->isRedCard) << "the second yellow one";
    const int start = match->GetMatch().currentTime;
    EXPECT_EQ(Take<PlayerPenalizedData>(1).at(0)->penalizedTime, start);
    EXPECT_EQ(CountOnPitch(), 1u);
    if (isPardoned) Ask<FinishPlayerPenalizationData>(2);
    for (int i = 0; i < 200 && CountOnPitch() == 1; i++) Wait(1);
    EXPECT_EQ(match->GetMatch().currentTime, start + (isPardoned ? 0 : 30));
    EXPECT_EQ(Take<PlayerPenalizationFinishedData>(1).at(0)->playerId, 2);
  }
  EXPECT_EQ(match->GetMatch().refereeCards.size(), 4u);
}

// One a side: whoever comes to a full one waits on its bench for who leaves it.
TEST_F(RefereeTest, PlayersAreMovedFromSideToSide) {
  const auto getSides = [this] {
    std::string sides;
    for (const Ref<MatchPlayer>& player : match->GetMatch().matchPlayers)
      sides += std::to_string(int(player->team)) + (player->isSubstitute ? "S" : "");
    return sides + " " + std::to_string(CountOnPitch());
  };
  EXPECT_EQ(getSides(), "21 2");
  Ask<ChangePlayerTeamData>(2, [](auto& wish) { wish.team = Team::RED; });
  EXPECT_EQ(getSides(), "1S1 1");
  Ask<ChangePlayerTeamData>(1, [](auto& wish) { wish.team = Team::NONE; });
  EXPECT_EQ(getSides(), "10 1");
  Ask<ChangePlayerTeamData>(1, [](auto& wish) { wish.team = Team(7); });
  EXPECT_EQ(getSides(), "10 1");
  Ask<SetPlayerAsSubstituteData>(2);
  EXPECT_EQ(getSides(), "1S0 0");
  Ask<SetPlayerAsFieldedData>(2);
  EXPECT_EQ(getSides(), "10 1");
  Press(1, 1, JoystickState::UP);
  match->SetReferees({});
  Ask<ChangePlayerTeamData>(1, [](auto& wish) { wish.team = Team::BLUE; });
  EXPECT_EQ(getSides(), "10 1");
}

}  // namespace
