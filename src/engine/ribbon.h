#pragma once

#include <span>

#include "engine/geometry.h"

struct RibbonPoint {
  Vec2 position;
  float width;
  Color color;
};

// Adds a band along the points, smooth at its edges. It closes to a ring when its last point is its first. `pixel`: the size of a screen pixel in the points'
// space.
void AddRibbon(Geometry& geometry, std::span<const RibbonPoint> points, float pixel);
