#pragma once

#include "common/vec3.h"

// Plane geometry that bots decide by in every tick and recorded matches are replayed by: a formula that gives
// another last bit changes matches. Angles are in degrees, counter-clockwise.
class VectorUtils {
 public:
  static float ConvertDirectionToAngle(Vec2 direction);  // -180 to 180; 0 without a direction
  static Vec2 ConvertAngleToDirection(float degree);
  static Vec3 RotatePointAroundPivot(Vec3 point, Vec3 pivot, float angle);
  static Vec2 RotatePointAroundPivot(Vec2 point, Vec2 pivot, float angle);
  static Vec2 GetDirectionBetweenTwoPoints(Vec2 point1, Vec2 point2);  // of length 1, or 0 for one point
  // 0 to 180; signed: negative when vector2 lies clockwise of vector1. 0 without a direction.
  static float GetAngleBetweenTwoVectors(Vec2 vector1, Vec2 vector2, bool isSigned);

  // Where a moving ball comes closest to a player; false when it stands still or has passed.
  static bool CalculateClosestIntersectionBetweenMovingBallAndPlayer(Vec2 ballPosition, Vec2 ballVelocity,
                                                                     Vec2 playerPosition, Vec2& intersection);
  static float CalculatePointToLineDistance(Vec2 point, Vec2 lineStart, Vec2 lineEnd);  // to the segment
  // An endless line; its direction has length 1.
  static bool IsLineIntersectingCircle(Vec2 lineStart, Vec2 lineDirection, Vec2 circleCenter,
                                       float circleRadius);
  // Segments, ends included. Parallel ones never meet, even on one line.
  static bool IsTwoLinesIntersect(Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4);
  static bool IsBetween(float value, float range1, float range2);  // ends included, in any order
  static bool IsPointInTriangle(Vec2 p, Vec2 a, Vec2 b, Vec2 c);   // edges included
  static double LineSide(Vec2 a, Vec2 b,
                         Vec2 p);  // above 0: right of the line from a to b, below: left of it

  // As long as max at most and min at least. What has no direction stays 0.
  static Vec2 ClampMagnitude(Vec2 v, float max, float min);
  static Vec2 Abs(Vec2 v);
  static Vec3 Abs(Vec3 v);
};
