/*
 * Builds the triangles of sprites and trims them. A sprite that isn't simple is cut by two Slices,
 * one for each axis, into three by three parts; AddSprite turns these into quads, repeating the
 * middle ones of a tiled sprite. Cut may then follow as often as needed, since it puts out plain
 * triangles again. FindPixel goes the other way, from a point to the texture, with the same
 * slices, so a change to the layout in one has to be made in the other.
 */
#include "engine/geometry.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/texture.h"

namespace {

const int MOST_TILES = 64;  // along an axis; smaller tiles are stretched

// One axis of a sliced sprite: where its cuts lie in the place, and in the sprite.
struct Slices {
  std::array<float, 4> at, source;

  Slices(float from, float length, float low, float high, float sourceFrom, float sourceLength, float unit) {
    // Borders of 10 and 30 in a length of 20 get a scale of 0.5: they take 5 and 15, and nothing
    // is left for the middle. Without borders there is no division by zero.
    float scale = std::min(
        unit, low + high > 0 ? length / (low + high) : unit);  // too small a place shrinks the borders
    at = {from, from + low * scale, from + length - high * scale, from + length};
    source = {sourceFrom, sourceFrom + low, sourceFrom + sourceLength - high, sourceFrom + sourceLength};
  }

  // How often the middle is repeated; the last time perhaps in part.
  float CountTiles(float unit) const {
    // A middle of 20 pixels at unit 1 goes 2.5 times into a length of 50. Where the sprite or the
    // place has no middle, the answer is 1, which keeps later divisions by the count valid.
    float tile = (source[2] - source[1]) * unit, length = at[2] - at[1];
    return tile > 0 && length > 0 ? std::min(length / tile, float(MOST_TILES)) : 1;
  }
};

Slices AcrossSlices(const Sprite& s, const Rect& place, float unit) {
  return {place.x, place.width, s.border.x, s.border.width, s.place.x, s.place.width, unit};
}

// From the bottom up, as places are; the source is counted from the sprite's lower edge.
Slices UpSlices(const Sprite& s, const Rect& place, float unit) {
  // The source starts at 0 and not at the sprite's place, because AddSprite and FindPixel subtract
  // it from the lower edge to get a row of the texture.
  return {place.y, place.height, s.border.y, s.border.height, 0, s.place.height, unit};
}

}  // namespace

void Geometry::Clear() {
  vertices.clear();
  indices.clear();
}

void Geometry::AddQuad(const Rect& place, const Rect& uv, const Color& color) {
  // Corners go from the lower left by the upper left to the lower right. Places count upwards and
  // textures downwards, so the lower corners take the larger uv.y. The two triangles share the
  // diagonal from corner 0 to corner 2.
  auto first = uint16_t(vertices.size());
  vertices.push_back({place.Min(), {uv.x, uv.y + uv.height}, color});
  vertices.push_back({{place.x, place.Max().y}, {uv.x, uv.y}, color});
  vertices.push_back({place.Max(), {uv.x + uv.width, uv.y}, color});
  vertices.push_back({{place.Max().x, place.y}, {uv.x + uv.width, uv.y + uv.height}, color});
  for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(uint16_t(first + corner));
}

void Geometry::AddTriangle(const Vertex& a, const Vertex& b, const Vertex& c) {
  for (const Vertex& vertex : {a, b, c}) {
    indices.push_back(uint16_t(vertices.size()));
    vertices.push_back(vertex);
  }
}

