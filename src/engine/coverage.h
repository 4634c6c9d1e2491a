#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/math.h"

// Upright bounds on the screen, in pixels.
struct Bounds {
  Vec2 min, max;

  bool IsEmpty() const { return !(min.x < max.x && min.y < max.y); }
  bool Touches(const Bounds& o) const {
    return min.x < o.max.x && o.min.x < max.x && min.y < o.max.y && o.min.y < max.y;
  }
};

// The places of the screen that a batch draws on. Most questions are answered by a coarse map of tiles, the
// rest exactly.
class Coverage {
 public:
  void Clear();
  void Add(const Bounds& bounds, Vec2 screenSize);
  bool Touches(const Bounds& bounds, Vec2 screenSize) const;

 private:
  static constexpr int COLUMNS = 64, ROWS = 36;
  struct Tiles {
    int bottom, top;
    uint64_t columns;
  };
  static Tiles Find(const Bounds& bounds, Vec2 screenSize);

  std::array<uint64_t, ROWS> mTiles{};
  std::vector<Bounds> mPlaces;
};
