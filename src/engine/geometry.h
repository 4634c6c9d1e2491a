#pragma once

#include <cstdint>
#include <vector>

#include "engine/math.h"
#include "engine/painter.h"
#include "engine/sprite.h"

enum class SpriteType {
  SIMPLE,  // stretched to the place
  SLICED,  // its borders keep their size, the rest is stretched
  TILED,   // the same, but the rest is repeated
};
inline std::span<const char* const> AttributeNames(SpriteType*) {
  static constexpr const char* names[] = {"simple", "sliced", "tiled"};
  return names;
}

// Triangles in the making: quads are added, then cut to shape. Colours and texture places follow the cuts.
struct Geometry {
  std::vector<Vertex> vertices;
  std::vector<uint16_t> indices;

  void Clear();
  void AddQuad(const Rect& place, const Rect& uv, const Color& color);
  void AddTriangle(const Vertex& a, const Vertex& b, const Vertex& c);
  // `unit`: the length of a sprite's pixel, for the borders and tiles.
  void AddSprite(const Sprite& sprite, SpriteType type, const Rect& place, const Color& color,
                 float unit = 1);
  // Keeps what lies on the side of a line that `normal` points to: where Dot(point, normal) >= distance.
  void Cut(Vec2 normal, float distance);
};

// The point of the texture, in its pixels from the top left, that AddSprite shows there.
Vec2 FindPixel(const Sprite& sprite, SpriteType type, const Rect& place, Vec2 point, float unit = 1);
