#include "engine/texture.h"

#include <algorithm>
#include <chrono>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "engine/assets.h"
#include "engine/renderer.h"

std::shared_ptr<Texture> Texture::FromPng(const std::string& assetName, int halvings) {
  // It is read later, when a link to it may have gone.
  const std::string path = std::filesystem::weakly_canonical(Assets::GetPath(assetName));
  try {
    auto texture = std::make_shared<Texture>(Picture::SizeFromPng(path), halvings);
    texture->mFile = path;
    return texture;
  } catch (const std::exception& error) {
    throw std::runtime_error(assetName + ": " + error.what());
  }
}

const Picture& Texture::GetPicture() const {
  if (mPicture.pixels.empty()) {
    std::ifstream file(mFile, std::ios::binary);
    mPicture = Picture::FromPng({std::istreambuf_iterator<char>(file), {}});
  }
  return mPicture;
}

bool Texture::IsRead() const {
  if (mFile.empty()) return true;
  if (!mReading.valid()) mReading = TextureReader::Read(mFile, sIsPackedUsed);
  return mReading.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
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
