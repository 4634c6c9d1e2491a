#pragma once

#include "bots/bot_brain.h"

// One of the things that a bot can be doing. While it runs it is asked in every tick where to go and whether
// to kick or to sprint; what it doesn't ask for is released.
class BaseBotMovementController {
 public:
  BaseBotMovementController(BotBrain& bot, const BotMovementType& type)
      : mType(type), mBot(bot), mEyes(bot.GetBotStateController()), mBotState(bot.GetBotState()) {}
  virtual ~BaseBotMovementController() = default;

  void Reset();  // starts it, or starts it again

  struct Wish {
    const JoystickState* joystick = JoystickState::UP;
    KickState kick = KickState::UP;
    SprintState sprint = SprintState::UP;
  };
  Wish HandleSimulateTick();

  bool IsFinished() const { return mIsFinished; }
  // Whether another movement may follow.
  bool IsFinishable() const { return mIsFinished || mMovementFrame >= mType.minMovementFrame; }

 protected:
  // The ticks since the start, from 0.
  virtual void OnSimulateTick(int movementFrame) = 0;
  virtual void OnReset() {}
  void FinishMovement() { mIsFinished = true; }

  void SetTargetPosition(Vec2 target, Approach approach) {
    mBot.GetSteering().SetTargetPosition(target, approach);
  }
  void SetRegionalPosition(Vec2 place, float distance) { SetRegionalPosition(place, distance, distance); }
  void SetRegionalPosition(Vec2 place, float xDistance, float yDistance) {
    mBot.GetSteering().SetRegionalPosition(place, xDistance, yDistance);
  }
  // A power kick needs its cooldown to be over, else it is a plain one. Good bots now and then make one of a
  // plain kick, where it is allowed.
  void SetKickState(KickState kick, bool isPowerKickAllowed = true);
  // Kicks with a chance in percent; false when it doesn't.
  bool KickAt(int possibilityPercentage, KickState kick = KickState::KICK);
  void SprintIfPossible();
  bool IsMovementRandomOk(int possibilityPercentage) const {
    return mBot.IsMovementRandomOk(possibilityPercentage);
  }
  bool IsKickRandomOk(int possibilityPercentage) const { return mBot.IsKickRandomOk(possibilityPercentage); }
  Random& GetDice() const { return mBot.GetDice(); }

  const SimPlayer& GetPlayer() const { return mEyes.GetPlayer(); }
  const SimBall& GetBall() const { return mEyes.GetBall(); }
  bool IsRed() const { return GetPlayer().team == Team::RED; }
  Vec2 GetOpponentSide() const { return {GetPlayer().GetSide(), 0}; }
  Vec2 GetMyGoalPosition() const { return mEyes.GetMyGoal().position; }
  Vec2 GetOpponentGoalPosition() const { return mEyes.GetOpponentGoal().position; }
  Vec2 GetBallAreaEnd() const { return mEyes.GetWorld().GetPitch().ballAreaSize * 0.5f; }

  // Between the centres when player and ball touch.
  float GetSumOfRadiuses() const { return GetBall().radius + GetPlayer().GetRadius(); }
  // Where the player's centre has to be to push the ball that way: just touching it at 1, closer for a
  // dribble.
  Vec2 GetBehindTheBallTowardsToDirection(Vec2 direction, float extraDistanceMultiplier) const;
  Vec2 GetBehindTheBallTowardsToPosition(Vec2 target, float extraDistanceMultiplier) const;
  // From where the ball would go if the player ran through it: 0 when the player is right behind it. Positive
  // when the direction lies anticlockwise.
  float GetBallAngleTowardsToDirection(Vec2 direction) const;
  float GetBallAngleTowardsToPosition(Vec2 target) const;
  // Turns the way to a point behind the ball by up to 15 degrees just before a kick, so that the angle
  // closes.
  Vec2 CorrectAim(Vec2 target, float ballAngle) const;

  static Vec2 GetDirection(BotWall wall);
  float GetBallDistanceToWall(BotWall wall) const;  // from the ball's edge

  // Squeezed between me and an opponent.
  bool IsBallStuckedWithOpponent() const;

  const BotMovementType& mType;
  BotBrain& mBot;
  const BotStateController& mEyes;
  const BotState& mBotState;

 private:
  int mMovementFrame = 0;
  bool mIsFinished = false;
  KickState mKickState = KickState::UP;
  SprintState mSprintState = SprintState::UP;
};
