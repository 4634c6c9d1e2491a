#include <cstdio>
#include <cstdlib>
#include <new>

#include "tests/match_sim/random_match.h"
#include "tests/physics/bare_box2d.h"
#include "tests/support/bench.h"

namespace {

size_t sAllocations = 0;

}  // namespace

// Box2D has an allocator of its own, so these are ours alone.
void* operator new(size_t size) {
  sAllocations++;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

BENCH("match_sim/tick") {
  RandomMatch match;
  BareBox2D bare(true);
  const Samples reference = Measure([&] { bare.Step(); }, 5000);
  const Samples samples = Measure([&] { match.Tick(); }, 5000);
  Report("match_sim/tick", samples, Unit::MICROSECONDS, &reference);

  for (int i = 0; i < 20000; i++) match.Tick();  // until every list has had its greatest length
  const size_t before = sAllocations;
  const int ticks = 10000;
  for (int i = 0; i < ticks; i++) match.Tick();
  ReportValue("match_sim/allocations", double(sAllocations - before) / ticks, "a tick");
}

// Back to a server's snapshot and forward again to the present, keeping a state of every tick on the way.
BENCH("match_sim/rollback") {
  RandomMatch match;
  for (int i = 0; i < 1000; i++) match.Tick();
  MatchState start, states[14];
  match.world.Save(&start);
  const auto rollBack = [&] {
    match.world.Restore(start);
    for (MatchState& state : states) {
      match.Tick();
      match.world.Save(&state);
    }
  };
  Report("match_sim/rollback", Measure(rollBack, 1000), Unit::MILLISECONDS);
}

// An optimised build has to play the same match as the one that the tests run in.
BENCH("match_sim/hash") {
  RandomMatch match;
  for (int i = 0; i < RANDOM_MATCH_TICKS; i++) match.Tick();
  if (match.GetHash() != RANDOM_MATCH_HASH) {
    std::fprintf(stderr, "This build plays another match: %llx\n", (unsigned long long)match.GetHash());
    std::exit(1);
  }
  ReportValue("match_sim/hash", 1, "same as in the tests");
}
