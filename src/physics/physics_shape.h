#pragma once

#include <optional>
#include <vector>

#include "common/vec2.h"

// What a body is made of: a circle around its centre, a box, or a chain of edges. Bodies never turn their
// shapes, so only circles belong on bodies that move.
struct PhysicsShape {
  enum class Form { CIRCLE, BOX, CHAIN };

  // A solid disc.
  static PhysicsShape Circle(float radius);
  // A solid box, turned anticlockwise by so many degrees around its own centre.
  static PhysicsShape Box(Vec2 size, float degrees = 0, Vec2 centre = {});
  // A line through the points that stops from both sides and has no inside.
  static PhysicsShape Chain(std::vector<Vec2> points);

  Form form = Form::CIRCLE;
  float radius = 0;          // of a circle
  std::vector<Vec2> points;  // relative to the body: a box's corners, anticlockwise, or a chain's points
  int body = 0;
  int layer = 0;           // 0 to 31
  float bounce = 0;        // 0 to 1, how much speed a contact gives back: the smaller of its two shapes'
  bool isTrigger = false;  // feels the circles of moving bodies and stops nothing
  bool isEnabled = true;
};

// Geometry of a shape whose body stands at `position`.

// The point of the shape that is nearest to another one; that point itself when it lies inside.
Vec2 GetNearestPoint(const PhysicsShape& shape, Vec2 position, Vec2 point);

struct ShapeHit {
  float share;  // of the way from start to end
  Vec2 normal;
};
// Where a line enters the shape. One that starts inside doesn't enter it.
std::optional<ShapeHit> CastRay(const PhysicsShape& shape, Vec2 position, Vec2 start, Vec2 end);
