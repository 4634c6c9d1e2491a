#pragma once

#include <string>
#include <string_view>

#include "engine/math.h"

class Rectangle;

class UIUtils {
 public:
  static float GetWidth(const Rectangle& rectangle);  // on the screen, in pixels
  static float GetHeight(const Rectangle& rectangle);

  // "RGB", "RGBA", "RRGGBB" or "RRGGBBAA", with or without "#"; clear black for anything else.
  static Color HexToColor(std::string_view hex);
  static std::string ColorToHex(const Color& color);  // "RRGGBB"
};
