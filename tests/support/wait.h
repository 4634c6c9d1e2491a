#pragma once

#include <algorithm>
#include <chrono>
#include <thread>

// Waits for something that other threads bring about, for no longer than that takes. `step` is done again and
// again meanwhile; a test on the main thread runs its frames there. False when it didn't come in time, in which a step
// counts for what it needs on a machine that isn't busy.
template <class IsDone, class Step>
bool WaitFor(IsDone&& isDone, Step&& step, int seconds = 60) {
  using Clock = std::chrono::steady_clock;
  const Clock::duration LONGEST_STEP = std::chrono::milliseconds(50);
  for (Clock::duration waited{}; !isDone();) {
    if (waited > std::chrono::seconds(seconds)) return false;
    const auto start = Clock::now();
    step();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    waited += std::min(Clock::now() - start, LONGEST_STEP);
  }
  return true;
}
template <class IsDone>
bool WaitFor(IsDone&& isDone) {
  return WaitFor(isDone, [] {});
}
