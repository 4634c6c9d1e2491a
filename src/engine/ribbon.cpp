#include "engine/ribbon.h"

#include <algorithm>
#include <cmath>

namespace {

// How a band lies at a point: along the middle between the ways to and from it, and so much wider that its
// edges keep their distance in a bend.
struct Bend {
  Vec2 along;
  float stretch;
};

Bend FindBend(std::span<const RibbonPoint> points, size_t i, Vec2 last) {
  const float MOST_STRETCH = 1.5f;  // a right angle needs 1.41; a sharper one would shoot out
  const size_t end = points.size() - 1;
  const bool isRing = end > 2 && points[0].position == points[end].position;
  auto way = [&](size_t from, size_t to) {
    Vec2 step = points[to].position - points[from].position;
    float length = step.Length();
    return length > 0 ? step / length : Vec2{};
  };
  Vec2 in = i > 0 ? way(i - 1, i) : isRing ? way(end - 1, end) : Vec2{};
  Vec2 out = i < end ? way(i, i + 1) : isRing ? way(0, 1) : Vec2{};
  if (in == Vec2{}) in = out;
  if (out == Vec2{}) out = in;
  Vec2 sum = in + out;
  if (sum.Length() < 0.01f) return {in == Vec2{} ? last : in, 1};
  Vec2 along = sum / sum.Length();
  return {along, std::min(1 / std::max(Dot(along, in), 0.01f), MOST_STRETCH)};
}

}  // namespace

void AddRibbon(Geometry& geometry, std::span<const RibbonPoint> points, float pixel) {
  const int ACROSS = 4;  // points: transparent, edge, edge, transparent
  if (points.size() < 2) return;
  Vec2 along{1, 0};
  for (size_t i = 0; i < points.size(); i++) {
    const RibbonPoint& point = points[i];
    Bend bend = FindBend(points, i, along);
    along = bend.along;
    Vec2 left = Vec2{-along.y, along.x} * bend.stretch;
    float half = point.width / 2;
    auto first = int(geometry.vertices.size());
    for (float side : {half + pixel / 2, std::max(half - pixel / 2, 0.f), -std::max(half - pixel / 2, 0.f),
                       -half - pixel / 2}) {
      bool isRim = std::abs(side) > half;
      geometry.vertices.push_back(
          {point.position + left * side, {}, isRim ? point.color.WithAlpha(0) : point.color});
    }
    if (i == 0) continue;
    for (int k = 0; k < ACROSS - 1; k++) {
      int a = first - ACROSS + k, b = first + k;
      for (int index : {a, a + 1, b, b, a + 1, b + 1}) geometry.indices.push_back(uint16_t(index));
    }
  }
}
