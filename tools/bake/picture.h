#pragma once
#include <cstdint>
#include <string>
#include <vector>

// RGBA with straight alpha, rows from above.
struct Picture {
  int mWidth = 0;
  int mHeight = 0;
  std::vector<uint8_t> mPixels;

  Picture() = default;
  Picture(int width, int height) : mWidth(width), mHeight(height), mPixels(size_t(width) * height * 4) {}
  uint8_t* At(int x, int y) { return &mPixels[(size_t(y) * mWidth + x) * 4]; }
  const uint8_t* At(int x, int y) const { return &mPixels[(size_t(y) * mWidth + x) * 4]; }
};

// Draws an SVG file at a size in pixels. Throws std::runtime_error with the file's name.
Picture Render(const std::string& svgFile, int width, int height);

void WritePng(const Picture& picture, const std::string& file);
