#include "engine/ribbon.h"

#include <algorithm>
#include <cmath>

void AddRibbon(Geometry& geometry, std::span<const RibbonPoint> points, float pixel) {
  const int ACROSS = 4;  // points: transparent, edge, edge, transparent
  if (points.size() < 2) return;
  Vec2 along{1, 0};
  for (size_t i = 0; i < points.size(); i++) {
    const RibbonPoint& point = points[i];
    Vec2 way = points[std::min(i + 1, points.size() - 1)].position - points[i > 0 ? i - 1 : 0].position;
    if (float length = way.Length(); length > 0) along = way / length;
    Vec2 left{-along.y, along.x};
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
