#pragma once

#include "engine/component.h"
#include "engine/math.h"

// Lets what is below its node show only within the node's rectangle, which stays upright: for lists and
// progress bars.
class RectangleMask final : public Component {
 public:
  Rect fade;  // left, bottom, right, top: how far from that edge things begin to grow pale towards it
  void CopyFrom(const Component& other) override;
};

// Lets what is below its node show only where the node's own graphics are (their alpha above a half), or only
// where they are not: faces in round frames, a hole in a dim screen.
class ShapeMask final : public Component {
 public:
  bool isInverted = false;
  bool isShown = false;  // whether the graphics that make the shape are seen too
  void CopyFrom(const Component& other) override;
};
