#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/math.h"
#include "engine/picture.h"

// A picture for the graphics processor. It can be made and changed at any time, also where nothing is ever
// drawn: its pixels go up when it is first used, or used again after a change.
class Texture {
 public:
  static constexpr int ALL = 16;

  explicit Texture(Picture picture) : mPicture(std::move(picture)) {}
  Texture(int width, int height, std::vector<uint8_t> pixels)
      : Texture(Picture{width, height, std::move(pixels)}) {}
  static std::shared_ptr<Texture> FromPng(const std::string& assetName, int halvings = ALL);
  Texture(const Texture&) = delete;
  ~Texture();  // on any thread

  int GetWidth() const { return mPicture.width; }
  int GetHeight() const { return mPicture.height; }
  const Picture& GetPicture() const { return mPicture; }
  // Replaces a part: for glyphs that join a page as they are first needed.
  void Update(int x, int y, int width, int height, const uint8_t* pixels);
  void SetRepeated(bool isRepeated);  // pictures that tile
  // How often it is halved for those who show it smaller than it is. A new texture is not: it looks rough
  // below half its size.
  void SetHalvings(int count);

 private:
  friend class Renderer;
  Picture mPicture;
  bool mIsRepeated = false, mAreSettingsStale = true;
  int mHalvings = 0;
  unsigned mName = 0;                // on the graphics processor; 0: not there yet
  int mRenderer = 0;                 // whose name that is
  int mStaleFrom = 0, mStaleTo = 0;  // the rows that changed since they went up
};
