#pragma once

#include <functional>
#include <string>
#include <vector>

// A benchmark program is a set of BENCH blocks; its argument picks those whose name contains it. Each block
// measures what it wants and reports lines:
//
//   BENCH("physics/step") {
//     Samples ours = Measure([&] { world.Step(); });
//     Samples bare = Measure([&] { reference.Step(1 / 60.f, 8, 3); });
//     Report("physics/step", ours, Unit::MICROSECONDS, &bare);
//   }

enum class Unit { NANOSECONDS, MICROSECONDS, MILLISECONDS, SECONDS, FRAMES };  // a frame has 1/60 s

using Samples = std::vector<double>;  // seconds a run

// Runs `run` a few times to warm up, then `count` times with a clock around each. `prepare` comes before
// every run and is not timed. Runs shorter than a microsecond are better looped inside `run`, with the loop's
// length given as `repeats`.
Samples Measure(const std::function<void()>& run, int count = 200, int repeats = 1,
                const std::function<void()>& prepare = {});

// Prints one JSON line: name, median, p99, unit and, with a reference, the ratio of the medians.
void Report(const std::string& name, Samples samples, Unit unit, const Samples* reference = nullptr);

// For figures that are not a time: counts, shares, "times real time".
void ReportValue(const std::string& name, double value, const std::string& unit);

// Keeps the optimiser from dropping a result that nobody reads.
template <class T>
void Keep(const T& value) {
  asm volatile("" : : "r,m"(value) : "memory");
}

// What stands behind the benchmark's name on the command line: `./bench screens Gallery`. Mostly empty.
const std::string& GetWantedPart();

struct BenchBlock {
  BenchBlock(const char* name, void (*body)());
};

#define BENCH_JOIN2(a, b) a##b
#define BENCH_JOIN(a, b) BENCH_JOIN2(a, b)
#define BENCH(name)                                                                            \
  static void BENCH_JOIN(BenchBody, __LINE__)();                                               \
  static const BenchBlock BENCH_JOIN(sBench, __LINE__)(name, BENCH_JOIN(BenchBody, __LINE__)); \
  static void BENCH_JOIN(BenchBody, __LINE__)()
