#pragma once

#include "model/analytics/records.h"

// The player in numbers, which some reports bring along: as they are, or as they were when they bought something, so that
// the first such report after it tells who buys.
class PlayerSnapshot {
 public:
  void Keep() { mKept = PrepareGlobalEventParams(); }
  EventParams Take();  // what nothing is known of is left out

  static EventParams PrepareGlobalEventParams();

 private:
  EventParams mKept;
};
