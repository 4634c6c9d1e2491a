#pragma once

#include <string>
#include <vector>

#include "engine/math.h"
#include "engine/platform.h"

// What the program was asked for on its command line. The list of all options is in ./play.
struct Options {
  std::string shot;           // the picture to write; empty: the game is played in a window
  std::string scene, screen;  // to open one of them alone; both empty: the game from its start
  float seconds = 1;          // of game time before the picture is taken
  int width = 1280, height = 720;
  Device device = Platform::GetDevice();
  struct Tap {
    Vec2 place;  // in pixels, from the upper left corner, as a picture viewer counts
    float time;
  };
  std::vector<Tap> taps;
  std::string microphone, speaker;  // files in place of the machine's
  std::vector<bool*> switches;      // of ProjectSettings, to be turned on

  // Throws std::invalid_argument with a sentence that says what is wrong.
  static Options Read(const std::vector<std::string>& arguments);
};
