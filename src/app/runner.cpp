#include "app/runner.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>

#include "app/samples.h"
#include "common/random.h"
#include "engine/canvas.h"
#include "engine/clock.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/pointer.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/template.h"
#include "engine/window_events.h"

namespace {

const char* const START = "Demonstration";
const float STEP = 1 / 60.f;  // of a shot's clock

void Open(const Options& options) {
  Platform::SetDevice(options.device);
  Screen::Open("Vexokick", options.width, options.height);
  for (const Options::Tap& tap : options.taps) {
    Pointer::Tap({tap.place.x, float(options.height) - tap.place.y}, tap.time);
  }
  if (!options.scene.empty()) {
    Scenes::Load(options.scene, SceneMode::SINGLE, [](Scene scene) {
      if (!scene.IsValid()) Loop::Quit();
    });
    return;
  }
  std::string name = options.screen.empty() ? START : options.screen;
  Node& canvas = Node::Create("Canvas");
  canvas.AddComponent<Canvas>();
  FillWithSamples(name, Templates::Instantiate(name, &canvas));
}

}  // namespace

void Runner::Play(const Options& options) {
  Open(options);
  if (!Screen::IsWatched()) {
    throw std::runtime_error(
        "There is no display to play on. ./play --shot FILE.png takes a picture of the game without one.");
  }
  // Not for shots, which are the same everywhere.
  Random::ForLooks() = Random(SDL_GetPerformanceCounter());
  for (double before = Clock::GetRealTime(); !Loop::IsQuitting();) {
    WindowEvents::Poll();
    double now = Clock::GetRealTime();
    Loop::Frame(float(now - before));
    before = now;
    double left = now + 1.0 / Clock::GetTargetFrameRate() - Clock::GetRealTime();
    if (left > 0) SDL_Delay(Uint32(left * 1000));
  }
  Loop::Shutdown();
  Screen::Close();
}

Picture Runner::TakeShot(const Options& options) {
  Open(options);
  int count = std::max(1, int(options.seconds / STEP + 0.5f));
  for (int i = 0; i < count && !Loop::IsQuitting(); i++) Loop::Frame(STEP);
  if (Loop::IsQuitting()) throw std::runtime_error("the game ended before the picture was taken");
  Picture picture = Screen::GetPicture();
  Loop::Shutdown();
  Screen::Close();
  return picture;
}
