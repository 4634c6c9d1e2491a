#pragma once

#include <cstdint>
#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/math.h"
#include "engine/picture.h"
#include "engine/texture_reader.h"

// A picture for the graphics processor. It can be made and changed at any time, also where nothing is ever
// drawn: its pixels go up when it is first used, or used again after a change. Those of a file are read then, in the
// background, and again after they had to make room.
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
  const Picture& GetPicture() const;  // slow the first time for a file's, which is read for it
  // Replaces a part: for glyphs that join a page as they are first needed.
  void Update(int x, int y, int width, int height, const uint8_t* pixels);
  void SetRepeated(bool isRepeated);  // pictures that tile

 private:
  friend class Renderer;
  bool IsRead() const;  // false while a file's pixels are still to come; they are asked for then
  static inline bool sIsPackedUsed = false;  // the graphics processor keeps pictures packed

  std::string mFile;         // the path that it comes from, if it does
  mutable Picture mPicture;  // a file's has no pixels until somebody here asks for them
  mutable std::future<TexturePixels> mReading;
  int mHalvings;
  bool mIsRepeated = false, mIsWrapStale = true;
  unsigned mName = 0;                // on the graphics processor; 0: not there yet
  int mRenderer = 0;                 // whose name that is
  int mStaleFrom = 0, mStaleTo = 0;  // the rows that changed since they went up
  size_t mSize = 0;                  // there, in bytes
  unsigned mLastFrame = 0;           // in which it was used
};
