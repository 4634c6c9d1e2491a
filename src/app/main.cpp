#include <SDL.h>

#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "app/options.h"
#include "app/runner.h"
#include "engine/assets.h"

namespace {

// The build puts the assets beside the folder of the program.
void FindAssets() {
  if (char* folder = SDL_GetBasePath()) {
    Assets::SetFolder((std::filesystem::path(folder) / "../assets").lexically_normal());
    SDL_free(folder);
  }
}

}  // namespace

int main(int argc, char** argv) {
  Options options;
  try {
    options = Options::Read({argv + 1, argv + argc});
    FindAssets();
    if (options.shot.empty()) {
      Runner::Play(options);
    } else {
      SDL_setenv("SDL_VIDEODRIVER", "offscreen", true);
      SDL_setenv("SDL_AUDIODRIVER", "dummy", true);
      Runner::TakeShot(options).SavePng(options.shot);
    }
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
  }
  return 1;
}
