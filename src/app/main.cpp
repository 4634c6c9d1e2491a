#include <SDL.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "app/options.h"
#include "app/runner.h"
#include "app/unpack_assets.h"
#include "engine/assets.h"

namespace {

// The build puts the assets beside the folder of the program, and an iPhone's package into it.
void FindAssets(Device own, Device played) {
  if (own == Device::ANDROID) return UnpackAssets("", Platform::GetDataFolder() + "assets");
  const char* place = own == Device::IOS ? "assets" : played == Device::DESKTOP ? "../assets" : "../phone";
  if (char* folder = SDL_GetBasePath()) {
    Assets::SetFolder((std::filesystem::path(folder) / place).lexically_normal());
    SDL_free(folder);
  }
}

}  // namespace

int main(int argc, char** argv) {
  const Device device = Platform::GetDevice();  // the machine's own, whatever it is to behave as
  const bool isPhone = device != Device::DESKTOP;
  Options options;
  int result = 1;
  try {
    options = Options::Read({argv + 1, argv + argc});
    FindAssets(device, options.device);
    // Phones have no such file, so the package brings it.
    if (isPhone) SDL_setenv("SSL_CERT_FILE", Assets::GetPath("certificates.pem").c_str(), true);
    if (options.shot.empty()) {
      Runner::Play(options);
    } else {
      SDL_setenv("SDL_VIDEODRIVER", "offscreen", true);
      SDL_setenv("SDL_AUDIODRIVER", "dummy", true);
      Runner::TakeShot(options).SavePng(options.shot);
    }
    result = 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    if (isPhone) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Vexokick", error.what(), nullptr);
  }
  if (device == Device::IOS) std::exit(result);  // SDL would go on there, with a black screen
  return result;
}
