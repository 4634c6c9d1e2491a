#include "common/vector_utils.h"

#include <gtest/gtest.h>

namespace {

using V = VectorUtils;

TEST(VectorUtilsTest, Angles) {
  EXPECT_FLOAT_EQ(V::ConvertDirectionToAngle({0, 1}), 90);
  EXPECT_FLOAT_EQ(V::ConvertDirectionToAngle({-1, 0}), 180);
  EXPECT_EQ(V::ConvertDirectionToAngle({0, 0.000009f}), 0);
  EXPECT_NEAR(V::ConvertAngleToDirection(60).x, 0.5f, 1e-6f);
  EXPECT_FLOAT_EQ(V::GetAngleBetweenTwoVectors({1, 0}, {0, -1}, true), -90);
  EXPECT_FLOAT_EQ(V::GetAngleBetweenTwoVectors({1, 0}, {0, -1}, false), 90);
  EXPECT_EQ(V::GetAngleBetweenTwoVectors({1, 0}, {}, true), 0);
  Vec3 turned = V::RotatePointAroundPivot({3, 1, 5}, {2, 1, 2}, 90);
  EXPECT_NEAR(turned.x, 2, 1e-6f);
  EXPECT_NEAR(turned.y, 2, 1e-6f);
  EXPECT_EQ(turned.z, 5);
}

TEST(VectorUtilsTest, WhereABallPassesAPlayer) {
  Vec2 place{9, 9};
  EXPECT_FALSE(V::CalculateClosestIntersectionBetweenMovingBallAndPlayer({0, 0}, {0, 0}, {4, 3}, place));
  EXPECT_FALSE(V::CalculateClosestIntersectionBetweenMovingBallAndPlayer({0, 0}, {-2, 0}, {4, 3}, place));
  EXPECT_EQ(place, Vec2(9, 9));
  EXPECT_TRUE(V::CalculateClosestIntersectionBetweenMovingBallAndPlayer({0, 0}, {2, 0}, {4, 3}, place));
  EXPECT_EQ(place, Vec2(4, 0));
}

TEST(VectorUtilsTest, Distances) {
  EXPECT_EQ(V::CalculatePointToLineDistance({5, 4}, {0, 0}, {2, 0}), 5);
  EXPECT_EQ(V::CalculatePointToLineDistance({1, 4}, {0, 0}, {2, 0}), 4);
  EXPECT_EQ(V::CalculatePointToLineDistance({3, 4}, {0, 0}, {0, 0}), 5);
  EXPECT_TRUE(V::IsLineIntersectingCircle({0, 0}, {1, 0}, {-9, 2}, 2));
  EXPECT_FALSE(V::IsLineIntersectingCircle({0, 0}, {1, 0}, {-9, 2}, 1.9f));
}

TEST(VectorUtilsTest, Segments) {
  const struct {
    Vec2 p1, p2, p3, p4;
    bool isMeeting;
  } cases[] = {
      {{0, 0}, {2, 2}, {0, 2}, {2, 0}, true},  {{0, 2}, {2, 0}, {0, 0}, {2, 2}, true},
      {{0, 0}, {1, 1}, {1, 1}, {2, 0}, true},   // they touch
      {{0, 0}, {2, 0}, {1, 0}, {3, 0}, false},  // on one line
      {{0, 0}, {2, 2}, {1, 0}, {3, 2}, false},  // side by side
      {{0, 0}, {4, 4}, {3, 0}, {4, 1}, false}, {{0, 0}, {1, 0}, {2, -1}, {2, 1}, false},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(V::IsTwoLinesIntersect(c.p1, c.p2, c.p3, c.p4), c.isMeeting) << c.p2.x << " " << c.p3.x;
    EXPECT_EQ(V::IsTwoLinesIntersect(c.p2, c.p1, c.p4, c.p3), c.isMeeting) << "backwards";
  }
}

TEST(VectorUtilsTest, Triangles) {
  // The second one has a level side, for which the formula would divide by zero.
  for (Vec2 c : {Vec2{0, 4}, Vec2{-4, 0}}) {
    Vec2 a{0, 0}, b = c.y ? Vec2{4, 0} : Vec2{0, 4};
    EXPECT_TRUE(V::IsPointInTriangle((a + b + c) / 3, a, b, c));
    EXPECT_TRUE(V::IsPointInTriangle(a, a, b, c));
    EXPECT_FALSE(V::IsPointInTriangle({3, 3}, a, b, c));
    EXPECT_FALSE(V::IsPointInTriangle({-0.1f, -0.1f}, a, b, c));
  }
  EXPECT_FALSE(V::IsPointInTriangle({1, 1}, {0, 0}, {0, 0}, {0, 0}));
}

TEST(VectorUtilsTest, LengthsWithinLimits) {
  EXPECT_EQ(V::ClampMagnitude({3, 4}, 10, 1), Vec2(3, 4));
  EXPECT_EQ(V::ClampMagnitude({30, 40}, 10, 1), Vec2(6, 8));
  EXPECT_EQ(V::ClampMagnitude({0.3f, 0}, 10, 1), Vec2(1, 0));
  EXPECT_EQ(V::ClampMagnitude({}, 10, 1), Vec2());
}

}  // namespace
