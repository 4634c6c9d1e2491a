#pragma once

#include "engine/component.h"

// Scales its node so that the sprite of the world on it fills the node's rectangle.
class SpriteMatcher final : public Component {
 public:
  void Created() override;
};
