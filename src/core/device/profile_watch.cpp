/*
 * Runs the given actions on the calling thread, in order, and logs how long each took under its
 * place in the list, counted from 1. The name of the clock is a label in the line: the times come
 * from Clock::GetRealTime in either case.
 */
#include "core/device/profile_watch.h"

#include <cstdio>

#include "core/device/logger.h"
#include "engine/clock.h"

namespace {

void Measure(const std::string& process, const char* clock, const Action& action) {
  double start = Clock::GetRealTime();
  action();
  char duration[40];
  // Seconds become milliseconds: 0.0025 is logged as "2.500 ms".
  std::snprintf(duration, sizeof duration, "%.3f ms", (Clock::GetRealTime() - start) * 1000);
  L::E("Process ", process, " Measured ", clock, " duration: ", duration);
}

}  // namespace

void ProfileWatch::MeasureProcessWithStopwatch(const std::vector<Action>& actions) {
  for (size_t i = 0; i < actions.size(); i++) Measure(std::to_string(i + 1), "stopwatch", actions[i]);
}

void ProfileWatch::MeasureProcessWithStopwatch(const std::vector<MeasureAction>& actions) {
  for (size_t i = 0; i < actions.size(); i++) {
    const MeasureAction& measured = actions[i];
    // The time is the sum of all its calls, not that of one.
    Measure(std::to_string(i + 1) + " called " + std::to_string(measured.callCount), "stopwatch",
            [&] { measured.Invoke(); });
  }
}

void ProfileWatch::MeasureProcessWithRealTime(const std::vector<Action>& actions) {
  for (size_t i = 0; i < actions.size(); i++) Measure(std::to_string(i + 1), "realtime", actions[i]);
}
