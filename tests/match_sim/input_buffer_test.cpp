#include "match_sim/input_buffer.h"

#include <gtest/gtest.h>

namespace {

TEST(InputBuffer, PlaysEachInputOnceInItsOrder) {
  const auto A = JoystickState::GetById(1), B = JoystickState::GetById(2);
  struct Arrival {
    int tick, id;
    const JoystickState* joystick;
  };
  const struct {
    const char* name;
    std::vector<Arrival> arrivals;
    std::string played;  // id x applyCount, a tick each
    bool keepsPresses = true;
  } cases[] = {
      {"in time", {{1, 1, A}, {1, 2, A}, {2, 3, A}}, "0x0 1x1 2x1 3x1"},
      {"twice and in disorder", {{0, 2, A}, {0, 1, A}, {0, 2, B}, {1, 1, B}}, "1x1 2x1 2x2"},
      {"late, the same", {{0, 1, A}, {0, 2, A}, {4, 3, A}, {4, 4, A}, {4, 5, A}}, "1x1 2x1 2x2 2x3 5x1"},
      {"late, another", {{0, 1, A}, {0, 2, A}, {4, 3, A}, {4, 4, B}, {4, 5, B}}, "1x1 2x1 2x2 2x3 4x1 5x1"},
      {"late, another, not kept", {{0, 1, A}, {3, 2, B}, {3, 3, B}, {3, 4, A}}, "1x1 1x2 1x3 4x1", false},
      {"one lost", {{0, 1, A}, {0, 2, A}, {1, 4, B}}, "1x1 2x1 2x2 4x1"},
      {"from nowhere", {{0, 1, A}, {0, 2, A}, {0, 1 << 30, A}, {1, -1, A}}, "1x1 2x1 2x2"},
  };
  for (const auto& test : cases) {
    InputBuffer buffer(test.keepsPresses);
    SimInput last;
    std::string played;
    for (int tick = 0; played.size() < test.played.size(); tick++) {
      for (const Arrival& arrival : test.arrivals) {
        if (arrival.tick == tick) buffer.Add({.id = arrival.id, .joystick = arrival.joystick});
      }
      last = buffer.GetNext(last);
      buffer.RemoveUsed(last);
      played += (tick ? " " : "") + std::to_string(last.id) + "x" + std::to_string(last.applyCount);
    }
    EXPECT_EQ(played, test.played) << test.name;
  }
}

TEST(InputBuffer, LosesTheOldestWhenItIsFull) {
  InputBuffer buffer;
  for (int id = 1; id <= 150; id++) buffer.Add({.id = id});
  EXPECT_EQ(buffer.GetSize(), InputBuffer::MAX_BUFFER_SIZE);
  EXPECT_EQ(buffer.GetNext({}).id, 51);
}

}  // namespace
