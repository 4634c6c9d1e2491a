#pragma once

#include "core/controller/base_controller.h"
#include "features/match/pitch/rolling_ball.h"

class BallController;

// The ball's picture: the skin that I have equipped, rolling, under a light that stays above.
class BallBackgroundController final : public BaseController {
 public:
  static constexpr float MOVEMENT_ROTATION_SPEED = 1 / 3.f;  // degrees in a tick, for each unit a second
  static constexpr float ANGULAR_VELOCITY_ROTATION_SPEED = 1 / 60.f;  // seconds in a tick

  void OnStart() override;
  void OnFixedUpdate() override;
  void OnLateUpdate() override;

 private:
  Child<Node> trShadow{this, "Shadow"};
  Child<RollingBall> mSkin{this, "Skin"};
  Handle<BallController> mBallController;
};
