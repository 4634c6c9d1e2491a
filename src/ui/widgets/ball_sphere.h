#pragma once

#include <array>

#include "engine/math.h"
#include "engine/sprite.h"

class Painter;

// A ball's skin on a sphere that is seen from above.
//
// How a flat picture covers it:
//   1. The picture lies over the upper half like a cap: its middle on the pole, its rim on the equator, and as
//      far from the middle as the point is from the pole.
//   2. The lower half has the same picture, mirrored, so that both meet at the equator without a seam.
//   3. The sphere is a mesh of rings. Each of its points is turned back into the sphere's own space, which
//      tells its place on the picture.
class BallSphere {
 public:
  // Rolls it that far in a direction of the plane, and spins it about the axis that points at the camera.
  void Roll(Vec2 direction, float degrees) { Turn({-direction.y, direction.x, 0}, degrees); }
  void Spin(float degrees) { Turn({0, 0, 1}, degrees); }

  void Paint(Painter& painter, const Sprite& skin, Vec2 middle, float radius, const Color& color) const;

 private:
  using Point = std::array<float, 3>;
  void Turn(const Point& axis, float degrees);

  std::array<Point, 3> mAxes{{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}}};  // the sphere's own, in the world
};
