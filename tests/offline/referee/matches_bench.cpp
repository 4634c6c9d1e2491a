/*
 * Plays many bot matches on several threads and prints the totals, the averages for each map and
 * how much faster than real time they ran. A thread takes the next number from a shared counter
 * and builds the whole setup from it, so it doesn't matter which thread plays which match. The
 * match runs without the lock; the sums are added under it.
 */
#include <atomic>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <thread>

#include "tests/offline/match_report.h"
#include "tests/support/bench.h"

BENCH("matches") {
  const char* wanted = std::getenv("MATCHES");
  const int count = wanted ? std::atoi(wanted) : 1000;
  std::vector<const MapType*> maps;
  for (const MapType* map : MapType::ALL) {
    if (map->GetTeamCount() == 2) maps.push_back(map);
  }
  std::atomic<int> next = 0;
  std::mutex mutex;
  std::map<std::string, double> sum;
  std::map<const MapType*, std::map<std::string, double>> byMap;
  auto start = std::chrono::steady_clock::now();
  std::vector<std::thread> threads;
  for (unsigned i = 0; i < std::thread::hardware_concurrency(); i++) {
    threads.emplace_back([&] {
      for (int id; (id = next++) < count;) {
        BotMatch::Setup setup{.map = maps[id % maps.size()], .seed = uint64_t(id) + 1};
        // With M maps, numbers below M play each map once at equal strength, the next M with a
        // weaker blue, then M equal ones again and M with a weaker red.
        const bool isWeak = id / maps.size() % 2;
        const bool isSwap = id / maps.size() / 2 % 2;
        if (isWeak) (isSwap ? setup.redLevel : setup.blueLevel) = 3;
        MatchReport r(setup);
        std::lock_guard lock(mutex);
        auto add = [&](std::string name, double v) { sum[name] += v; byMap[setup.map][name] += v; };
        add("n", 1);
        add("s", r.seconds);
        add("hang", !r.isFinished);
        add("lost", r.isBallLost);
        add("goals", r.match_.scores.size());
        for (auto& s : r.match_.scores) { add("own", s->isOwnGoal); add("assist", s->assistPlayerId >= 0); }
        add("touch", r.states[GameState::TOUCH]); add("out", r.states[GameState::OUT]); add("corner", r.states[GameState::CORNER]);
        // A win after the time has run out counts as golden.
        add("golden", r.match_.GetGameState() == GameState::WIN && r.match_.IsTimeOver());
        add("draw", r.match_.GetGameState() == GameState::TIME_IS_OVER && r.red == r.blue);
        add("win", r.match_.GetGameState() == GameState::WIN);
        add("t", r.match_.currentTime);
        // d is the stronger team's lead: red is the weaker one when isSwap is set, so blue's goals
        // come first then.
        if (isWeak) { int d = isSwap ? r.blue - r.red : r.red - r.blue; add("strongwin", d > 0); add("weakwin", d < 0); add("diff", d); }
        else { add("redwin", r.red > r.blue); add("bluewin", r.blue > r.red); }
      }
    });
  }
  for (auto& t : threads) t.join();
  const double wall = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  ReportValue("matches/speed", sum["s"] / wall, "x");
  for (auto& [k, v] : sum) printf("%s %g\n", k.c_str(), v);
  // n is printed as it is, the other sums as averages over the n matches of that map.
  for (auto* m : maps) { printf("%-26s", m->name); for (auto& [k, v] : byMap[m]) printf(" %s %.4g", k.c_str(), k == "n" ? v : v / byMap[m]["n"]); puts(""); }
}
