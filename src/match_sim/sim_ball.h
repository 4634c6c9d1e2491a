#pragma once

#include "common/vec2.h"

// What the ball carries from one tick to the next.
struct SimBallState {
  Vec2 position;
  Vec2 velocity;
  float spin = 0;  // degrees a second
};

struct SimBall : SimBallState {
  static constexpr float RADIUS = 1;  // at size 1

  float radius = RADIUS;
  float mass = 10;
  float maxSpeed = 999;
  float slowdownRatio = 0.99f;  // what a tick leaves of the speed
};
