#pragma once

#include <array>
#include <string>

#include "engine/sprite.h"
#include "engine/world_graphic.h"

// A ball's skin on a sphere that is seen from above.
//
// How a flat picture covers it:
//   1. The picture lies over the upper half like a cap: its middle on the pole, its rim on the equator, and as
//      far from the middle as the point is from the pole.
//   2. The lower half has the same picture, mirrored, so that both meet at the equator without a seam.
//   3. The sphere is a mesh of rings. Each of its points is turned back into the sphere's own space, which
//      tells its place on the picture.
class RollingBall final : public WorldGraphic {
 public:
  void SetSpriteName(const std::string& name) { mSkin = name.empty() ? nullptr : FindSprite(name); }
  void SetSprite(SpritePtr sprite) { mSkin = std::move(sprite); }
  void SetRadius(float radius) { mRadius = radius; }

  // Rolls it that far in a direction of the plane, and spins it about the axis that points at the camera.
  void Roll(Vec2 direction, float degrees);
  void Spin(float degrees);

  void Draw(Painter& painter) override;
  void CopyFrom(const Component& other) override;

 private:
  using Point = std::array<float, 3>;
  void Turn(const Point& axis, float degrees);

  SpritePtr mSkin;
  float mRadius = 1;
  std::array<Point, 3> mAxes{{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}}};  // the sphere's own, in the world
};
