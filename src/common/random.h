#pragma once

#include <cstdint>

// Chance that can be repeated: the same seed gives the same numbers on every machine.
class Random {
 public:
  explicit Random(uint64_t seed = 1) : mState(seed) { Next(); }

  uint32_t Next();                                                              // any 32 bits
  int Int(int count) { return int(uint64_t(Next()) * uint32_t(count) >> 32); }  // 0 to count - 1
  int Int(int from, int until) { return from + Int(until - from); }             // without `until`
  float Float() { return float(Next() >> 8) / float(1 << 24); }                 // 0 <= f < 1
  float Float(float from, float to) { return from + (to - from) * Float(); }

  // One for all that only the eye sees: particles, fans, shakes. What decides a match has its own.
  static Random& ForLooks();
  // Another one on every device, for what players must not all do alike or at the same moment.
  static Random& ForSpreading();

 private:
  uint64_t mState;
};
