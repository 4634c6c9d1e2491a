/*
 * Keeps a bit for each tile of a 64 by 36 grid, one 64-bit word for a row, so that marking or
 * asking about bounds takes one mask for all their rows. Tiles can only rule a touch out: bounds
 * that share one are then compared exactly with the places added.
 */
#include "engine/coverage.h"

#include <algorithm>

void Coverage::Clear() {
  mTiles = {};
  mPlaces.clear();
}

Coverage::Tiles Coverage::Find(const Bounds& bounds, Vec2 screenSize) {
  auto tile = [](float at, float size, int count) {
    return std::clamp(int(at / size * float(count)), 0, count - 1);
  };
  int left = tile(bounds.min.x, screenSize.x, COLUMNS), right = tile(bounds.max.x, screenSize.x, COLUMNS);
  // Columns 2 to 4 give a shift of 61, which leaves three ones, moved up to bits 2 to 4.
  return {tile(bounds.min.y, screenSize.y, ROWS), tile(bounds.max.y, screenSize.y, ROWS),
          ~uint64_t(0) >> (COLUMNS - 1 - (right - left)) << left};
}

void Coverage::Add(const Bounds& bounds, Vec2 screenSize) {
  Tiles tiles = Find(bounds, screenSize);
  for (int row = tiles.bottom; row <= tiles.top; row++) mTiles[row] |= tiles.columns;
  mPlaces.push_back(bounds);
}

bool Coverage::Touches(const Bounds& bounds, Vec2 screenSize) const {
  Tiles tiles = Find(bounds, screenSize);
  uint64_t shared = 0;
  for (int row = tiles.bottom; row <= tiles.top; row++) shared |= mTiles[row] & tiles.columns;
  return shared && std::any_of(mPlaces.begin(), mPlaces.end(),
                               [&](const Bounds& place) { return place.Touches(bounds); });
}
