#pragma once

#include "engine/graphic.h"

// Shows nothing and catches touches in its whole rectangle: the gaps of a list, the margin around a small button.
class TouchArea final : public Graphic {
 public:
  void Draw(Painter& painter) override {}
};
