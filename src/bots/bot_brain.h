#pragma once

#include <array>
#include <map>
#include <optional>
#include <utility>

#include "bots/bot_movement_type.h"
#include "bots/bot_state_controller.h"
#include "bots/bot_steering.h"
#include "common/random.h"

// The brain of one bot. In every tick, before its player's own, it chooses the player's input, as the
// controls on the screen do for a human:
// 1. once a second two dice are thrown, 1 to 100. All chances of a decision are tried against the same die,
//    so that a low one makes the bot daring for a second, and a high one careful;
// 2. it looks around (BotStateController);
// 3. it may change what it is doing (BotMovementType), by its BotDecisions;
// 4. the running movement steers, and may ask for a kick and a sprint;
// 5. a kick costs breath: two come in a row, then the bot has to wait for the next.
class BotBrain final : public PlayerMind {
 public:
  // The player stays in the world for as long as the bot lives. All bots of a match throw the same dice, so
  // that a seed gives the same match again.
  BotBrain(MatchWorld& world, int playerId, int botLevel, Random& dice);
  ~BotBrain() override;

  void OnSimulateTick() override;

  void SetMovementType(const BotMovementType* type);
  const BotMovementType* GetMovementType() const { return mMovementType; }
  // Leaves the choice of the movement to whoever calls SetMovementType.
  void SetManuelMovementTypeEnabled(bool isEnabled) { mIsManuelMovementTypeEnabled = isEnabled; }

  // From 1, the weakest, to the settings' maxBotLevel.
  void SetBotLevel(int botLevel);
  int GetBotLevel() const { return mBotLevel; }
  const BotSkill& GetSkill() const { return mSkill; }

  // Whether a chance in percent comes off now. Weak bots kick less often.
  bool IsMovementRandomOk(int possibilityPercentage) const;
  bool IsKickRandomOk(int possibilityPercentage) const;
  Random& GetDice() { return mDice; }

  const BotStateController& GetBotStateController() const { return mBotStateController; }
  const BotState& GetBotState() const { return mBotStateController.GetBotState(); }
  BotSteering& GetSteering() { return mSteering; }
  const JoystickState* GetJoystickState() const { return mInput.joystick; }
  int GetInnerFrame() const { return mInnerFrame; }  // the bot's ticks so far

  // Where the ball was struck, where it meets the wall and where it will come back. Kept for a second, for whoever looks on.
  using WallPass = std::array<Vec2, 3>;
  void SetWallPass(const WallPass& points) { mWallPass = {points, mInnerFrame}; }
  const WallPass* GetWallPass() const {
    return mWallPass && mInnerFrame < mWallPass->second + MatchWorld::FRAME_RATE ? &mWallPass->first
                                                                                 : nullptr;
  }

 private:
  void ThrowDice();
  void ChangeMovementTypeIfNeeded();
  const BotMovementType* ChooseMovementType() const;
  bool IsBallSlow() const { return mBotStateController.GetBall().velocity.Length() < 5; }
  bool IsBallStuckAtMe() const;
  void GateKick();
  bool IsKickHarmful() const;

  BotStateController mBotStateController;
  Random& mDice;
  BotSteering mSteering{*this};
  std::map<const BotMovementType*, std::unique_ptr<BaseBotMovementController>> mMovements;
  BaseBotMovementController* mActiveMovement = nullptr;
  const BotMovementType* mMovementType = nullptr;
  bool mIsManuelMovementTypeEnabled = false;

  int mBotLevel = 0;
  BotSkill mSkill{};
  float mKickPossibilityMultiplierForBotLevel = 1;

  int mInnerFrame = 0;
  std::optional<std::pair<WallPass, int>> mWallPass;
  int mNextFrameOfMovementTypeChange = 0;
  // 0 until they are first thrown, after a second: everything comes off until then.
  int mMovementRandomNumber = 0, mKickRandomNumber = 0;
  int mLastMovementRandomNumberChangeFrame = 0, mLastKickRandomNumberChangeFrame = 0;

  SimInput mInput;
  int mKickEnableAccumulator = 0;
  bool mIsForceToKickUpAfterKicked = false;
};
