#include <algorithm>

#include "app/runner.h"
#include "engine/clock.h"
#include "engine/loop.h"
#include "engine/painter.h"
#include "engine/sprite.h"
#include "engine/stage.h"
#include "tests/support/bench.h"
#include "ui/sample.h"

// A pack of more than a hundred cards, of all heroes and accessories, under a finger that stays down: from its first
// frame to the end of its list. Atlases are there, as on the main screen; what the graphics card does isn't measured.
BENCH("screens/pack of 100 cards") {
  Options options;
  options.screen = "Gallery";
  Runner::Open(options, true);
  for (const char* sprite : {"AaPackAtlas/pack_bag_small", "AaGameAtlas/sparkle"}) FindSprite(sprite);
  Loop::Frame(1 / 60.f);
  Sample::Show("CardPackRewardDialogHundred");

  Painter painter;
  Samples frames;
  for (int i = 0; i < 30 * 60; i++) {
    const double start = Clock::GetRealTime();
    Loop::Frame(1 / 60.f);
    painter.Begin({2560, 1440});
    Stage::Paint(painter, {2560, 1440});
    frames.push_back(Clock::GetRealTime() - start);
  }
  Report("screens/pack of 100 cards", frames, Unit::MILLISECONDS);
  ReportValue("screens/pack of 100 cards, longest frame", *std::ranges::max_element(frames) * 1000, "ms");
  Loop::Shutdown();
}
