// Whether matches of bots are worth watching: 520 of them, or about as many as MATCHES says, on all cores. First all
// modes at four levels, then better bots against worse ones, then a beginner against each level.
#include <atomic>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <thread>

#include "tests/bots/match_report.h"
#include "tests/support/bench.h"

namespace {

// Each group of rows walks these levels. They are 3 apart, the same step as between the better and
// the worse bots of the pairs.
constexpr int LEVELS[] = {1, 4, 7, 10};

// A line of the output: matches of a kind.
struct Row {
  // PrintFigures and PrintWins add the closing quote and comma to it before they pad it, so that
  // the columns line up.
  std::string name;
  // Must not be empty when count is above 0, since PlayAll takes the index modulo its size.
  std::vector<const MapType*> maps;
  // A template: PlayAll copies it for each match and then sets the map and the seed.
  BotMatch::Setup setup;
  // Matches to play, and the divisor for goals a match in PrintWins. The rows that sum up a level
  // leave it at 0, as PrintFigures does not read it.
  int count;
  // Empty until PlayAll has run; then in the order in which the matches were planned.
  std::vector<MatchReport> reports;

  double Sum(auto get) const {
    double sum = 0;
    for (const MatchReport& report : reports) sum += get(report);
    return sum;
  }
};

// Keeps maps for exactly two teams, as a row compares a red side with a blue one.
std::vector<const MapType*> FindMaps(auto test) {
  std::vector<const MapType*> maps;
  std::ranges::copy_if(MapType::ALL, std::back_inserter(maps),
                       [&](const MapType* map) { return map->GetTeamCount() == 2 && test(*map); });
  return maps;
}

// Plans every match first, lets the threads play them in whatever order they get to them, then
// hands the reports to the rows. It works through pointers, so the rows must stay where they are
// until it returns.
void PlayAll(std::vector<Row*> rows) {
  struct Plan {
    Row* row;
    BotMatch::Setup setup;
    // Empty until a thread has played the match, as a MatchReport plays its match in its
    // constructor.
    std::optional<MatchReport> report;
  };
  std::vector<Plan> plans;
  for (Row* row : rows) {
    for (int i = 0; i < row->count; i++) {
      plans.push_back({row, row->setup});
      // Goes round the maps: 20 matches on 3 maps give 7, 7 and 6.
      plans.back().setup.map = row->maps[size_t(i) % row->maps.size()];
      // Counts from 1 through all rows. The seed depends on the place in the list and not on the
      // thread, so a run can be repeated, but another number of matches a row shifts the seeds of
      // the later rows.
      plans.back().setup.seed = plans.size();
    }
  }
  // The next plan to play. The threads share nothing else that changes, since each index goes to
  // one thread and plans no longer grows.
  std::atomic<size_t> next = 0;
  {
    // The jthreads join when this block ends, so no report is read below before it is there.
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::thread::hardware_concurrency(); i++) {
      threads.emplace_back([&] {
        // Takes the old value of next, so two threads cannot get the same plan. An index past the
        // end stops the thread.
        for (size_t plan; (plan = next++) < plans.size();) plans[plan].report.emplace(plans[plan].setup);
      });
    }
  }
  for (Plan& plan : plans) plan.row->reports.push_back(std::move(*plan.report));
}

// The percentage of part in part and rest together, so rest must not include part: 3 and 1 give
// 75. Nothing at all gives 0 instead of a division by zero.
double GetShare(double part, double rest) { return part + rest > 0 ? 100 * part / (part + rest) : 0; }

void PrintFigures(const Row& row) {
  const double inPlay = row.Sum([](auto& r) { return r.ticksInPlay; });
  const double dead = row.Sum([](auto& r) { return r.deadTicks; });
  const double resting = row.Sum([](auto& r) { return r.allRestTicks; });
  // Only ticks in play or with a dead ball count as time here; those in other states, such as
  // after a goal, are left out.
  const double minutes = (inPlay + dead) / MatchWorld::FRAME_RATE / 60;
  const double goals = row.Sum([](auto& r) { return r.record.scores.size(); });
  const double ownGoals = row.Sum([](auto& r) { return r.CountOwnGoals(); });
  const double throwIns = row.Sum([](auto& r) { return r.Count(GameState::TOUCH); });
  const double toMates = row.Sum([](auto& r) { return r.kicksToMates; });
  const double toOpponents = row.Sum([](auto& r) { return r.kicksToOpponents; });
  int longestRest = 0;
  for (const MatchReport& report : row.reports) longestRest = std::max(longestRest, report.longestRest);
  // Ticks at rest are also ticks in play, so they are taken off the rest of the share: 900 in
  // play, 200 of them at rest, and 100 dead make 300 of 1000, or 30 %.
  std::printf(
      "{\"name\": \"matches/%-20s \"goals a minute\": %4.1f, \"own goals %%\": %4.1f, \"throw-ins a "
      "minute\": %4.1f, "
      "\"dead or at rest %%\": %4.1f, \"longest rest s\": %4.1f, \"next kick is a mate's %%\": %2.0f}\n",
      (row.name + "\",").c_str(), goals / minutes, GetShare(ownGoals, goals - ownGoals), throwIns / minutes,
      GetShare(dead + resting, inPlay - resting), double(longestRest) / MatchWorld::FRAME_RATE,
      GetShare(toMates, toOpponents));
}

