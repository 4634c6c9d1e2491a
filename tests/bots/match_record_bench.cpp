#include "match_sim/record/match_playback.h"
#include "tests/bots/recorded_bots.h"
#include "tests/support/bench.h"

// What it costs to write a match down, to pack the record and to read it again.
BENCH("record") {
  const BotMatch::Setup setup{.map = MapType::STREETBALL_CLASSIC_4V4, .time = 600, .scoreLimit = 1000};
  // The same match twice, in turns: so that whatever else the machine does slows both.
  BotMatch bare(setup);
  RecordedBots bots(setup);
  Samples with, without;
  const auto measure = [](Samples& samples, auto&& tick) {
    const Samples more = Measure(tick, 60, 1);
    samples.insert(samples.end(), more.begin(), more.end());
  };
  while (bots.count < 3 * 60 * MatchWorld::FRAME_RATE) {
    measure(without, [&] {
      bare.Tick();
      bare.events.clear();
    });
    measure(with, [&] { bots.TickAndRecord(); });
  }
  Report("record/tick", with, Unit::MICROSECONDS, &without);  // at most 1.2

  Ref<MatchRecordData> data;
  Report("record/packing three minutes", Measure([&] { data = bots.Finish(); }, 5), Unit::MILLISECONDS);
  ReportValue("record/size of three minutes", double(ToJson(*data).size()) / 1000, "KB");
  Report("record/reading three minutes", Measure([&] { Keep(RecordedMatch::Read(data)); }, 5),
         Unit::MILLISECONDS);
  while (bots.count < 10 * 60 * MatchWorld::FRAME_RATE) bots.TickAndRecord();
  ReportValue("record/memory for ten minutes", double(bots.recorder.Finish().size()) / 1e6, "MB");
}
