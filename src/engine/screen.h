#pragma once

#include <string>

#include "engine/math.h"
#include "engine/picture.h"

// How a phone is held: which way its top points.
enum class Orientation { UNKNOWN, UPRIGHT, LEFT, RIGHT, UPSIDE_DOWN };

// The window, or the hidden picture that stands in for it (SDL_VIDEODRIVER=offscreen). Sizes are in pixels.
class Screen {
 public:
  static int GetWidth();
  static int GetHeight();
  static float GetAspect() { return float(GetWidth()) / float(GetHeight()); }
  static Rect GetSafeArea();  // what no notch or rounded corner covers

  static Orientation GetOrientation();

  // Without a window (tests): a size to lay out for, and nothing is drawn.
  static void SetSize(int width, int height);
  static void SetSafeArea(const Rect& area);  // an empty one: the whole screen
  static void SetOrientation(Orientation orientation);

  // Opens the window or the hidden picture. Throws with a sentence a player understands.
  static void Open(const std::string& title, int width, int height);
  static void Close();
  static bool IsOpen();
  static bool IsWatched();                 // open, and somebody can see it: worth drawing every frame
  static void SetCovered(bool isCovered);  // minimised, or left for another program
  static bool IsCovered();
  static void FitWindow();       // takes over the window's size after a player changed it
  static void TakeNewContext();  // the system took the graphics processor away, and SDL has got it again

  // Draws with fewer pixels, which are stretched over the screen: a slow phone's way to keep its pace.
  static void SetDrawnSize(int width, int height);

  // Shows the present state; called by the loop while somebody watches. What would look the same isn't drawn again, and
  // what lacks pictures that are still being read waits for them.
  static void Draw();
  static Picture GetPicture();     // draws the present state, hidden or not
  static size_t GetTextureSize();  // of all pictures on the graphics processor, in bytes
};
