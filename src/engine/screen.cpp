#include "engine/screen.h"

#include <SDL.h>

#include <memory>
#include <optional>
#include <stdexcept>

#include "engine/painter.h"
#include "engine/renderer.h"
#include "engine/stage.h"

namespace {

struct State {
  int width = 1280, height = 720;
  Rect safeArea;
  Orientation orientation = Orientation::UNKNOWN;  // as set; otherwise the display's
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  bool isHidden = false;  // a picture that stands in for a window
  bool isCovered = false;
  std::optional<Renderer> renderer;
  Painter painter;
  Painter shown;        // the frame that is seen
  bool isStale = true;  // the window has lost it
  unsigned drawnFrames = 0;
};

State s;

// Pictures that aren't seen give way beyond these.
const size_t MOST_TEXTURES = 48 << 20, MOST_TEXTURES_COVERED = 32 << 20;  // bytes
const unsigned SOON_AGAIN = 300;                                          // frames

void Paint() {
  if (!s.renderer) throw std::logic_error("the screen is not open");
  Stage::Paint(s.painter, {float(s.width), float(s.height)});
}

}  // namespace

int Screen::GetWidth() { return s.width; }
int Screen::GetHeight() { return s.height; }

Rect Screen::GetSafeArea() {
  return s.safeArea == Rect() ? Rect{0, 0, float(s.width), float(s.height)} : s.safeArea;
}

void Screen::SetSafeArea(const Rect& area) { s.safeArea = area; }

void Screen::SetOrientation(Orientation orientation) { s.orientation = orientation; }

Orientation Screen::GetOrientation() {
  if (s.orientation != Orientation::UNKNOWN || !s.window) return s.orientation;
  switch (SDL_GetDisplayOrientation(SDL_GetWindowDisplayIndex(s.window))) {
    case SDL_ORIENTATION_LANDSCAPE:
      return Orientation::LEFT;
    case SDL_ORIENTATION_LANDSCAPE_FLIPPED:
      return Orientation::RIGHT;
    case SDL_ORIENTATION_PORTRAIT:
      return Orientation::UPRIGHT;
    case SDL_ORIENTATION_PORTRAIT_FLIPPED:
      return Orientation::UPSIDE_DOWN;
    default:
      return Orientation::UNKNOWN;
  }
}

void Screen::SetSize(int width, int height) {
  s.width = width;
  s.height = height;
  if (s.window) SDL_SetWindowSize(s.window, width, height);
}

void Screen::Open(const std::string& title, int width, int height) {
  Close();
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
    throw std::runtime_error(std::string("There is no display: ") + SDL_GetError());
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  // The driver stays loaded when the window closes: it is slow to load, and leaves memory that only its name
  // explains.
  static const int isLoaded = SDL_GL_LoadLibrary(nullptr);
  (void)isLoaded;
  s.window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  s.context = s.window ? SDL_GL_CreateContext(s.window) : nullptr;
  if (!s.context) {
    std::string reason = SDL_GetError();
    Close();
    throw std::runtime_error("The graphics driver offers no OpenGL ES 3: " + reason);
  }
  s.isHidden = std::string(SDL_GetCurrentVideoDriver()) == "offscreen";
  SDL_GL_SetSwapInterval(0);  // the loop keeps its own pace, which players set
  s.renderer.emplace();
  FitWindow();
}

void Screen::Close() {
  s.renderer.reset();
  if (s.context) SDL_GL_DeleteContext(s.context);
  if (s.window) SDL_DestroyWindow(s.window);
  s.context = nullptr;
  s.window = nullptr;
}

bool Screen::IsOpen() { return s.renderer.has_value(); }
bool Screen::IsWatched() { return IsOpen() && !s.isHidden && !s.isCovered; }
void Screen::SetCovered(bool isCovered) {
  s.isCovered = isCovered;
  s.isStale = true;
  if (isCovered && s.renderer) s.renderer->MakeRoom(MOST_TEXTURES_COVERED, 0);
}
bool Screen::IsCovered() { return s.isCovered; }

void Screen::FitWindow() {
  s.isStale = true;
  if (s.window) SDL_GL_GetDrawableSize(s.window, &s.width, &s.height);
}

void Screen::SetDrawnSize(int width, int height) {
  s.isStale = true;
  if (s.renderer) s.renderer->SetDrawnSize(width, height);
}

void Screen::Draw() {
  Paint();
  if (!s.isStale && s.painter.ShowsTheSameAs(s.shown) && !Renderer::HasNews(s.painter)) return;
  if (!s.renderer->Prepare(s.painter)) return;
  s.renderer->Draw(s.painter, s.width, s.height);
  SDL_GL_SwapWindow(s.window);
  std::swap(s.painter, s.shown);
  s.isStale = false;
  if (++s.drawnFrames % SOON_AGAIN == 0) s.renderer->MakeRoom(MOST_TEXTURES, SOON_AGAIN);
}

Picture Screen::GetPicture() {
  Paint();
  s.renderer->Draw(s.painter, s.width, s.height);
  return s.renderer->ReadBack(s.width, s.height);
}

size_t Screen::GetTextureSize() { return s.renderer ? s.renderer->GetTextureSize() : 0; }
