#include "features/tutorial/tutorial_kick2_dialog.h"

#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/match/pitch/ball_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/tutorial/tutorial_manager.h"
#include "model/match/joystick_state.h"
#include "ui/base_activity.h"
#include "ui/fx.h"

REGISTER(TutorialKick2Dialog, TutorialDialog);

void TutorialKick2Dialog::Show(BaseActivity& activity) { CreateDialog<TutorialKick2Dialog>(&activity); }

void TutorialKick2Dialog::Hear(Ears& on) {
  TutorialDialog::Hear(on);
  on(BallController::EVENT_BALL_KICKED, &TutorialKick2Dialog::HandleKick);
}

void TutorialKick2Dialog::PrepareUi() {
  TutorialDialog::PrepareUi();
  trJoystickHand->SetActive(false);
  trKickHand->SetActive(false);
  MoveStick();
  Fx::TapAgain(*trKickHand, {50, -50});
}

// From side to side, then up and down.
void TutorialKick2Dialog::MoveStick() {
  const float way = GetSize(GamePadLayout::instance->GetJoystickContentTransform()).x / 2;
  const Vec2 middle = trJoystickHand->GetLocalPosition().XY();
  Tween moves = CreateSequence();
  for (const Vec2 side : {Vec2{way, 0}, Vec2{0, way}}) {
    moves.Append(Tween::LocalPosition(*trJoystickHand, middle + side, 0.5f).Ease(Ease::LINEAR));
    moves.Append(Tween::LocalPosition(*trJoystickHand, middle - side, 1).Ease(Ease::LINEAR));
    moves.Append(Tween::LocalPosition(*trJoystickHand, middle, 0.5f).Ease(Ease::LINEAR));
  }
  moves.Loops(Tween::ENDLESS);
}

void TutorialKick2Dialog::OnUpdate() {
  TutorialDialog::OnUpdate();
  const GamePadLayout& pad = *GamePadLayout::instance;
  MatchPosition(trStick, pad.GetJoystickContentTransform());
  MatchPosition(trKick, pad.GetKickTransform());
  const bool isNear = PlayerController::GetMe()->IsBallInKickArea();
  const bool isStill = pad.GetJoystickState() == JoystickState::UP && !pad.IsJoystickPointerDown();
  trJoystickHand->SetActive(!mIsKickedToBall && !isNear && isStill);
  trKickHand->SetActive(!mIsKickedToBall && isNear);
}

void TutorialKick2Dialog::HandleKick() {
  if (!std::exchange(mIsKickedToBall, true)) InvokeDelayedAction(1, {this, &TutorialKick2Dialog::GoOn});
}

void TutorialKick2Dialog::GoOn() {
  TutorialManager::GetInstance()->SetStateDone();
  Hide();
}
