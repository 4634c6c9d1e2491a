#pragma once

#include <optional>

#include "common/vec2.h"

class BotBrain;
struct JoystickState;

// What a bot's level makes of its hands: a weak bot thinks late, aims badly and turns slowly.
struct BotSkill {
  // From level 1 to maxLevel, the best.
  static BotSkill Get(int level, int maxLevel);

  int regionalPositionChangeFrame;    // mean ticks between two places in a region
  int targetDirectionChangeFrame;     // mean ticks between two aims
  int targetDirectionAngleDeviation;  // degrees by which an aim may be wrong
  int currentDirectionLerpAngle;      // degrees that the player turns in a tick, at most
};

// How a bot gets to a point.
enum class Approach {
  STRAIGHT = 0,
  ORBIT = 1,  // around the ball when it is in the way, so that it isn't pushed the wrong way
  LEAD = 2,   // to where a moving ball will be
  ORBIT_AND_LEAD = 3
};

// The bot's thumb on the stick. Every tick the running movement names a point or a region, and then:
// 1. now and then the bot aims at the point anew, with an error;
// 2. its direction turns towards that aim, by so many degrees a tick;
// 3. the stick is pushed that way, or released close to the point.
// It goes on when one movement follows another, so that the player doesn't jerk.
class BotSteering {
 public:
  explicit BotSteering(BotBrain& bot) : mBot(bot) {}

  void Reset();  // when a movement starts
  void SetTargetPosition(Vec2 target, Approach approach);
  // Wanders about in a box around the place.
  void SetRegionalPosition(Vec2 place, float xDistance, float yDistance);
  const JoystickState* PrepareJoystickState();

  Vec2 GetTargetPosition() const { return mTargetPosition; }
  Vec2 GetTargetDirection() const { return mTargetDirection; }
  Vec2 GetCurrentDirection() const { return mCurrentDirection; }
  // The middle of the region, or the player when there is none.
  Vec2 GetRegionalPosition() const;

 private:
  Vec2 GetPlayerPosition() const;
  Vec2 OrbitBall(Vec2 target) const;
  Vec2 LeadBall(Vec2 target) const;
  int GetFrameAfter(int meanTicks);
  void PrepareTargetDirection();
  void TurnTo(Vec2 direction, float distance);

  BotBrain& mBot;
  Vec2 mTargetPosition;
  Vec2 mTargetDirection;
  Vec2 mCurrentDirection;
  std::optional<Vec2> mRegionalPosition;
  int mNextFrameOfTargetDirectionChange = 0;
  int mNextFrameOfRegionalPositionChange = 0;
};
