#pragma once

#include <cmath>
#include <numbers>

#include "common/vec2.h"

// Turned anticlockwise around the origin. Sines may differ in their last bits from one C library to the next;
// on the grid of the result they don't, so that all machines build the same shapes.
inline Vec2 Rotate(Vec2 v, double degrees) {
  const double angle = degrees * std::numbers::pi / 180, cosine = std::cos(angle), sine = std::sin(angle);
  auto snap = [](double value) { return float(std::round(value * 4096) / 4096); };
  return {snap(v.x * cosine - v.y * sine), snap(v.x * sine + v.y * cosine)};
}
