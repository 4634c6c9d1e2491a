/*
 * Holds a bot's ranks for 120 ticks at a time and turns a rank into a lane's y, swapping the two
 * lanes according to the wall that the ball was last close to.
 */
#include "bots/formation_movement.h"

void FormationMovement::RefreshPositionIndices(int movementFrame) {
  if (movementFrame >= mNextPositionIndexChangeFrame) {
    mDefensivePositionIndex = mBotState.defensivePositionIndex;
    mOffensivePositionIndex = mBotState.offensivePositionIndex;
    mNextPositionIndexChangeFrame = movementFrame + 120;
  }
  if (mBotState.ballCloseToTopWall) mIsBallInTopArea = true;
  if (mBotState.ballCloseToBottomWall) mIsBallInTopArea = false;
}

float FormationMovement::GetLane(int positionIndex) const {
  // With the area ending at 40 and the ball at 30, the middle is held at 20, so the lanes are at
  // 30 and 10 and both stay inside.
  const float end = GetBallAreaEnd().y, middle = std::clamp(GetBall().position.y, -0.5f * end, 0.5f * end);
  const bool isUpper = (positionIndex % 2 == 1) != mIsBallInTopArea;
  return middle + (isUpper ? 0.25f : -0.25f) * end;
}
