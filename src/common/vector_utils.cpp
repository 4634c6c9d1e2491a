/*
 * Stateless plane geometry built on dot and cross products. Angles enter and leave in degrees and
 * are turned into radians just around the trigonometric calls. Cases without a direction or length
 * are caught before a division, mostly by Normalized, which gives a zero vector for them. Some
 * steps are widened to double, and where that happens affects the last bits of the results.
 */
#include "common/vector_utils.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

const float TO_RADIANS = 0.017453292f;
const float TO_DEGREES = 57.29578f;
const float SHORTEST = 0.00001f;  // what is shorter has no direction

Vec2 Normalized(Vec2 v) {
  float length = v.Length();
  return length > SHORTEST ? v / length : Vec2{};
}

// Whether the spans p1..p2 and p3..p4 of one coordinate have no place in common.
bool IsApart(float p1, float p2, float p3, float p4) {
  auto [low, high] = std::minmax(p1, p2);
  return high < std::min(p3, p4) || std::max(p3, p4) < low;
}

}  // namespace

float VectorUtils::ConvertDirectionToAngle(Vec2 direction) {
  Vec2 d = Normalized(direction);
  return std::atan2(d.y, d.x) * TO_DEGREES;
}

Vec2 VectorUtils::ConvertAngleToDirection(float degree) {
  return {std::cos(degree * TO_RADIANS), std::sin(degree * TO_RADIANS)};
}

Vec3 VectorUtils::RotatePointAroundPivot(Vec3 point, Vec3 pivot, float angle) {
  Vec3 d = point - pivot;
  float c = std::cos(angle * TO_RADIANS), s = std::sin(angle * TO_RADIANS);
  return pivot + Vec3{d.x * c - d.y * s, d.x * s + d.y * c, d.z};
}

Vec2 VectorUtils::RotatePointAroundPivot(Vec2 point, Vec2 pivot, float angle) {
  return RotatePointAroundPivot(Vec3(point), Vec3(pivot), angle).XY();
}

Vec2 VectorUtils::GetDirectionBetweenTwoPoints(Vec2 point1, Vec2 point2) {
  return Normalized(point2 - point1);
}

float VectorUtils::GetAngleBetweenTwoVectors(Vec2 vector1, Vec2 vector2, bool isSigned) {
  float n = std::sqrt(Dot(vector1, vector1) * Dot(vector2, vector2));
  if (n < 1e-15f) return 0;
  // Rounding can push the quotient just past 1 or -1, where acos would give NaN.
  float angle = std::acos(std::clamp(Dot(vector1, vector2) / n, -1.f, 1.f)) * TO_DEGREES;
  return isSigned && Cross(vector1, vector2) < 0 ? -angle : angle;
}

bool VectorUtils::CalculateClosestIntersectionBetweenMovingBallAndPlayer(Vec2 ballPosition, Vec2 ballVelocity,
                                                                         Vec2 playerPosition,
                                                                         Vec2& intersection) {
  float speedSquared = Dot(ballVelocity, ballVelocity);
  if (speedSquared == 0) return false;
  // The projection of the player onto the path, in units of the velocity: a ball at (0, 0) with
  // velocity (2, 0) and a player at (3, 4) give 6 / 4 = 1.5, so the closest place is (3, 0).
  float time = Dot(ballVelocity, playerPosition - ballPosition) / speedSquared;
  Vec2 closest = ballPosition + ballVelocity * time;
  if (Dot(ballVelocity, closest - ballPosition) < 0) return false;
  intersection = closest;
  return true;
}

float VectorUtils::CalculatePointToLineDistance(Vec2 point, Vec2 lineStart, Vec2 lineEnd) {
  Vec2 line = lineEnd - lineStart;
  float lengthSquared = Dot(line, line);
  if (lengthSquared == 0) return (point - lineStart).Length();
  // Where the nearest place lies, from 0 at lineStart to 1 at lineEnd; the clamp keeps it on the
  // segment when the point lies beyond an end.
  float share = std::clamp(Dot(point - lineStart, line) / lengthSquared, 0.f, 1.f);
  return (point - (lineStart + line * share)).Length();
}

bool VectorUtils::IsLineIntersectingCircle(Vec2 lineStart, Vec2 lineDirection, Vec2 circleCenter,
                                           float circleRadius) {
  Vec2 closest = lineStart + lineDirection * Dot(lineDirection, circleCenter - lineStart);
  return circleRadius >= (circleCenter - closest).Length();
}

bool VectorUtils::IsTwoLinesIntersect(Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4) {
  if (IsApart(p1.x, p2.x, p3.x, p4.x) || IsApart(p1.y, p2.y, p3.y, p4.y)) return false;
  Vec2 a = p2 - p1, b = p3 - p4, c = p1 - p3;
  // d / f is the share of the way along p1..p2 where the lines cross, e / f that along p3..p4.
  // Both must be within 0 to 1, which is tested without dividing, once for each sign of f. For (0,
  // 0)..(2, 2) and (0, 2)..(2, 0), f is -8 and d and e are -4: both cross halfway.
  float f = -Cross(a, b), d = Cross(c, b), e = Cross(a, c);
  if (f > 0) return d >= 0 && d <= f && e >= 0 && e <= f;
  return f < 0 && d <= 0 && d >= f && e <= 0 && e >= f;
}

bool VectorUtils::IsBetween(float value, float range1, float range2) {
  return std::min(range1, range2) <= value && value <= std::max(range1, range2);
}

// Writes p as a + w1 * (b - a) + w2 * (c - a); p is inside when neither weight is negative and
// their sum is at most 1.
bool VectorUtils::IsPointInTriangle(Vec2 p, Vec2 a, Vec2 b, Vec2 c) {
  float height = c.y - a.y;
  if (std::abs(height) < std::max(1e-6f * std::abs(height), 8 * std::numeric_limits<float>::denorm_min())) {
    // w2 is divided by the height, so a side from a to c that is level gets a tiny slope instead
    // of zero.
    height = 0.0001f;
  }
  float w1 =
      ((a.y - p.y) * (c.x - a.x) + (p.x - a.x) * height) / ((b.x - a.x) * height - (b.y - a.y) * (c.x - a.x));
  // Written as a negation so that NaN, as from 0 / 0, is turned away too.
  if (!(w1 >= 0)) return false;
  double w2 = (double(p.y) - a.y - (double(b.y) - a.y) * w1) / height;
  return w2 >= 0 && w1 + w2 <= 1;
}

double VectorUtils::LineSide(Vec2 a, Vec2 b, Vec2 p) {
  return (b.y - a.y) * (p.x - a.x) - (b.x - a.x) * (p.y - a.y);
}

Vec2 VectorUtils::ClampMagnitude(Vec2 v, float max, float min) {
  double lengthSquared = Dot(v, v);
  // Squares are compared, so a vector already within the limits comes back bit for bit, without a
  // root or a division.
  if (lengthSquared > double(max) * max) return Normalized(v) * max;
  if (lengthSquared < double(min) * min) return Normalized(v) * min;
  return v;
}

Vec2 VectorUtils::Abs(Vec2 v) { return {std::abs(v.x), std::abs(v.y)}; }
Vec3 VectorUtils::Abs(Vec3 v) { return {std::abs(v.x), std::abs(v.y), std::abs(v.z)}; }
