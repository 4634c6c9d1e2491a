#pragma once

#include "engine/graphic.h"
#include "ui/view.h"
#include "ui/widgets/ball_sphere.h"

// A ball on a canvas, which turns without end.
class BallGraphic final : public Graphic, public BallSphere {
 public:
  void SetSprite(SpritePtr sprite) { mSkin = std::move(sprite); }
  void SetSpeed(float speed) { mSpeed = speed; }
  void FrameUpdate() override;
  void Draw(Painter& painter) override;
  void CopyFrom(const Component& other) override;

 private:
  SpritePtr mSkin;
  float mSpeed = 60;
};

// One of the collection, from all sides.
class BallView final : public View {
 public:
  static constexpr float SLOW = 60, FAST = 700;  // degrees a second

  void SetKey(const std::string& key);  // until it is there, what was seen stays
  void SetSpeed(float speed) { ball->SetSpeed(speed); }
  void SetMine();  // the one that the player plays with

 private:
  Child<BallGraphic> ball{this, "Ball"};
};
