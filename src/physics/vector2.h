#pragma once

#include <cmath>
#include <numbers>

// A point or a direction in the plane, y up.
struct Vector2 {
  float x = 0, y = 0;

  constexpr Vector2 operator+(Vector2 other) const { return {x + other.x, y + other.y}; }
  constexpr Vector2 operator-(Vector2 other) const { return {x - other.x, y - other.y}; }
  constexpr Vector2 operator-() const { return {-x, -y}; }
  constexpr Vector2 operator*(float factor) const { return {x * factor, y * factor}; }
  constexpr Vector2& operator+=(Vector2 other) { return *this = *this + other; }
  constexpr bool operator==(const Vector2&) const = default;

  float GetLength() const { return std::sqrt(x * x + y * y); }
};

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
// Positive when b points to the left of a.
constexpr float Cross(Vector2 a, Vector2 b) { return a.x * b.y - a.y * b.x; }

// Turned anticlockwise around the origin. Sines may differ in their last bits from one C library to the next;
// on the grid of the result they don't, so that all machines build the same shapes.
inline Vector2 Rotate(Vector2 v, double degrees) {
  const double angle = degrees * std::numbers::pi / 180, cosine = std::cos(angle), sine = std::sin(angle);
  auto snap = [](double value) { return float(std::round(value * 4096) / 4096); };
  return {snap(v.x * cosine - v.y * sine), snap(v.x * sine + v.y * cosine)};
}
