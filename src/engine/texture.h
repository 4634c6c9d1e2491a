#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/math.h"

// A picture for the graphics processor. It can be made and changed at any time, also where nothing is ever drawn: its pixels
// go up when it is first used, or used again after a change.
class Texture {
 public:
  // Four bytes a pixel, red first, rows from the top, alpha not multiplied in.
  Texture(int width, int height, std::vector<uint8_t> pixels);
  static std::shared_ptr<Texture> FromPng(const std::string& assetName);
  ~Texture();

  int GetWidth() const { return mWidth; }
  int GetHeight() const { return mHeight; }
  const std::vector<uint8_t>& GetPixels() const { return mPixels; }
  // Replaces a part: for glyphs that join a page as they are first needed.
  void Update(int x, int y, int width, int height, const uint8_t* pixels);
  void SetRepeated(bool isRepeated);  // pictures that tile

 private:
  friend class Renderer;
  int mWidth, mHeight;
  std::vector<uint8_t> mPixels;
  unsigned mName = 0;  // 0: not yet on the graphics processor
  bool mIsStale = true, mIsRepeated = false;
};
