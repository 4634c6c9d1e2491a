#include "bots/bot_brain.h"

#include <algorithm>

#include "bots/base_bot_movement_controller.h"
#include "bots/bot_decisions.h"

namespace {

constexpr int MAX_KICK_ACCUMULATOR = 120;
constexpr int KICK_ACCUMULATOR_DECREASER = 60;
constexpr int DICE_TICKS = 60;
constexpr int FIRST_DECISION_FRAME = 120;  // of the match; everybody stands still until then

}  // namespace

BotBrain::BotBrain(MatchWorld& world, int playerId, int botLevel, Random& dice)
    : mBotStateController(world, playerId), mDice(dice) {
  SetBotLevel(botLevel);
  const MatchSettings& settings = world.GetSettings();
  const float least = settings.botKickPossibilityMultiplier;
  if (settings.maxBotLevel > 1) {
    mKickPossibilityMultiplierForBotLevel =
        least + (1 - least) / float(settings.maxBotLevel - 1) * float(botLevel - 1);
  }
  for (const BotMovementType* type : BotMovementType::ALL) mMovements[type] = type->create(*this, *type);
  SetMovementType(BotMovementType::STOP);
}

BotBrain::~BotBrain() = default;

void BotBrain::SetBotLevel(int botLevel) {
  mBotLevel = botLevel;
  mSkill = BotSkill::Get(botLevel, mBotStateController.GetWorld().GetSettings().maxBotLevel);
}

void BotBrain::SetMovementType(const BotMovementType* type) {
  mMovementType = type;
  mActiveMovement = mMovements.at(type).get();
  mActiveMovement->Reset();
  mKickEnableAccumulator = MAX_KICK_ACCUMULATOR;
}

bool BotBrain::IsMovementRandomOk(int possibilityPercentage) const {
  return possibilityPercentage >= mMovementRandomNumber;
}

bool BotBrain::IsKickRandomOk(int possibilityPercentage) const {
  return mKickPossibilityMultiplierForBotLevel * float(possibilityPercentage) >= float(mKickRandomNumber);
}

void BotBrain::OnSimulateTick() {
  mInnerFrame++;
  ThrowDice();
  mBotStateController.OnSimulateTick();
  ChangeMovementTypeIfNeeded();
  mKickEnableAccumulator = std::min(mKickEnableAccumulator + mDice.Int(4), MAX_KICK_ACCUMULATOR);

  SimPlayer& player = mBotStateController.GetPlayer();
  const BaseBotMovementController::Wish wish = mActiveMovement->HandleSimulateTick();
  mInput.joystick = wish.joystick;
  mInput.sprint = wish.sprint;
  // A kick that can't be made now leaves the button as it is.
  if (wish.kick == KickState::UP || player.isKickEnable) mInput.kick = wish.kick;
  GateKick();

  mInput.id = player.input ? player.input->id + 1 : 1;
  player.input = mInput;
}

void BotBrain::ThrowDice() {
  if (mInnerFrame - mLastMovementRandomNumberChangeFrame >= DICE_TICKS) {
    mMovementRandomNumber = mDice.Int(1, 101);
    mLastMovementRandomNumberChangeFrame = mInnerFrame;
  }
  if (mInnerFrame - mLastKickRandomNumberChangeFrame >= DICE_TICKS) {
    mKickRandomNumber = mDice.Int(1, 101);
    mLastKickRandomNumberChangeFrame = mInnerFrame;
  }
}

void BotBrain::GateKick() {
  const SimPlayer& player = mBotStateController.GetPlayer();
  if (mIsForceToKickUpAfterKicked || mKickEnableAccumulator <= KICK_ACCUMULATOR_DECREASER) {
    mIsForceToKickUpAfterKicked = false;
    mInput.kick = KickState::UP;
  } else if (mInput.kick != KickState::UP && player.isKickEnable &&
             mBotStateController.GetWorld().IsBallInKickArea(player)) {
    mIsForceToKickUpAfterKicked = true;
    mKickRandomNumber = mDice.Int(1, 101);
    mLastKickRandomNumberChangeFrame = mInnerFrame;
    mKickEnableAccumulator -= KICK_ACCUMULATOR_DECREASER;
  }
}

void BotBrain::ChangeMovementTypeIfNeeded() {
  const int frame = mBotStateController.GetWorld().frame;
  if (mIsManuelMovementTypeEnabled) return;
  if (frame <= FIRST_DECISION_FRAME) {
    if (mActiveMovement->IsFinished()) SetMovementType(BotMovementType::STOP);
    return;
  }
  const bool isPatient = mMovementType == BotMovementType::WAIT_FOR_BALL ||
                         mMovementType == BotMovementType::GOAL_CELEBRATION ||
                         mMovementType == BotMovementType::UPSET_FOR_OPPONENT_GOAL;
  if (!mActiveMovement->IsFinishable() && (isPatient || GetBotState().meClosestToBallInMyTeam)) return;
  if (frame < mNextFrameOfMovementTypeChange) return;
  mNextFrameOfMovementTypeChange = frame + mDice.Int(1, 3);

  const BotMovementType* type = ChooseMovementType();
  if (type != mMovementType || mActiveMovement->IsFinished()) SetMovementType(type);
}

const BotMovementType* BotBrain::ChooseMovementType() const {
  const MatchWorld& world = mBotStateController.GetWorld();
  const GameState* state = world.GetGameState();
  const bool isMine = mBotStateController.GetPlayer().team == world.GetGameStateTeam();
  if (state == GameState::SANTRA)
    return isMine ? BotMovementType::MY_SANTRA : BotMovementType::OPPONENT_SANTRA;
  if (state == GameState::GOAL || state->IsEndOfMatch()) {
    return isMine ? BotMovementType::GOAL_CELEBRATION : BotMovementType::UPSET_FOR_OPPONENT_GOAL;
  }
  const BotDecisions decisions(GetBotState(), mMovementRandomNumber, state->IsTouchOrOutOrCorner());
  return GetBotState().ballInsideMySide ? decisions.PrepareDefensiveMovementType()
                                        : decisions.PrepareOffensiveMovementType();
}