void PrintWins(const Row& row) {
  // A draw belongs to neither team, so won and lost can add up to less than the count.
  auto countWins = [&](Team team) {
    return int(row.Sum([&](auto& r) { return r.record.gameStateTeam == team; }));
  };
  auto countGoals = [&](Team team) { return row.Sum([&](auto& r) { return r.record.GetTeamScore(team); }); };
  std::printf(
      "{\"name\": \"matches/%-40s \"won\": %2d, \"lost\": %2d, \"goals a match\": %.1f, \"against\": %.1f}\n",
      (row.name + "\",").c_str(), countWins(Team::RED), countWins(Team::BLUE),
      countGoals(Team::RED) / row.count, countGoals(Team::BLUE) / row.count);
}

}  // namespace

BENCH("matches") {
  const char* wanted = std::getenv("MATCHES");
  // The matches are shared among 26 rows: 520 give 20 each, 100 give 3. Text that is no number
  // reads as 0 and still plays one a row.
  const int share = std::max((wanted ? std::atoi(wanted) : 520) / 26, 1);
  std::vector<Row> modes, pairs;
  for (const MapMode* mode : MapMode::ALL) {
    if (mode->isFFA) continue;
    for (int level : LEVELS) {
      modes.push_back({mode->name + std::string(" ") + std::to_string(level),
                       FindMaps([&](const MapType& map) { return map.mapMode == mode; }),
                       {.redLevel = level, .blueLevel = level, .time = 120},
                       share});
    }
  }
  for (const MapType* map : {MapType::STREETBALL_CLASSIC_1V1, MapType::STREETBALL_CLASSIC_4V4}) {
    const std::string size = map->mapSize->name;
    // The better bots are red, so "won" in PrintWins counts their wins.
    for (auto [better, worse] : {std::pair{4, 1}, {7, 4}, {10, 7}}) {
      pairs.push_back({size + " level " + std::to_string(better) + " against " + std::to_string(worse),
                       {map},
                       {.redLevel = better, .blueLevel = worse, .time = 120},
                       share});
    }
    // Both teams ask for the same level, so hasBeginner is what sets them apart.
    for (int level : LEVELS) {
      pairs.push_back({size + " with a beginner against " + std::to_string(level),
                       {map},
                       {.redLevel = level, .blueLevel = level, .time = 120, .hasBeginner = true},
                       share});
    }
  }
  // Pointers are taken once both lists are complete, because a push_back could still move the
  // rows.
  std::vector<Row*> rows;
  for (auto* list : {&modes, &pairs}) {
    for (Row& row : *list) rows.push_back(&row);
  }
  const auto start = std::chrono::steady_clock::now();
  PlayAll(rows);
  const std::chrono::duration<double> spent = std::chrono::steady_clock::now() - start;

  for (const Row& row : modes) PrintFigures(row);
  // Sums up a level over the modes. It copies the reports, as the rows of the modes keep theirs.
  for (int level : LEVELS) {
    Row all{.name = "all " + std::to_string(level)};
    for (const Row& row : modes) {
      if (row.setup.redLevel == level) std::ranges::copy(row.reports, std::back_inserter(all.reports));
    }
    PrintFigures(all);
  }
  for (const Row& row : pairs) PrintWins(row);
  double seconds = 0, faults = 0;
  for (const Row* row : rows) {
    seconds += row->Sum([](auto& r) { return r.seconds; });
    // Counts a match once, even if it both lost its ball and ran into the limit of MatchReport.
    faults += row->Sum([](auto& r) { return r.isBallLost || !r.record.IsFinished(); });
  }
  // Seconds played in all matches for each second on the clock, so more cores raise it.
  ReportValue("matches/speed", seconds / spent.count(), "times real time");
  ReportValue("matches/without an end, or with a lost ball", faults, "");
  // Comes last, so that the figures are printed even when the run fails.
  if (faults > 0) std::exit(1);
}

// One core, four against four.
BENCH("bots/tick") {
  // Time and score limits far out of reach, so the match is still going on after 20000 ticks.
  BotMatch match({.map = MapType::STREETBALL_CLASSIC_4V4, .time = 1 << 20, .scoreLimit = 1 << 20});
  const Samples samples = Measure(
      [&] {
        match.Tick();
        // Nobody reads the events here, and they would pile up from tick to tick.
        match.events.clear();
      },
      20000);
  Report("bots/tick", samples, Unit::MICROSECONDS);
  double sum = 0;
  for (double sample : samples) sum += sample;
  // Ticks divided by the frame rate are the seconds played, set against the seconds that were
  // measured.
  ReportValue("bots/speed of eight", double(samples.size()) / MatchWorld::FRAME_RATE / sum,
              "times real time");
}
