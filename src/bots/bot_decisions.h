#pragma once

#include "bots/bot_movement_type.h"
#include "bots/bot_state.h"

// What a bot does, from what it perceives and its movement die. The first rule that applies wins. In each
// team the one nearest to where the ball is heading plays it; the others keep the formation (WAIT_FOR_BALL).
class BotDecisions {
 public:
  // A set piece is a throw-in, a goal kick or a corner.
  BotDecisions(const BotState& state, int movementRandomNumber, bool isSetPiece, bool hasWalls)
      : s(state), mMovementRandomNumber(movementRandomNumber), mIsSetPiece(isSetPiece), mHasWalls(hasWalls) {}

  // While the ball is in my half.
  const BotMovementType* PrepareDefensiveMovementType() const;
  // While it is in the other.
  const BotMovementType* PrepareOffensiveMovementType() const;

 private:
  struct SideWall;

  bool IsMovementRandomOk(int possibilityPercentage) const {
    return possibilityPercentage >= mMovementRandomNumber;
  }
  const BotMovementType* PlayNearMyPenaltyArea() const;
  const BotMovementType* PlayInOpponentPenaltyArea() const;
  // The side wall at which the ball is to be played, if any.
  const SideWall* FindSideWall() const;
  const BotMovementType* PlayAtSideWallNearMyGoal(const SideWall& wall) const;
  const BotMovementType* PlayAtSideWall(const SideWall& wall, const BotMovementType* otherwise) const;
  const BotMovementType* PlayAtEndWall(bool isLeft) const;

  const BotState& s;
  int mMovementRandomNumber;
  bool mIsSetPiece;
  bool mHasWalls;  // else there is nothing to play the ball off
};
