#include <algorithm>

#include "app/runner.h"
#include "engine/clock.h"
#include "engine/loop.h"
#include "engine/painter.h"
#include "engine/stage.h"
#include "tests/support/bench.h"
#include "ui/sample.h"

// A board that a finger sweeps down, row after row and page after page.
BENCH("screens/leaderboard swept") {
  Options options;
  options.screen = "Gallery";
  Runner::Open(options, true);
  Sample::Show("LeaderboardFragmentScrolled");
  for (int i = 0; i < 60; i++) Loop::Frame(1 / 60.f);  // it opens, and its first rows come

  Painter painter;
  Samples frames;
  for (int i = 0; i < 2 * 60; i++) {
    const double start = Clock::GetRealTime();
    Loop::Frame(1 / 60.f);
    painter.Begin({2560, 1440});
    Stage::Paint(painter, {2560, 1440});
    frames.push_back(Clock::GetRealTime() - start);
  }
  Report("screens/leaderboard swept", frames, Unit::MILLISECONDS);
  ReportValue("screens/leaderboard swept, longest frame", *std::ranges::max_element(frames) * 1000, "ms");
  Loop::Shutdown();
}
