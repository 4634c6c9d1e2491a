#pragma once

#include <cstdint>
#include <future>
#include <string>
#include <vector>

// A picture as the graphics processor takes it, with its alpha multiplied in.
struct TexturePixels {
  int width = 0, height = 0;
  int block = 0;  // the edge of a packed block (ASTC), or 0: four bytes a pixel
  int sizes = 1;  // that the bytes hold one after the other, each half as large as the one before
  std::vector<uint8_t> bytes;
};

// Reads pictures on threads of its own, so that no page waits for its pictures when it opens.
class TextureReader {
 public:
  // A file that can't be read throws from the future. The one that is packed for phones is taken where there is one.
  static std::future<TexturePixels> Read(const std::string& png, bool isPacked);
};
