#pragma once

#include <optional>

#include "engine/math.h"

struct SDL_Window;

class Notch {
 public:
  // What notch and round corners leave free of a window with so many pixels. Null where the system knows of none.
  static std::optional<Rect> FindSafeArea(SDL_Window* window, int width, int height);
};
