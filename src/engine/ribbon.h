#pragma once

#include <span>

#include "engine/geometry.h"

struct RibbonPoint {
  Vec2 position;
  float width;
  Color color;
};

// Adds a band along the points, smooth at its edges. `pixel`: the size of a screen pixel in the points'
// space.
void AddRibbon(Geometry& geometry, std::span<const RibbonPoint> points, float pixel);
