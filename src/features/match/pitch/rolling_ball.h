#pragma once

#include <string>

#include "engine/world_graphic.h"
#include "ui/widgets/ball_sphere.h"

// The ball of a match, which rolls.
class RollingBall final : public WorldGraphic, public BallSphere {
 public:
  void SetSpriteName(const std::string& name) { mSkin = name.empty() ? nullptr : FindSprite(name); }
  void SetSprite(SpritePtr sprite) { mSkin = std::move(sprite); }
  void SetRadius(float radius) { mRadius = radius; }

  void Draw(Painter& painter) override;
  void CopyFrom(const Component& other) override;

 private:
  SpritePtr mSkin;
  float mRadius = 1;
};
