#include "engine/texture.h"

#include <algorithm>
#include <cstring>

#include "engine/assets.h"
#include "engine/renderer.h"

namespace {

Picture Load(const std::string& file) {
  try {
    return Picture::FromPng(Assets::Read(file));
  } catch (const std::exception& error) {
    throw std::runtime_error(file + ": " + error.what());
  }
}

}  // namespace

std::shared_ptr<Texture> Texture::FromPng(const std::string& assetName, int halvings) {
  auto texture = std::make_shared<Texture>(Load(assetName), halvings);
  texture->mFile = assetName;
  return texture;
}

const Picture& Texture::GetPicture() const {
  if (mPicture.pixels.empty()) mPicture = Load(mFile);
  return mPicture;
}

Texture::~Texture() {
  if (mName) Renderer::Discard(mRenderer, mName);
}

void Texture::Update(int x, int y, int width, int height, const uint8_t* pixels) {
  GetPicture();
  mFile.clear();  // it is no longer the file's
  for (int row = 0; row < height; row++) {
    std::memcpy(&mPicture.pixels[(size_t(y + row) * GetWidth() + x) * 4], pixels + size_t(row) * width * 4,
                size_t(width) * 4);
  }
  mStaleFrom = mStaleFrom == mStaleTo ? y : std::min(mStaleFrom, y);
  mStaleTo = std::max(mStaleTo, y + height);
}

void Texture::SetRepeated(bool isRepeated) {
  mIsWrapStale |= mIsRepeated != isRepeated;
  mIsRepeated = isRepeated;
}
