#include "engine/screen.h"

namespace {

int sWidth = 1280, sHeight = 720;
Rect sSafeArea{0, 0, 1280, 720};

}  // namespace

int Screen::GetWidth() { return sWidth; }
int Screen::GetHeight() { return sHeight; }
Rect Screen::GetSafeArea() { return sSafeArea; }
void Screen::SetSize(int width, int height) {
  sWidth = width, sHeight = height;
  sSafeArea = {0, 0, float(width), float(height)};
}
void Screen::SetSafeArea(const Rect& area) { sSafeArea = area; }
