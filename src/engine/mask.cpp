/*
 * Registers the two mask components, which both need a Rectangle, with the fields that can be set
 * by name; CopyFrom casts unchecked, so it must be given a component of the same class.
 */
#include "engine/mask.h"

#include "engine/rectangle.h"

REGISTER(RectangleMask, Component).Needs<Rectangle>().Set("fade", &RectangleMask::fade);
REGISTER(ShapeMask, Component)
    .Needs<Rectangle>()
    .Set("inverted", &ShapeMask::isInverted)
    .Set("shown", &ShapeMask::isShown);

void RectangleMask::CopyFrom(const Component& other) { fade = static_cast<const RectangleMask&>(other).fade; }

void ShapeMask::CopyFrom(const Component& other) {
  auto& from = static_cast<const ShapeMask&>(other);
  isInverted = from.isInverted;
  isShown = from.isShown;
}
