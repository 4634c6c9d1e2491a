#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Pixels in memory: four bytes each, red first, rows from the top, alpha not multiplied in.
struct Picture {
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;

  const uint8_t* At(int x, int y) const { return &pixels[(size_t(y) * width + x) * 4]; }

  static Picture FromPng(const std::string& bytes);     // throws when they are no picture
  static Picture SizeFromPng(const std::string& path);  // without its pixels; throws, too
  void SavePng(const std::string& path) const;
};
