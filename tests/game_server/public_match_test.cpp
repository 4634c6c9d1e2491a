#include "game_server/public_match.h"

#include "tests/support/server_match_test.h"

namespace {

constexpr int SECOND = MatchWorld::FRAME_RATE;

// Player 1 is a person, the others are bots.
struct PublicMatchTest : ServerMatchTest {
  void Open(const MapType* map, int time, int playedTime = 0) {
    order = OrderMatch(map, time, true);
    config.matchStartCountdownForPublicMatch = 15;
    match = std::make_unique<PublicMatch>(
        order, config, GetSend(), playedTime,
        [this](const char* event, int playerId) { reports += event + std::to_string(playerId) + " "; });
    match->Join(1);
  }
  // Runs about until the state has come.
  void Await(const GameState* state) {
    for (int tick = 0; tick < 200 * SECOND && match->GetMatch().GetGameState() != state; tick++) {
      Press(1, ++inputs, JoystickState::GetByXYValues(0, tick / 60 % 2 ? 1 : -1));
      match->Tick();
    }
    ASSERT_EQ(match->GetMatch().GetGameState(), state);
  }
  size_t CountOn(Team team) { return match->GetMatch().GetTeamPlayers(team).size(); }

  std::string reports;
  int inputs = 0;
};

TEST_F(PublicMatchTest, OneMatchFollowsTheOther) {
  Open(MapType::STREETBALL_CLASSIC_2V2, 100, 95);
  Await(GameState::PLAYING);
  EXPECT_GE(match->GetMatch().currentTime, 95) << "it was going on";
  MatchWorld& world = match->GetRun().world;
  world.ball.position = world.GetPitch().goals[1].position - Vec2{3, 0};
  world.ball.velocity = {40, 0};
  for (int i = 0; i < 400 && !match->GetMatch().IsFinished(); i++) Wait(1);  // a draw is played on
  ASSERT_TRUE(match->GetMatch().IsFinished());
  EXPECT_FALSE(match->GetMatch().scores.empty());
  EXPECT_FALSE(match->IsFinished());
  Take<GameStateChangedData>(1);
  Await(GameState::SANTRA);
  std::string states;
  for (const auto& news : Take<GameStateChangedData>(1))
    states += news->GetGameState()->name + std::string(" ");
  EXPECT_EQ(states, "WAITING_TO_START STARTING SANTRA ");
  EXPECT_EQ(match->GetMatch().currentTime, 0);
  EXPECT_TRUE(match->GetMatch().scores.empty());
  EXPECT_EQ(reports.substr(0, 20), "STARTED0 FINISHED0 S");
}

TEST_F(PublicMatchTest, WhoComesTakesTheSmallerSideAndNextTimeALargerPitch) {
  Open(MapType::STREETBALL_CLASSIC_1V1, 3);
  Await(GameState::PLAYING);
  for (int id = 3; id <= 4; id++) {
    const Ref<MatchPlayer> guest =
        OrderMatch(MapType::STREETBALL_CLASSIC_2V2, 3, true).players[size_t(id) - 1];
    match->Invite(guest);
  }
  EXPECT_EQ(CountOn(Team::RED), 2u);
  EXPECT_EQ(CountOn(Team::BLUE), 2u);
  for (int i = 0; i < 900 && !match->GetMatch().IsFinished(); i++) Wait(1);
  Await(GameState::SANTRA);
  EXPECT_EQ(Take<MapSizeChangedData>(1).at(0)->mapSizeId, 2);
  EXPECT_EQ(match->GetRun().world.players.size(), 4u);
  EXPECT_EQ(CountOn(Team::RED), 2u);

  for (int id = 2; id <= 4; id++) match->Exclude(id);
  for (int i = 0; i < 900 && match->GetMatch().GetGameState() != GameState::IDLE; i++) Wait(1);
  EXPECT_EQ(match->GetMatch().GetGameState(), GameState::IDLE) << "nobody plays alone";
}

TEST_F(PublicMatchTest, WhoDoesNothingIsReportedOnce) {
  Open(MapType::STREETBALL_CLASSIC_1V1, 600);
  Await(GameState::PLAYING);
  Press(1, ++inputs, JoystickState::UP);
  Press(1, ++inputs, JoystickState::UP);
  for (int i = 0; i < 300 && reports.size() < 12; i++) Wait(1);
  EXPECT_EQ(reports, "STARTED0 IDLE1 ");
  EXPECT_GE(match->GetMatch().currentTime, PublicMatch::LONGEST_IDLE - 2);
  Wait(60);
  EXPECT_EQ(reports.find("IDLE1", 15), std::string::npos);
}

}  // namespace
