#pragma once

#include <chrono>
#include <thread>

// Waits for something that other threads bring about, for no longer than that takes. `step` is done again and
// again meanwhile; a test on the main thread runs its frames there. False when it didn't come in time.
template <class IsDone, class Step>
bool WaitFor(IsDone&& isDone, Step&& step, int seconds = 60) {
  auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
  while (!isDone()) {
    if (std::chrono::steady_clock::now() > end) return false;
    step();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return true;
}
template <class IsDone>
bool WaitFor(IsDone&& isDone) {
  return WaitFor(isDone, [] {});
}
