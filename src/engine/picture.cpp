#include "engine/picture.h"

#include <png.h>

#include <stdexcept>

namespace {

// Pictures can come from elsewhere: a small file must not ask for gigabytes.
const unsigned LARGEST_SIDE = 8192;

}  // namespace

Picture Picture::FromPng(const std::string& bytes) {
  png_image image{.version = PNG_IMAGE_VERSION};
  if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size()))
    throw std::runtime_error(image.message);
  if (image.width > LARGEST_SIDE || image.height > LARGEST_SIDE) {
    png_image_free(&image);
    throw std::runtime_error("the picture is too large");
  }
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