// Walks around each triangle, keeping the corners on the right side and adding one wherever an
// edge crosses the line. The order of the corners stays as it was. Triangles in the result share
// no vertices, so the lists may grow even when nothing is cut off.
void Geometry::Cut(Vec2 normal, float distance) {
  Geometry kept;
  for (size_t i = 0; i < indices.size(); i += 3) {
    Vertex polygon[4];  // a triangle cut once has up to four corners
    int count = 0;
    for (size_t corner = 0; corner < 3; corner++) {
      const Vertex& from = vertices[indices[i + corner]];
      const Vertex& to = vertices[indices[i + (corner + 1) % 3]];
      float a = Dot(from.position, normal) - distance, b = Dot(to.position, normal) - distance;
      if (a >= 0) polygon[count++] = from;
      if ((a >= 0) != (b >= 0)) {
        // Distances of 3 and -1 put the new corner at 3 / 4 of the edge. The two lie on different
        // sides, so a - b isn't zero.
        float t = a / (a - b);
        polygon[count++] = {Lerp(from.position, to.position, t), Lerp(from.uv, to.uv, t),
                            Lerp(from.color, to.color, t)};
      }
    }
    // What is left is convex, so a fan from its first corner fills it; with fewer than three
    // corners nothing is added.
    for (int corner = 2; corner < count; corner++)
      kept.AddTriangle(polygon[0], polygon[corner - 1], polygon[corner]);
  }
  *this = std::move(kept);
}

void Geometry::AddSprite(const Sprite& sprite, SpriteType type, const Rect& place, const Color& color,
                         float unit) {
  if (type == SpriteType::SIMPLE) return AddQuad(place, sprite.GetUv(), color);
  Slices across = AcrossSlices(sprite, place, unit), up = UpSlices(sprite, place, unit);
  float width = float(sprite.texture->GetWidth()), height = float(sprite.texture->GetHeight());
  float bottom = sprite.place.Max().y;  // downwards in the texture
  auto add = [&](const Rect& part, Vec2 from, Vec2 to) {
    // Missing borders, and a middle that the borders have used up, have no extent.
    if (part.width <= 0 || part.height <= 0) return;
    AddQuad(part,
            {from.x / width, (bottom - to.y) / height, (to.x - from.x) / width, (to.y - from.y) / height},
            color);
  };
  for (int row = 0; row < 3; row++) {
    for (int column = 0; column < 3; column++) {
      Vec2 from{across.source[column], up.source[row]}, to{across.source[column + 1], up.source[row + 1]};
      Rect part{across.at[column], up.at[row], across.at[column + 1] - across.at[column],
                up.at[row + 1] - up.at[row]};
      bool isTiled = type == SpriteType::TILED;
      float columns = isTiled && column == 1 ? across.CountTiles(unit) : 1;
      float rows = isTiled && row == 1 ? up.CountTiles(unit) : 1;
      // Dividing by the count, not by the sprite's size, stretches the tiles when the count has
      // reached its limit, so they still fill the part.
      Vec2 tile = part.Size() / Vec2{columns, rows};
      for (float y = 0; y < rows; y++) {
        for (float x = 0; x < columns; x++) {
          // With 2.5 columns the shares are 1, 1 and 0.5. The source is shortened by the same
          // share, so the last tile is cut off and not squeezed.
          Vec2 share{std::min(columns - x, 1.f), std::min(rows - y, 1.f)};
          Vec2 size = tile * share;
          add({part.x + x * tile.x, part.y + y * tile.y, size.x, size.y}, from, from + (to - from) * share);
        }
      }
    }
  }
}

Vec2 FindPixel(const Sprite& sprite, SpriteType type, const Rect& place, Vec2 point, float unit) {
  Vec2 share = (point - place.Min()) / place.Size();
  if (type == SpriteType::SIMPLE) {
    return {sprite.place.x + share.x * sprite.place.width,
            sprite.place.Max().y - share.y * sprite.place.height};
  }
  auto find = [&](const Slices& slices, float at) {
    int slice = at < slices.at[1] ? 0 : at < slices.at[2] ? 1 : 2;
    float length = slices.at[slice + 1] - slices.at[slice];
    float inside = length > 0 ? (at - slices.at[slice]) / length : 0;
    // Halfway through 2.5 tiles is 1.25 tiles, so a quarter into the second one.
    if (type == SpriteType::TILED && slice == 1) inside = std::fmod(inside * slices.CountTiles(unit), 1.f);
    return Lerp(slices.source[slice], slices.source[slice + 1], inside);
  };
  return {find(AcrossSlices(sprite, place, unit), point.x),
          sprite.place.Max().y - find(UpSlices(sprite, place, unit), point.y)};
}
