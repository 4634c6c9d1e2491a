#include <chrono>
#include <cstdlib>
#include <new>

#include "tests/support/bench.h"
#include "tests/support/line_match.h"

namespace {

bool sIsCounting = false;
int64_t sAllocations = 0;

}  // namespace

void* operator new(size_t size) {
  sAllocations += sIsCounting;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

// Whole minutes of people who chase the ball, each on a line of their own.

namespace {

struct Figures {
  int64_t confirmed = 0, snapshots = 0, jumps = 0;
  int64_t ticks = 0, simulated = 0, corrections = 0, seenCorrections = 0;
  int64_t ballLeaps = 0, myLeaps = 0;  // by a player's width, on the screen
  int slowestAnswer = 0;               // ticks
  int64_t allocations = 0;
  Samples times;
};

Figures Play(const MapType* map, const LineMatch::Line& line, float minutes) {
  Figures figures;
  LineMatch match({.map = map, .line = line});
  std::map<int, Vec2> offsets, balls, players;
  bool isWarm = false;
  sAllocations = 0;
  match.runTick = [&](LineMatch::Client&, const auto& tick) {
    const auto start = std::chrono::steady_clock::now();
    sIsCounting = isWarm;
    tick();
    sIsCounting = false;
    if (isWarm)
      figures.times.push_back(
          std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
  };
  match.onTicked = [&](LineMatch::Client& client) {
    const SimPlayer* me = client.GetMe();
    if (!me) return;
    const Vec2 offset = client.prediction.GetMyOffset(), last = std::exchange(offsets[client.id], offset);
    const Vec2 correction = client.prediction.GetMyCorrection();
    const auto hasLeapt = [](Vec2& last, Vec2 now) {
      return (std::exchange(last, now) - now).Length() > 2 * SimPlayer::RADIUS;
    };
    const bool isBallLeap =
        hasLeapt(balls[client.id], client.run.world.ball.position + client.prediction.GetBallOffset());
    const bool isMyLeap = hasLeapt(players[client.id], me->position + offset);
    const auto isAway = [&](const MatchWorld& world) { return world.GetGameState() != GameState::PLAYING; };
    // People and ball are put elsewhere.
    if (!isWarm || isAway(client.run.world) || isAway(match.server.GetRun().world)) return;
    figures.ticks++;
    figures.ballLeaps += isBallLeap;
    figures.myLeaps += isMyLeap;
    figures.corrections += correction.Length() > 1;
    figures.seenCorrections += (offset - last + correction).Length() > 1;
    const int playedId = me->input->id + me->input->applyCount - 1;
    figures.slowestAnswer =
        std::max(figures.slowestAnswer, client.prediction.GetMyLastInputs().back().id - playedId);
  };
  match.Run(10);
  isWarm = true;
  match.Run(minutes * 60);
  figures.allocations = sAllocations;
  for (const auto& client : match.clients) {
    const Prediction::Counts& counts = client->prediction.GetCounts();
    figures.confirmed += counts.confirmed;
    figures.snapshots += counts.confirmed + counts.corrected;
    figures.jumps += counts.jumps;
    figures.simulated += counts.ticks;
  }
  return figures;
}

}  // namespace

BENCH("prediction") {
  const struct {
    const char* name;
    LineMatch::Line line;
  } lines[] = {{"20 ms", {20, 0, 0}},
               {"median phone", {100, 15, 0.05f}},
               {"bad line", {80, 30, 0.1f}},
               {"at the edge", {200, 30, 0.15f}},
               {"radio", {60, 15, 0.02f, 1000}}};
  for (const auto& [lineName, line] : lines) {
    for (const MapType* map :
         {MapType::STREETBALL_CLASSIC_2V2, MapType::LEAGUE_CLASSIC_6V6, MapType::REAL_SOCCER_CLASSIC_5V5}) {
      const std::string name =
          "prediction/" + std::string(lineName) + ", " + std::to_string(map->GetPlayerSize()) + " players/";
      const Figures figures = Play(map, line, 3);
      ReportValue(name + "confirmed snapshots", 100. * double(figures.confirmed) / double(figures.snapshots),
                  "%");
      ReportValue(name + "corrections seen", 1000. * double(figures.seenCorrections) / double(figures.ticks),
                  "of 1000 ticks");
      const double played = double(figures.ticks) / MatchWorld::FRAME_RATE / 60;
      ReportValue(name + "leaps of the ball", double(figures.ballLeaps) / played, "a minute");
      ReportValue(name + "leaps of my player", double(figures.myLeaps) / played, "a minute");
      ReportValue(name + "corrections", 1000. * double(figures.corrections) / double(figures.ticks),
                  "of 1000 ticks");
      ReportValue(name + "stick to motion, at most", figures.slowestAnswer, "ticks");
      ReportValue(name + "clock jumps", double(figures.jumps), "");
      ReportValue(name + "ticks simulated in a tick",
                  double(figures.simulated) / double(figures.times.size()), "");
      ReportValue(name + "allocations in all ticks", double(figures.allocations), "");
      Report(name + "tick", figures.times, Unit::MILLISECONDS);
    }
  }
}
