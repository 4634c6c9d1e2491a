#pragma once

#include <vector>

#include "common/vec2.h"

// The points of an arc or a full circle, for collision lines and painted ones.
struct ArcCollider2D {
  float radius = 3;
  int smoothness = 24;      // parts between the points
  int totalAngle = 360;     // degrees, anticlockwise
  int offsetRotation = 0;   // degrees from the right to the first point
  bool pizzaSlice = false;  // starts and ends in the middle, unless it is a full circle
  bool advanced = false;
  Vec2 origin;  // where its node stands
  Vec2 center;  // of the points, which are relative to the node

  // The offset is without effect.
  std::vector<Vec2> getPoints(Vec2 off = {});
};
