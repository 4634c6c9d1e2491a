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

  // `halvings`: how often it is halved for those who show it much smaller than it is. Without any, it looks
  // rough below half its size.
  explicit Texture(Picture picture, int halvings = 0) : mPicture(std::move(picture)), mHalvings(halvings) {}
  Texture(int width, int height, std::vector<uint8_t> pixels)
      : Texture(Picture{width, height, std::move(pixels)}) {}
  static std::shared_ptr<Texture> FromPng(const std::string& assetName, int halvings = ALL);
  Texture(const Texture&) = delete;
  ~Texture();  // on any thread

  int GetWidth() const { return mPicture.width; }
  int GetHeight() const { return mPicture.height; }
  const Picture& GetPicture() const;  // slow for a file's that was drawn since: it is read again
  // Replaces a part: for glyphs that join a page as they are first needed.
  void Update(int x, int y, int width, int height, const uint8_t* pixels);
  void SetRepeated(bool isRepeated);  // pictures that tile

 private:
  friend class Renderer;
  std::string mFile;  // the asset that it comes from, if it does
  // Without its pixels while a file has them and they are on the graphics processor.
  mutable Picture mPicture;
  int mHalvings;
  bool mIsRepeated = false, mIsWrapStale = true;
  unsigned mName = 0;                // on the graphics processor; 0: not there yet
  int mRenderer = 0;                 // whose name that is
  int mStaleFrom = 0, mStaleTo = 0;  // the rows that changed since they went up
};
