#pragma once

#include "app/options.h"
#include "engine/picture.h"

// Drives the engine's loop: by the clock on the wall in a window, or by hand for a picture.
class Runner {
 public:
  // Opens the window with the game from its start, or what else the options ask for. The caller then moves the loop.
  // For a picture, screens opened alone remember nothing, so that they are the same everywhere.
  static void Open(const Options& options, bool isForPicture);
  // A screen alone, with its sample, once the game has been launched.
  static void OpenTemplate(const std::string& name);
  // Opens the window and whatever the options ask for, and plays until the game or the player ends it.
  static void Play(const Options& options);
  // The next 1/60 s of a game that nobody looks at: as fast as it can, and at real speed while a server is to answer.
  static void Step();
  // Steps the game by its own clock and gives what it then shows. Needs no display.
  static Picture TakeShot(const Options& options);
};
