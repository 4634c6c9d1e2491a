/*
 * Builds the points of an arc by turning a radius in equal steps.
 */
#include "match_sim/arc_collider.h"
#include "physics/rotate.h"

std::vector<Vec2> ArcCollider2D::getPoints(Vec2) {
  center = {};
  const bool isSlice = pizzaSlice && totalAngle % 360 != 0;
  std::vector<Vec2> points;
  if (isSlice) points.push_back(center);
  float angle = float(offsetRotation);
  // Both ends are included: 24 parts of 360 degrees give 25 points, 15 degrees apart, and the last
  // closes the circle.
  for (int i = 0; i <= smoothness; i++) {
    points.push_back(Rotate({radius, 0}, angle));
    angle += float(totalAngle) / float(smoothness);
  }
  if (isSlice) points.push_back(center);
  return points;
}
