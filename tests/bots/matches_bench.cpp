// Matches of bots on all cores: 1,000, or as many as MATCHES says. They go through all modes of two teams,
// and in every other round one of the teams is a weak one.
#include <atomic>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <thread>

#include "tests/features/match/match_report.h"
#include "tests/support/bench.h"

namespace {

struct Plan {
  BotMatch::Setup setup;
  Team strongTeam = Team::NONE;  // of level 10 against level 3
};

std::vector<Plan> PlanMatches(int count) {
  std::vector<const MapType*> maps;
  for (const MapType* map : MapType::ALL) {
    if (map->GetTeamCount() == 2) maps.push_back(map);
  }
  std::vector<Plan> plans(size_t(std::max(count, 0)));
  for (size_t i = 0; i < plans.size(); i++) {
    Plan& plan = plans[i];
    plan.setup.map = maps[i % maps.size()];
    plan.setup.seed = i + 1;
    if (i % 2 == 0) continue;
    plan.strongTeam = i / 2 % 2 ? Team::RED : Team::BLUE;
    (plan.strongTeam == Team::RED ? plan.setup.blueLevel : plan.setup.redLevel) = 3;
  }
  return plans;
}

std::vector<MatchReport> PlayAll(const std::vector<Plan>& plans) {
  std::vector<std::optional<MatchReport>> reports(plans.size());
  std::atomic<size_t> next = 0;
  {
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::thread::hardware_concurrency(); i++) {
      threads.emplace_back([&] {
        for (size_t match; (match = next++) < plans.size();) reports[match].emplace(plans[match].setup);
      });
    }
  }
  std::vector<MatchReport> all;
  for (auto& report : reports) all.push_back(std::move(*report));
  return all;
}

}  // namespace

BENCH("matches") {
  const char* wanted = std::getenv("MATCHES");
  const std::vector<Plan> plans = PlanMatches(wanted ? std::atoi(wanted) : 1000);
  const auto start = std::chrono::steady_clock::now();
  const std::vector<MatchReport> reports = PlayAll(plans);
  const std::chrono::duration<double> spent = std::chrono::steady_clock::now() - start;

  double seconds = 0;
  int hanging = 0, lostBalls = 0, byScore = 0, byTime = 0, goldenGoals = 0, draws = 0;
  int goals = 0, ownGoals = 0, assists = 0, throwIns = 0, goalKicks = 0, corners = 0, pairs = 0,
      strongWins = 0;
  for (size_t i = 0; i < reports.size(); i++) {
    const MatchReport& report = reports[i];
    const GameState* end = report.record.GetGameState();
    const Team winner = report.record.gameStateTeam;
    seconds += report.seconds;
    hanging += !end->IsEndOfMatch();
    lostBalls += report.isBallLost;
    goldenGoals += report.IsGoldenGoal();
    byScore += end == GameState::WIN && !report.IsGoldenGoal();
    byTime += end == GameState::TIME_IS_OVER && winner != Team::NONE;
    draws += end == GameState::TIME_IS_OVER && winner == Team::NONE;
    goals += int(report.record.scores.size());
    ownGoals += report.CountOwnGoals();
    assists += report.CountAssists();
    auto count = [&](const GameState* state) {
      return report.states.contains(state) ? report.states.at(state) : 0;
    };
    throwIns += count(GameState::TOUCH);
    goalKicks += count(GameState::OUT);
    corners += count(GameState::CORNER);
    pairs += plans[i].strongTeam != Team::NONE;
    strongWins += plans[i].strongTeam != Team::NONE && plans[i].strongTeam == winner;
  }
  ReportValue("matches/speed", seconds / spent.count(), "times real time");
  for (auto [name, value] : {std::pair{"matches/played", int(reports.size())},
                             {"matches/ended by the score limit", byScore},
                             {"matches/ended by the time", byTime},
                             {"matches/ended by a golden goal", goldenGoals},
                             {"matches/drawn", draws},
                             {"matches/hanging", hanging},
                             {"matches/lost balls", lostBalls},
                             {"matches/goals", goals},
                             {"matches/own goals", ownGoals},
                             {"matches/assists", assists},
                             {"matches/throw-ins", throwIns},
                             {"matches/goal kicks", goalKicks},
                             {"matches/corners", corners}}) {
    ReportValue(name, value, "");
  }
  for (const BotMovementType* movement : BotMovementType::ALL) {
    const auto isReached = [=](const MatchReport& report) { return report.movements.contains(movement); };
    ReportValue("matches/with " + std::string(movement->name),
                double(std::ranges::count_if(reports, isReached)), "");
  }
  ReportValue("matches/level 10 beats level 3", 100.0 * strongWins / std::max(pairs, 1), "%");
  if (hanging + lostBalls > 0) std::exit(1);
}

// One core, four against four.
BENCH("bots/tick") {
  BotMatch match({.map = MapType::STREETBALL_CLASSIC_4V4, .time = 1 << 20, .scoreLimit = 1 << 20});
  const Samples samples = Measure(
      [&] {
        match.Tick();
        match.events.clear();
      },
      20000);
  Report("bots/tick", samples, Unit::MICROSECONDS);
  double sum = 0;
  for (double sample : samples) sum += sample;
  ReportValue("bots/speed of eight", double(samples.size()) / MatchWorld::FRAME_RATE / sum,
              "times real time");
}
