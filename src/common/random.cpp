#include "common/random.h"

#include <random>

uint32_t Random::Next() {
  // A congruential step, then a mix of its best bits (PCG, variant XSH RR).
  uint64_t old = mState;
  mState = old * 6364136223846793005u + 1442695040888963407u;
  uint32_t mixed = uint32_t((old >> 18 ^ old) >> 27);
  uint32_t turn = uint32_t(old >> 59);
  return mixed >> turn | mixed << (-turn & 31);
}

Random& Random::ForLooks() {
  static Random random;
  return random;
}

Random& Random::ForSpreading() {
  static Random random(std::random_device{}());
  return random;
}
