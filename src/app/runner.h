#pragma once

#include "app/options.h"
#include "engine/picture.h"

// Drives the engine's loop: by the clock on the wall in a window, or by hand for a picture.
class Runner {
 public:
  // Opens the window and whatever the options ask for, and plays until the game or the player ends it.
  static void Play(const Options& options);
  // Steps the game by its own clock and gives what it then shows. Needs no display.
  static Picture TakeShot(const Options& options);
};
