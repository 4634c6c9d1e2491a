#include <algorithm>

#include "app/runner.h"
#include "engine/clock.h"
#include "engine/loop.h"
#include "engine/painter.h"
#include "engine/stage.h"
#include "tests/support/bench.h"

// A pack of more than a hundred cards, of all heroes and accessories, under a finger that stays down: from its first frame to
// the end of its list. What the graphics card does isn't measured.
BENCH("screens/pack of 100 cards") {
  Options options;
  options.screen = "CardPackRewardDialogHundred";
  Runner::Open(options, true);
  Painter painter;
  Samples frames;
  for (int i = 0; i < 30 * 60; i++) {
    const double start = Clock::GetRealTime();
    Loop::Frame(1 / 60.f);
    painter.Begin({2560, 1440});
    Stage::Paint(painter, {2560, 1440});
    frames.push_back(Clock::GetRealTime() - start);
  }
  const double longest = *std::ranges::max_element(frames);
  Report("screens/pack of 100 cards", frames, Unit::MILLISECONDS);
  ReportValue("screens/pack of 100 cards, longest frame", longest * 1000, "ms");
  Loop::Shutdown();
}
