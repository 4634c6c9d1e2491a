#pragma once

#include <vector>

#include "engine/graphic.h"
#include "engine/tween.h"

class Rectangle;

// Dims the screen but for some lights, which have bright rims. It takes the touches of all of it, lit or not.
class Darkness final : public Graphic {
 public:
  struct Light {
    Rect place;  // in this graphic's own space
    float radius;
  };
  std::vector<Light> lights;

  // From beyond the screen's edges the lights close round their places. Until then nothing is dark.
  void Close();

  Rect FindPlace(const Rectangle& view) const;  // of what lies on any canvas

  void Draw(Painter& painter) override;

 private:
  Rect Spread(const Rect& place, float margin) const;

  static constexpr float OPEN = 20;
  float mSpread = 1;  // 1: each light has its size
};
