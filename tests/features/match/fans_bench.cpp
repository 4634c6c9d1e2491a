#include "app/runner.h"
#include "engine/loop.h"
#include "engine/painter.h"
#include "engine/stage.h"
#include "features/match/match_events.h"
#include "features/match/pitch/map_controller.h"
#include "match_sim/match_run.h"
#include "tests/support/bench.h"
#include "ui/base_activity.h"

// A frame of a match of six against six with full stands, beside the same frame without them: at most 1.3 times.
BENCH("screens/stands") {
  Options options;
  options.screen = "RealSoccerMapX6";
  Runner::Open(options, true);
  for (int frame = 0; frame < 120; frame++) Runner::Step();

  Painter painter;
  auto runFrame = [&] {
    MapController::instance->GetRun().Tick();
    MapController::instance->ShowEvents();
    Loop::Frame(1 / 60.f);
    painter.Begin({2560, 1440});
    Stage::Paint(painter, {2560, 1440});
  };
  // In turns, so that whatever else the machine does slows both.
  Samples empty, full;
  for (int turn = 0; turn < 40; turn++) {
    for (Samples* samples : {&empty, &full}) {
      SendEvent(EditControlsEvents::EVENT_SHOW_FANS_CHANGED, samples == &full);
      const Samples more = Measure(runFrame, 30);
      samples->insert(samples->end(), more.begin(), more.end());
    }
  }
  Report("screens/stands", full, Unit::MILLISECONDS, &empty);
  Loop::Shutdown();
}
