#pragma once

#include "core/controller/base_controller.h"
#include "engine/world_sprite.h"

// The circle around the ball of a set piece, seen while it keeps the other side away. Only REAL_SOCCER has it;
// what it stops is the world's business.
class BallLockAreaController final : public BaseController {
 public:
  static Handle<BallLockAreaController> instance;

  static BallLockAreaController& Create(Node* parent);
  float GetOutCornerAreaRadius() const;

  void OnAwake() override;
  void OnUpdate() override;

 private:
  Child<WorldSprite> srTouchBg{this, "Touch"};
  Child<WorldSprite> srOutCornerBg{this, "OutCorner"};
};
