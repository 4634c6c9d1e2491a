/*
 * Collects the BENCH blocks of a program, runs the chosen ones from main and prints their figures
 * as JSON lines. Blocks register themselves through static BenchBlock objects before main starts.
 * Measure returns seconds in the order of the runs, and Report sorts its own copy before it picks
 * percentiles.
 */
#include "tests/support/bench.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

namespace {

struct Block {
  const char* name;
  void (*body)();
};

// A static inside the function is built at first use, so it is ready even when another source
// file's BENCH objects are initialised before this file's globals.
std::vector<Block>& Blocks() {
  static std::vector<Block> blocks;
  return blocks;
}

std::string sWantedPart;

// Needs sorted and non-empty samples, as size() - 1 wraps around at zero. Of 200 samples, a share
// of 0.99 picks index 198.
double Percentile(const Samples& sorted, double share) {
  return sorted[std::min(sorted.size() - 1, size_t(share * double(sorted.size())))];
}

}  // namespace

BenchBlock::BenchBlock(const char* name, void (*body)()) { Blocks().push_back({name, body}); }

Samples Measure(const std::function<void()>& run, int count, int repeats,
                const std::function<void()>& prepare) {
  using Clock = std::chrono::steady_clock;
  Samples samples;
  // A tenth of the count, but at least one; these runs have a negative i and are not kept.
  int warmUp = std::max(1, count / 10);
  for (int i = -warmUp; i < count; i++) {
    if (prepare) prepare();
    auto start = Clock::now();
    run();
    std::chrono::duration<double> spent = Clock::now() - start;
    if (i >= 0) samples.push_back(spent.count() / repeats);
  }
  return samples;
}

void Report(const std::string& name, Samples samples, Unit unit, const Samples* reference) {
  // Indexed by Unit, so the order must match the enum. A frame of 1/60 s is 100 %, hence 60 * 100
  // = 6000.
  static const struct {
    const char* name;
    double perSecond;
  } units[] = {{"ns", 1e9}, {"us", 1e6}, {"ms", 1e3}, {"s", 1}, {"% of a frame", 6000}};
  const auto& shown = units[int(unit)];
  std::sort(samples.begin(), samples.end());
  double median = Percentile(samples, 0.5);
  std::printf(R"({"name": "%s", "median": %.4g, "p99": %.4g, "unit": "%s")", name.c_str(),
              median * shown.perSecond, Percentile(samples, 0.99) * shown.perSecond, shown.name);
  if (reference) {
    Samples sorted = *reference;
    std::sort(sorted.begin(), sorted.end());
    // Above 1 means slower than the reference.
    std::printf(R"(, "ratio": %.3g)", median / Percentile(sorted, 0.5));
  }
  std::printf("}\n");
  std::fflush(stdout);
}

void ReportValue(const std::string& name, double value, const std::string& unit) {
  std::printf(R"({"name": "%s", "median": %.4g, "p99": %.4g, "unit": "%s"})"
              "\n",
              name.c_str(), value, value, unit.c_str());
  std::fflush(stdout);
}

const std::string& GetWantedPart() { return sWantedPart; }

int main(int argc, char** argv) {
  std::string wanted = argc > 1 ? argv[1] : "";
  if (argc > 2) sWantedPart = argv[2];
  for (const Block& block : Blocks()) {
    if (std::string(block.name).find(wanted) != std::string::npos) block.body();
  }
}
