#include "physics/physics_shape.h"

#include <algorithm>
#include <utility>

namespace {

Vector2 GetNearestOnEdge(Vector2 a, Vector2 b, Vector2 point) {
  const Vector2 edge = b - a;
  const float length = Dot(edge, edge);
  const float share = length > 0 ? std::clamp(Dot(point - a, edge) / length, 0.f, 1.f) : 0;
  return a + edge * share;
}

Vector2 GetNormalized(Vector2 v) { return v * (1 / v.GetLength()); }

// Where start + share * way meets the edge from a to b, with the normal on the side it comes from.
std::optional<ShapeHit> CastRayAtEdge(Vector2 a, Vector2 b, Vector2 start, Vector2 way) {
  const Vector2 edge = b - a;
  const float slant = Cross(way, edge);
  if (slant == 0) return std::nullopt;
  const float share = Cross(a - start, edge) / slant;
  const float place = Cross(a - start, way) / slant;
  if (share < 0 || share > 1 || place < 0 || place > 1) return std::nullopt;
  const Vector2 normal = GetNormalized({edge.y, -edge.x});
  return ShapeHit{share, Dot(normal, way) < 0 ? normal : -normal};
}

std::optional<ShapeHit> CastRayAtCircle(Vector2 centre, float radius, Vector2 start, Vector2 way) {
  // |start + share * way - centre| = radius, solved for the smaller share.
  const Vector2 toStart = start - centre;
  const float a = Dot(way, way), b = Dot(toStart, way), c = Dot(toStart, toStart) - radius * radius;
  const float root = b * b - a * c;
  if (c < 0 || a == 0 || root < 0) return std::nullopt;
  const float share = (-b - std::sqrt(root)) / a;
  if (share < 0 || share > 1) return std::nullopt;
  return ShapeHit{share, GetNormalized(toStart + way * share)};
}

bool IsInsideBox(const std::vector<Vector2>& corners, Vector2 point) {
  for (size_t i = 0; i < corners.size(); i++) {
    const Vector2 a = corners[i], b = corners[(i + 1) % corners.size()];
    if (Cross(b - a, point - a) < 0) return false;
  }
  return true;
}

// Calls `use(a, b)` for every edge, a box's last one included.
template <class Use>
void ForEachEdge(const PhysicsShape& shape, Use use) {
  for (size_t i = 0; i + 1 < shape.points.size(); i++) use(shape.points[i], shape.points[i + 1]);
  if (shape.form == PhysicsShape::Form::BOX) use(shape.points.back(), shape.points.front());
}

}  // namespace

PhysicsShape PhysicsShape::Circle(float radius) {
  PhysicsShape shape;
  shape.radius = radius;
  return shape;
}

PhysicsShape PhysicsShape::Box(Vector2 size, float degrees, Vector2 centre) {
  PhysicsShape shape;
  shape.form = Form::BOX;
  for (Vector2 corner : {Vector2{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}}) {
    shape.points.push_back(centre + Rotate({corner.x * size.x, corner.y * size.y}, degrees));
  }
  return shape;
}

PhysicsShape PhysicsShape::Chain(std::vector<Vector2> points) {
  PhysicsShape shape;
  shape.form = Form::CHAIN;
  shape.points = std::move(points);
  return shape;
}

Vector2 GetNearestPoint(const PhysicsShape& shape, Vector2 position, Vector2 point) {
  const Vector2 local = point - position;
  if (shape.form == PhysicsShape::Form::CIRCLE) {
    const float distance = local.GetLength();
    return distance <= shape.radius ? point : position + local * (shape.radius / distance);
  }
  if (shape.form == PhysicsShape::Form::BOX && IsInsideBox(shape.points, local)) return point;
  Vector2 nearest;
  float best = INFINITY;
  ForEachEdge(shape, [&](Vector2 a, Vector2 b) {
    const Vector2 candidate = GetNearestOnEdge(a, b, local);
    const float distance = (candidate - local).GetLength();
    if (distance < best) nearest = candidate, best = distance;
  });
  return position + nearest;
}

std::optional<ShapeHit> CastRay(const PhysicsShape& shape, Vector2 position, Vector2 start, Vector2 end) {
  const Vector2 local = start - position, way = end - start;
  if (shape.form == PhysicsShape::Form::CIRCLE) return CastRayAtCircle({}, shape.radius, local, way);
  if (shape.form == PhysicsShape::Form::BOX && IsInsideBox(shape.points, local)) return std::nullopt;
  std::optional<ShapeHit> first;
  ForEachEdge(shape, [&](Vector2 a, Vector2 b) {
    const std::optional<ShapeHit> hit = CastRayAtEdge(a, b, local, way);
    if (hit && (!first || hit->share < first->share)) first = hit;
  });
  return first;
}
