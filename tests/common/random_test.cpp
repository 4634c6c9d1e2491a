#include "common/random.h"

#include <gtest/gtest.h>

namespace {

TEST(Random, RepeatsItselfAndFillsItsRange) {
  // Fixed numbers: a replay made on one machine must run the same on another.
  Random random(42);
  const int expected[] = {45, 5, 80};
  for (int value : expected) EXPECT_EQ(random.Int(100), value);

  int counts[6] = {};
  float sum = 0;
  for (int i = 0; i < 6000; i++) {
    counts[random.Int(-3, 3) + 3]++;
    float f = random.Float(2, 4);
    ASSERT_TRUE(f >= 2 && f < 4);
    sum += f;
  }
  for (int count : counts) EXPECT_NEAR(count, 1000, 150);
  EXPECT_NEAR(sum / 6000, 3, 0.05);
}

}  // namespace
