/*
 * Converts colours to hue, saturation and value and back. Alpha is lost on the way: ToColor
 * returns 1. Greys get hue 0.
 */
#include "engine/hsv.h"

#include <algorithm>
#include <cmath>

Hsv Hsv::Of(const Color& color) {
  auto [least, most] = std::minmax({color.r, color.g, color.b});
  float range = most - least;
  Hsv hsv{0, most > 0 ? range / most : 0, most};
  if (range == 0) return hsv;
  if (most == color.r) {
    hsv.hue = (color.g - color.b) / range / 6;
  } else if (most == color.g) {
    hsv.hue = (color.b - color.r) / range / 6 + 1 / 3.f;
  } else {
    hsv.hue = (color.r - color.g) / range / 6 + 2 / 3.f;
  }
  // Reds with some blue come out negative: (1, 0, 0.5) gives -1/12, which becomes 11/12.
  hsv.hue -= std::floor(hsv.hue);
  return hsv;
}

Color Hsv::ToColor() const {
  // Each channel is full for a third of the circle, and none for another third.
  auto channel = [this](float peak) {
    // The shorter way round the circle, in sixths. Hue 0.25 is 1.5 from red, which gives half.
    float away = std::abs(hue - peak - std::round(hue - peak)) * 6;
    return value * (1 - saturation * (1 - std::clamp(2 - away, 0.f, 1.f)));
  };
  return {channel(0), channel(1 / 3.f), channel(2 / 3.f), 1};
}
