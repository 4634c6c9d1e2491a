/*
 * Registers the attributes that all graphics share and copies their values. CopyFrom casts
 * unchecked, so the other component must be a Graphic too.
 */
#include "engine/graphic.h"

#include "engine/rectangle.h"

REGISTER(Graphic, Component)
    .Needs<Rectangle>()
    .Set("color", &Graphic::SetColor)
    .Set("alpha", &Graphic::SetAlpha)
    .Set("grey", &Graphic::SetGrey)
    .Set("key", &Graphic::SetKey)
    .Set("additive", &Graphic::SetAdditive)
    .Set("touchable", &Graphic::SetTouchable);

void Graphic::CopyFrom(const Component& other) {
  auto& from = static_cast<const Graphic&>(other);
  mColor = from.mColor;
  mEffect = from.mEffect;
  mIsTouchable = from.mIsTouchable;
}
