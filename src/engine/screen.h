#pragma once

#include <string>

#include "engine/math.h"

// The window, or the picture that stands in for it. Sizes are in pixels.
class Screen {
 public:
  static int GetWidth();
  static int GetHeight();
  static Rect GetSafeArea();  // what no notch or rounded corner covers
  static float GetAspect() { return float(GetWidth()) / float(GetHeight()); }

  // Without a window (tests): a size to lay out for, and nothing is drawn.
  static void SetSize(int width, int height);
  static void SetSafeArea(const Rect& area);

  // Opens the window or, with the offscreen driver, a hidden picture. Throws with a sentence a player understands.
  static void Open(const std::string& title, int width, int height);
  static bool IsOpen();
  static void Close();
  // Shows the frame; called by the loop when the screen is open.
  static void Draw();
  static void SavePng(const std::string& path);  // what the last Draw showed
};
