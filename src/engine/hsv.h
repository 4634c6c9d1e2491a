#pragma once

#include "engine/math.h"

// A colour by its hue (0 to 1: red, green, blue and round to red), how strong that is, and how bright it is.
struct Hsv {
  float hue = 0, saturation = 0, value = 1;

  static Hsv Of(const Color& color);
  Color ToColor() const;
};
