#include "engine/texture.h"

#include <algorithm>
#include <cstring>

#include "engine/assets.h"
#include "engine/renderer.h"

std::shared_ptr<Texture> Texture::FromPng(const std::string& assetName, int halvings) {
  try {
    auto texture = std::make_shared<Texture>(Picture::FromPng(Assets::Read(assetName)));
    texture->SetHalvings(halvings);
    return texture;
  } catch (const std::exception& error) {
    throw std::runtime_error(assetName + ": " + error.what());
  }
}

Texture::~Texture() {
  if (mName) Renderer::Discard(mRenderer, mName);
}

void Texture::Update(int x, int y, int width, int height, const uint8_t* pixels) {
  for (int row = 0; row < height; row++) {
    std::memcpy(&mPicture.pixels[(size_t(y + row) * GetWidth() + x) * 4], pixels + size_t(row) * width * 4,
                size_t(width) * 4);
  }
  mStaleFrom = mStaleFrom == mStaleTo ? y : std::min(mStaleFrom, y);
  mStaleTo = std::max(mStaleTo, y + height);
}

void Texture::SetRepeated(bool isRepeated) {
  mAreSettingsStale |= mIsRepeated != isRepeated;
  mIsRepeated = isRepeated;
}

void Texture::SetHalvings(int count) {
  mAreSettingsStale |= mHalvings != count;
  mHalvings = count;
}
