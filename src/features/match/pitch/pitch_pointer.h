#pragma once

#include <optional>

#include "common/vec2.h"

class Camera;

// How developers take hold of what is on the pitch.
class PitchPointer {
 public:
  // Where the pointer is held on the pitch; nothing over an interface element.
  static std::optional<Vec2> GetPlace(const Camera* camera);

  // For a body that is asked in every frame: where it is dragged to, once it was taken. With GAMEPLAY_TEST_ENABLED.
  std::optional<Vec2> Drag(const Camera* camera, Vec2 body, float radius);

 private:
  bool mIsDragging = false;
};
