/*
 * Answers two questions about a shape: which of its points is nearest to another, and where a line
 * first meets it. Both are moved into the body's coordinates, solved directly for circles and
 * taken as the best result of all edges for boxes and chains. Box lists its corners anticlockwise,
 * and IsInsideBox relies on that.
 */
#include "physics/physics_shape.h"
#include "physics/rotate.h"

#include <algorithm>
#include <utility>

namespace {

Vec2 GetNearestOnEdge(Vec2 a, Vec2 b, Vec2 point) {
  const Vec2 edge = b - a;
  const float length = Dot(edge, edge);
  // The projection is clamped to the edge: from (0, 0) to (4, 0), the point (6, 3) gives 24 / 16 =
  // 1.5, so 1 and the end (4, 0). An edge without length gives a.
  const float share = length > 0 ? std::clamp(Dot(point - a, edge) / length, 0.f, 1.f) : 0;
  return a + edge * share;
}

// v must have a length, or this divides by zero.
Vec2 GetNormalized(Vec2 v) { return v * (1 / v.Length()); }

// Where start + share * way meets the edge from a to b, with the normal on the side it comes from.
std::optional<ShapeHit> CastRayAtEdge(Vec2 a, Vec2 b, Vec2 start, Vec2 way) {
  const Vec2 edge = b - a;
  const float slant = Cross(way, edge);
  // Parallel lines don't hit, not even one that runs along the edge.
  if (slant == 0) return std::nullopt;
  // Solves start + share * way = a + place * edge. From (0, 0) along (10, 0), the edge from (4,
  // -1) to (4, 1) gives share 8 / 20 = 0.4 and place 10 / 20 = 0.5.
  const float share = Cross(a - start, edge) / slant;
  const float place = Cross(a - start, way) / slant;
  if (share < 0 || share > 1 || place < 0 || place > 1) return std::nullopt;
  const Vec2 normal = GetNormalized({edge.y, -edge.x});
  return ShapeHit{share, Dot(normal, way) < 0 ? normal : -normal};
}

std::optional<ShapeHit> CastRayAtCircle(Vec2 centre, float radius, Vec2 start, Vec2 way) {
  // |start + share * way - centre| = radius, solved for the smaller share.
  const Vec2 toStart = start - centre;
  const float a = Dot(way, way), b = Dot(toStart, way), c = Dot(toStart, toStart) - radius * radius;
  const float root = b * b - a * c;
  // c < 0 is a start inside the circle, a == 0 a line without length, root < 0 a miss.
  if (c < 0 || a == 0 || root < 0) return std::nullopt;
  const float share = (-b - std::sqrt(root)) / a;
  if (share < 0 || share > 1) return std::nullopt;
  return ShapeHit{share, GetNormalized(toStart + way * share)};
}

bool IsInsideBox(const std::vector<Vec2>& corners, Vec2 point) {
  for (size_t i = 0; i < corners.size(); i++) {
    const Vec2 a = corners[i], b = corners[(i + 1) % corners.size()];
    // With anticlockwise corners the inside is on the left of each edge; a point on the border
    // counts as inside.
    if (Cross(b - a, point - a) < 0) return false;
  }
  return true;
}

// Calls `use(a, b)` for every edge, a box's last one included.
template <class Use>
void ForEachEdge(const PhysicsShape& shape, Use use) {
  // Comparing i + 1 keeps a shape without points out of the loop, where size() - 1 would wrap
  // around.
  for (size_t i = 0; i + 1 < shape.points.size(); i++) use(shape.points[i], shape.points[i + 1]);
  if (shape.form == PhysicsShape::Form::BOX) use(shape.points.back(), shape.points.front());
}

}  // namespace

PhysicsShape PhysicsShape::Circle(float radius) {
  PhysicsShape shape;
  shape.radius = radius;
  return shape;
}

PhysicsShape PhysicsShape::Box(Vec2 size, float degrees, Vec2 centre) {
  PhysicsShape shape;
  shape.form = Form::BOX;
  for (Vec2 corner : {Vec2{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}}) {
    shape.points.push_back(centre + Rotate({corner.x * size.x, corner.y * size.y}, degrees));
  }
  return shape;
}

PhysicsShape PhysicsShape::Chain(std::vector<Vec2> points) {
  PhysicsShape shape;
  shape.form = Form::CHAIN;
  shape.points = std::move(points);
  return shape;
}

Vec2 GetNearestPoint(const PhysicsShape& shape, Vec2 position, Vec2 point) {
  const Vec2 local = point - position;
  if (shape.form == PhysicsShape::Form::CIRCLE) {
    const float distance = local.Length();
    // The centre itself returns in the first branch, so distance isn't 0 in the division.
    return distance <= shape.radius ? point : position + local * (shape.radius / distance);
  }
  if (shape.form == PhysicsShape::Form::BOX && IsInsideBox(shape.points, local)) return point;
  Vec2 nearest;
  float best = INFINITY;
  ForEachEdge(shape, [&](Vec2 a, Vec2 b) {
    const Vec2 candidate = GetNearestOnEdge(a, b, local);
    const float distance = (candidate - local).Length();
    if (distance < best) nearest = candidate, best = distance;
  });
  return position + nearest;
}

std::optional<ShapeHit> CastRay(const PhysicsShape& shape, Vec2 position, Vec2 start, Vec2 end) {
  const Vec2 local = start - position, way = end - start;
  if (shape.form == PhysicsShape::Form::CIRCLE) return CastRayAtCircle({}, shape.radius, local, way);
  if (shape.form == PhysicsShape::Form::BOX && IsInsideBox(shape.points, local)) return std::nullopt;
  std::optional<ShapeHit> first;
  ForEachEdge(shape, [&](Vec2 a, Vec2 b) {
    const std::optional<ShapeHit> hit = CastRayAtEdge(a, b, local, way);
    if (hit && (!first || hit->share < first->share)) first = hit;
  });
  return first;
}
