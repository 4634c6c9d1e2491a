#include "engine/picture.h"

#include <png.h>

#include <array>
#include <fstream>
#include <stdexcept>

namespace {

// Pictures can come from elsewhere: a small file must not ask for gigabytes.
const unsigned LARGEST_SIDE = 8192;

void CheckSize(unsigned width, unsigned height) {
  if (width > LARGEST_SIDE || height > LARGEST_SIDE) throw std::runtime_error("the picture is too large");
}

}  // namespace

Picture Picture::SizeFromPng(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  std::array<unsigned char, 24> start{};
  if (!file.read(reinterpret_cast<char*>(start.data()), start.size()) || png_sig_cmp(start.data(), 0, 8))
    throw std::runtime_error("not a picture");
  const unsigned width = png_get_uint_32(&start[16]), height = png_get_uint_32(&start[20]);
  CheckSize(width, height);
  return {int(width), int(height), {}};
}

Picture Picture::FromPng(const std::string& bytes) {
  png_image image{.version = PNG_IMAGE_VERSION};
  if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size()))
    throw std::runtime_error(image.message);
  CheckSize(image.width, image.height);
  image.format = PNG_FORMAT_RGBA;
  Picture picture{int(image.width), int(image.height), std::vector<uint8_t>(PNG_IMAGE_SIZE(image))};
  if (!png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr))
    throw std::runtime_error(image.message);
  return picture;
}

void Picture::SavePng(const std::string& path) const {
  png_image image{.version = PNG_IMAGE_VERSION, .width = unsigned(width), .height = unsigned(height)};
  image.format = PNG_FORMAT_RGBA;
  if (!png_image_write_to_file(&image, path.c_str(), 0, pixels.data(), 0, nullptr)) {
    throw std::runtime_error(path + " can't be written: " + image.message);
  }
}
