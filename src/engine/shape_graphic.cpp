#include "engine/shape_graphic.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/geometry.h"
#include "engine/node.h"
#include "engine/rectangle.h"

REGISTER(ShapeGraphic, Graphic)
    .Set("outline", &ShapeGraphic::SetOutline)
    .Set("outline-color", &ShapeGraphic::SetOutlineColor)
    .Set("filled", &ShapeGraphic::SetFilled)
    .Set("blur", &ShapeGraphic::SetBlur);
REGISTER(BoxGraphic, ShapeGraphic).Set("radius", &BoxGraphic::SetRadius);
REGISTER(CircleGraphic, ShapeGraphic);

namespace {

// Adds closed contours from the outside in, each joined to the one before. All have the same number of
// points.
class Contours {
 public:
  Contours(const Rect& place, float radius, float pixel) : mPlace(place), mRadius(radius) {
    // So many points that chords stray less than a quarter of a pixel from the arc.
    float pixels = std::max(radius / pixel, 1.f);
    mSteps = std::clamp(int(std::ceil(std::numbers::pi_v<float> / 4 / std::acos(1 - 0.25f / pixels))), 2, 40);
  }

  // `inset`: how far within the shape's edge; less than 0 is outside it.
  void Add(float inset, const Color& color) {
    inset = mInset = std::max(inset, mInset);
    auto first = uint16_t(mGeometry.vertices.size());
    Vec2 half = mPlace.Size() / 2;
    float radius = std::max(mRadius - inset, 0.f);
    // Further in than the corners are round, they turn sharp.
    float toCenter = std::max(mRadius, inset);
    Vec2 corner{std::max(half.x - toCenter, 0.f), std::max(half.y - toCenter, 0.f)};
    for (int quarter = 0; quarter < 4; quarter++) {
      Vec2 side{quarter == 0 || quarter == 3 ? 1.f : -1.f, quarter < 2 ? 1.f : -1.f};
      for (int step = 0; step <= mSteps; step++) {
        float angle = (float(quarter) + float(step) / float(mSteps)) * std::numbers::pi_v<float> / 2;
        Vec2 point = mPlace.Center() + corner * side + Vec2{std::cos(angle), std::sin(angle)} * radius;
        mGeometry.vertices.push_back({point, {}, color});
      }
    }
    if (first > 0) Join(uint16_t(first - Count()), first);
  }

  // Fills what is left within the last contour.
  void Close(const Color& color) {
    auto first = uint16_t(mGeometry.vertices.size() - Count());
    mGeometry.vertices.push_back({mPlace.Center(), {}, color});
    auto center = uint16_t(mGeometry.vertices.size() - 1);
    for (int i = 0; i < Count(); i++) AddTriangle(center, first + i, first + (i + 1) % Count());
  }

  const Geometry& Get() const { return mGeometry; }

 private:
  int Count() const { return 4 * (mSteps + 1); }
  void AddTriangle(int a, int b, int c) {
    for (int index : {a, b, c}) mGeometry.indices.push_back(uint16_t(index));
  }
  void Join(int outer, int inner) {
    for (int i = 0; i < Count(); i++) {
      int next = (i + 1) % Count();
      AddTriangle(outer + i, outer + next, inner + i);
      AddTriangle(inner + i, outer + next, inner + next);
    }
  }

  Rect mPlace;
  float mRadius;
  int mSteps;
  float mInset = -1e9f;  // of the last contour
  Geometry mGeometry;
};

}  // namespace

void DrawShape(Painter& painter, const Shape& shape) {
  float pixel = painter.GetPixelSize();
  float half = std::min(shape.place.width, shape.place.height) / 2;
  if (pixel == 0 || half <= 0) return;

  const Color& fill = shape.fill;
  const Color& edge = shape.outline > 0 ? shape.outlineColor : fill;
  float fade = std::max(shape.blur, pixel) / 2;  // a pixel's width makes an edge smooth
  Contours contours(shape.place, std::clamp(shape.radius, 0.f, half), pixel);
  const int FADE_STEPS = shape.blur > pixel ? 6 : 1;
  for (int i = 0; i <= FADE_STEPS; i++) {
    float share = float(i) / float(FADE_STEPS);
    contours.Add(std::min(Lerp(-fade, fade, share), half),
                 edge.WithAlpha(edge.a * share * share * (3 - 2 * share)));
  }
  if (shape.outline > 0) {
    float inner = std::min(shape.outline, half);
    contours.Add(std::max(inner - pixel / 2, 0.f), edge);
    contours.Add(std::min(inner + pixel / 2, half), fill);
  }
  if (fill.a > 0) contours.Close(fill);
  painter.Mesh(nullptr, contours.Get().vertices, contours.Get().indices);
}

void ShapeGraphic::Draw(Painter& painter) {
  const auto [place, radius] = GetForm();
  DrawShape(painter, {.place = place,
                      .radius = radius,
                      .fill = mIsFilled ? GetColor() : mOutlineColor.WithAlpha(0),
                      .outline = mOutline,
                      .outlineColor = mOutlineColor,
                      .blur = mBlur});
}

bool ShapeGraphic::IsHit(Vec2 point) const {
  Form form = GetForm();
  Vec2 half = form.place.Size() / 2, offset = point - form.place.Center();
  float radius = std::min({form.radius, half.x, half.y});
  Vec2 beyond{std::abs(offset.x) - half.x + radius, std::abs(offset.y) - half.y + radius};
  return std::max(beyond.x, beyond.y) <= radius &&
         (beyond.x <= 0 || beyond.y <= 0 || beyond.Length() <= radius);
}

void ShapeGraphic::CopyFrom(const Component& other) {
  Graphic::CopyFrom(other);
  auto& from = static_cast<const ShapeGraphic&>(other);
  mOutline = from.mOutline;
  mOutlineColor = from.mOutlineColor;
  mBlur = from.mBlur;
  mIsFilled = from.mIsFilled;
}

ShapeGraphic::Form BoxGraphic::GetForm() const { return {GetNode().GetRectangle()->GetRect(), mRadius}; }

void BoxGraphic::CopyFrom(const Component& other) {
  ShapeGraphic::CopyFrom(other);
  mRadius = static_cast<const BoxGraphic&>(other).mRadius;
}

ShapeGraphic::Form CircleGraphic::GetForm() const {
  Rect rect = GetNode().GetRectangle()->GetRect();
  float side = std::min(rect.width, rect.height);
  Vec2 corner = rect.Center() - Vec2{side, side} / 2;
  return {{corner.x, corner.y, side, side}, side / 2};
}
