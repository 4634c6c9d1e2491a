#pragma once

#include <algorithm>

#include "bots/base_bot_movement_controller.h"

// Takes up a place in the team's formation, which follows the ball. The bots of a team are ranked by their
// distance to the goals, and keep their ranks for two seconds, so that two of them don't swap places all the
// time. Odd and even ranks run in two lanes above and below the ball.
class FormationMovement : public BaseBotMovementController {
 protected:
  using BaseBotMovementController::BaseBotMovementController;

  struct Place {
    Vec2 position;
    float distance;  // how far the bot wanders off it
  };

  void OnReset() override { mNextPositionIndexChangeFrame = 0; }
  // Every formation starts with this.
  void RefreshPositionIndices(int movementFrame);
  void WanderAt(const Place& place) { SetRegionalPosition(place.position, place.distance); }

  float GetLane(int positionIndex) const;  // its y
  // Between the halfway line and a point of either half.
  static float KeepInHalf(float x, float end) {
    return std::clamp(x, std::min(end, 0.f), std::max(end, 0.f));
  }

  int mDefensivePositionIndex = 0;  // 0 is the nearest to my goal
  int mOffensivePositionIndex = 0;  // 0 is the nearest to the opponents'

 private:
  int mNextPositionIndexChangeFrame = 0;
  bool mIsBallInTopArea = false;  // where it last was close to a side wall
};
