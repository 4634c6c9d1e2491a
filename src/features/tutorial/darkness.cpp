/*
 * Cuts the lights out of a mask, fills what is outside them and draws a glow and a rim round each.
 * Close shrinks mSpread from 20 to 1, and Spread and Draw scale the lights with it.
 */
#include "features/tutorial/darkness.h"

#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/shape_graphic.h"

REGISTER(Darkness, Graphic);

namespace {

const float RIM = 9, GLOW = 28;
const Color GLOW_COLOR = Color::Rgb(0xFFE14A, 0.3f);

}  // namespace

void Darkness::Close() {
  Tween::Number(*this, OPEN, 1, 0.5f, [this](float spread) { mSpread = spread; }).Ease(Ease::OUT_QUART);
  // Set at once, else a frame drawn before the tween's first step would show the lights at their
  // final size.
  mSpread = OPEN;
}

Rect Darkness::FindPlace(const Rectangle& view) const {
  const Affine fromScreen = GetNode().GetTransform().Inverse();
  const auto corners = view.GetWorldCorners();
  // Corners 0 and 2 are used as opposite ones, so their difference is the size.
  const Vec2 first = fromScreen * corners[0], size = fromScreen * corners[2] - first;
  return {first.x, first.y, size.x, size.y};
}

Rect Darkness::Spread(const Rect& place, float margin) const {
  // Grows about the centre, and the margin isn't scaled: 100 by 40 at spread 20 without margin
  // becomes 2000 by 800.
  const Vec2 half = place.Size() * (mSpread / 2) + Vec2{margin, margin}, corner = place.Center() - half;
  return {corner.x, corner.y, 2 * half.x, 2 * half.y};
}

void Darkness::Draw(Painter& painter) {
  if (lights.empty() && mSpread > 1) return;  // they are about to come
  painter.BeginMask();
  for (const auto& [place, radius] : lights)
    DrawShape(painter, {.place = Spread(place, 0), .radius = radius * mSpread, .fill = {}});
  painter.EndMask(MaskUse::OUTSIDE);
  painter.Fill(GetNode().GetRectangle()->GetRect(), GetColor());
  painter.PopMask();

  auto ring = [&](const Light& light, float width, float margin, const Color& color) {
    DrawShape(painter, {.place = Spread(light.place, margin),
                        .radius = light.radius * mSpread + margin,
                        .fill = color.WithAlpha(0),
                        .outline = width,
                        .outlineColor = color});
  };
  for (const Light& light : lights) {
    ring(light, GLOW, GLOW, GLOW_COLOR);
    ring(light, RIM, RIM / 2, {});
  }
}
