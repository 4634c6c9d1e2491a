// Whole matches of bots, short ones. `./bench matches` plays many more.
#include <gtest/gtest.h>

#include "tests/bots/match_report.h"

namespace {

// Twelve seeds on six maps play each map twice. What must hold for a single match is checked
// inside the loop, and what has to happen at least once somewhere is added up and checked after
// it.
TEST(Matches, EndByTheirRules) {
  const MapType* const maps[] = {
      MapType::STREETBALL_CLASSIC_1V1,  MapType::STREETBALL_EQUAL_3V3,   MapType::LEAGUE_CLASSIC_4V4,
      MapType::REAL_SOCCER_CLASSIC_4V4, MapType::HEAVY_BALL_CLASSIC_2V2, MapType::FUTSAL_EQUAL_2V2,
  };
  std::map<const GameState*, int> states;
  std::set<const BotMovementType*> movements;
  int ownGoals = 0, assists = 0, goldenGoals = 0, overtimes = 0;
  // The sums below need these matches to contain an own goal, a golden goal and so on. A change to
  // how bots play may call for another range.
  for (int seed = 157; seed <= 168; seed++) {  // in which everything happens
    const MatchReport report(
        {.map = maps[seed % std::size(maps)], .seed = uint64_t(seed), .time = 40, .scoreLimit = 3});
    const Match& match = report.record;
    SCOPED_TRACE(seed);
    EXPECT_FALSE(report.isBallLost);
    // Ends the test, as the checks below only make sense for a final score.
    ASSERT_TRUE(match.IsFinished());

    const int red = match.GetTeamScore(Team::RED), blue = match.GetTeamScore(Team::BLUE);
    auto count = [&](Team team) {
      return report.CountGoals([=](const Score& score) { return score.scoreTeam == team; });
    };
    // The team's score must agree with the list of goals, own goals included under the team they
    // count for.
    EXPECT_EQ(red, count(Team::RED));
    EXPECT_EQ(blue, count(Team::BLUE));
    EXPECT_EQ(match.gameStateTeam, red > blue ? Team::RED : red < blue ? Team::BLUE : Team::NONE);
    // A win comes when time is over or at the scoreLimit of 3 goals; another ending needs the time
    // to be over.
    if (match.GetGameState() == GameState::WIN)
      EXPECT_TRUE(match.IsTimeOver() || std::max(red, blue) == 3);
    else
      EXPECT_TRUE(match.IsTimeOver());
    // The clock drops what is left of a second whenever play stops.
    const int stops = report.states.at(GameState::PLAYING),
              seconds = report.ticksInPlay / MatchWorld::FRAME_RATE;
    // With 40 seconds in play over 3 stretches the clock may show 37 to 41.
    EXPECT_LE(match.currentTime, seconds + 1);
    EXPECT_GE(match.currentTime, seconds - stops);

    for (auto [state, times] : report.states) states[state] += times;
    movements.insert(report.movements.begin(), report.movements.end());
    ownGoals += report.CountOwnGoals();
    assists += report.CountAssists();
    goldenGoals += report.IsGoldenGoal();
    overtimes += match.currentTime > match.options->time;
  }
  for (const GameState* state : {GameState::TOUCH, GameState::OUT, GameState::CORNER})
    EXPECT_GT(states[state], 0);
  EXPECT_GT(ownGoals, 0);
  EXPECT_GT(assists, 0);
  EXPECT_GT(goldenGoals, 0);
  EXPECT_GT(overtimes, 0);
  for (const BotMovementType* movement : BotMovementType::ALL)
    EXPECT_TRUE(movements.contains(movement)) << movement->name;
}

TEST(Matches, RepeatThemselvesWithTheSameSeed) {
  auto play = [](uint64_t seed) {
    BotMatch match({.seed = seed});
    for (int i = 0; i < 1200; i++) match.Tick();
    return match.world.ball.position;
  };
  // Played twice from scratch, 1200 ticks each. The other seed below shows that the seed matters
  // at all.
  EXPECT_EQ(play(7), play(7));
  EXPECT_NE(play(7), play(8));
}

}  // namespace
