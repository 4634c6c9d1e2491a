/*
 * Keeps the orientation of a ball as three axes and draws its visible half as a textured mesh.
 * Turn rotates the axes, and Paint uses them to carry each mesh point back into the ball's own
 * space, where its place on the skin is found.
 */
#include "ui/widgets/ball_sphere.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/geometry.h"
#include "engine/painter.h"

namespace {

constexpr int RINGS = 9, POINTS = 28;
constexpr float SKIN_RADIUS = 0.43f;  // of its picture's width, within the smooth edge
constexpr float PI = std::numbers::pi_v<float>;

}  // namespace

// Rotates each axis by Rodrigues' formula, which needs `axis` to have length 1. Rolling by 90
// degrees along (1, 0) gives the axis (0, 1, 0), which takes the pole (0, 0, 1) to (1, 0, 0).
void BallSphere::Turn(const Point& axis, float degrees) {
  const float angle = degrees * PI / 180, cosine = std::cos(angle), sine = std::sin(angle);
  for (Point& own : mAxes) {
    // A copy, because each new part is computed from all three old ones.
    const Point v = own;
    const float along = (v[0] * axis[0] + v[1] * axis[1] + v[2] * axis[2]) * (1 - cosine);
    float length = 0;
    for (int i = 0; i < 3; i++) {
      const int j = (i + 1) % 3, k = (i + 2) % 3;
      own[i] = v[i] * cosine + (axis[j] * v[k] - axis[k] * v[j]) * sine + axis[i] * along;
      length += own[i] * own[i];
    }
    for (float& part : own) part /= std::sqrt(length);  // or it would shrink within some minutes
  }
}

void BallSphere::Paint(Painter& painter, const Sprite& skin, Vec2 middle, float radius,
                       const Color& color) const {
  const Rect uv = skin.GetUv();
  auto add = [&](Geometry& geometry, Vec2 place) {
    // Rounding can put a point on the rim slightly outside the unit circle, and the root of a
    // negative number would be NaN.
    const float height = std::sqrt(std::max(0.f, 1 - place.x * place.x - place.y * place.y));
    float own[3];
    for (int i = 0; i < 3; i++) own[i] = place.x * mAxes[i][0] + place.y * mAxes[i][1] + height * mAxes[i][2];
    const float flat = std::hypot(own[0], own[1]);
    // Runs from 0 at a pole to 1 at the equator: a height of 0.5 is 60 degrees away, so 2/3.
    // Dropping the sign mirrors the lower half.
    const float fromPole = std::acos(std::clamp(std::abs(own[2]), 0.f, 1.f)) / (PI / 2);
    // At the pole there is no direction to divide by, so it gets the picture's middle.
    const Vec2 spot = flat > 0.00001f ? Vec2{own[0], own[1]} * (fromPole / flat) : Vec2{};
    const Vec2 inPicture{uv.x + uv.width * (0.5f + spot.x * SKIN_RADIUS),
                         uv.y + uv.height * (0.5f - spot.y * SKIN_RADIUS)};
    geometry.vertices.push_back({middle + place * radius, inPicture, color});
  };

  // The buffer is reused from one ball to the next, so Paint must not run on two threads at once.
  static Geometry geometry;
  geometry.Clear();
  add(geometry, {});
  for (int ring = 1; ring <= RINGS; ring++) {
    // Closer towards the edge, where the surface turns away.
    const float share = std::sin(float(ring) / RINGS * PI / 2);
    for (int point = 0; point < POINTS; point++) {
      const float angle = float(point) / POINTS * 2 * PI;
      add(geometry, Vec2{std::cos(angle), std::sin(angle)} * share);
      // Vertex 0 is the middle, ring 1 starts at 1 and ring 2 at 29. With 253 vertices in all, the
      // indices fit into 16 bits. The remainder joins the last point to the first.
      const int next = (point + 1) % POINTS, outer = 1 + (ring - 1) * POINTS, inner = outer - POINTS;
      auto triangle = [](int a, int b, int c) {
        for (int index : {a, b, c}) geometry.indices.push_back(uint16_t(index));
      };
      if (ring == 1) {
        triangle(0, outer + point, outer + next);
      } else {
        triangle(inner + point, outer + point, outer + next);
        triangle(inner + point, outer + next, inner + next);
      }
    }
  }
  painter.Mesh(skin.texture, geometry.vertices, geometry.indices);
}
