#pragma once

#include <cstdint>

struct AdConfig;

// Keeps full-screen ads apart, in finished matches and in seconds. The pause that a player has between two of them
// shrinks with the matches they have finished, and goes on shrinking after the last one that the configuration names.
struct AdPacing {
  int lastMatchCount = 0;  // when the last one was seen, like the next; none has been in this run
  int64_t lastTime = 0;

  bool IsIntervalReached(const AdConfig& config, int matchCount, int64_t now) const;
};
