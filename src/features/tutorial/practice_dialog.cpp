/*
 * Runs one told step of the practice from a row of PRACTICE_STEPS. Show picks the row, PrepareUi
 * hides the sentence and the hint, and OnLayoutReady starts the timers that bring the lights and
 * then those two. Once lit, OnLateUpdate keeps finding the lights anew, and GoOn ends the step.
 */
#include "features/tutorial/practice_dialog.h"

#include <algorithm>

#include "core/tools/string_key.h"
#include "engine/camera.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/match/pitch/match_camera_controller.h"
#include "features/match/pitch/player_controller.h"
#include "features/tutorial/tutorial_manager.h"
#include "ui/fx.h"

REGISTER(PracticeDialog, TutorialDialog);

// Delays are seconds from the beginning.
struct PracticeStep {
  TutorialState state;
  const char* dialog;  // its class
  const char* message;
  // The timers start together and don't add up: 1, 2, 3 leaves one second between the parts.
  float lightDelay, panelDelay, hintDelay;
  // Null for a step without lights, which dims the whole screen.
  std::vector<Darkness::Light> (*findLights)(const Darkness& darkness) = nullptr;
};

namespace {

TUTORIAL_DIALOG(TutorialCharacterDialog, PracticeDialog);
TUTORIAL_DIALOG(TutorialControlsDialog, PracticeDialog);
TUTORIAL_DIALOG(TutorialKick1Dialog, PracticeDialog);
TUTORIAL_DIALOG(TutorialEndOfGamePlayDialog, PracticeDialog);

using Lights = std::vector<Darkness::Light>;

Darkness::Light MakeRound(Vec2 middle, float radius) {
  // A square whose corner radius is half its side is a circle: middle (50, 50) and radius 20 give
  // a place at (30, 30), 40 wide and high.
  return {{middle.x - radius, middle.y - radius, 2 * radius, 2 * radius}, radius};
}

Lights FindMe(const Darkness& darkness) {
  const PlayerController& me = *PlayerController::GetMe();
  const Camera& camera = *Camera::GetMain();
  const float SHARE = 2.8f;  // with the name below and the arrow above
  // The edge is a second point on the pitch, to the right of the middle. Both go through the
  // camera into the darkness's space, and their distance there is the radius, so the light fits at
  // any zoom. The player and the main camera must exist.
  const Vec2 middle = me.GetNode().GetPosition().XY(), edge = middle + Vec2{SHARE * me.GetRadius(), 0};
  const Affine fromScreen = darkness.GetNode().GetTransform().Inverse();
  const Vec2 shown = fromScreen * camera.WorldToScreen(middle);
  return {MakeRound(shown, (fromScreen * camera.WorldToScreen(edge)).x - shown.x)};
}

Lights FindControls(const Darkness& darkness) {
  const float MARGIN = 14;
  const GamePadLayout& pad = *GamePadLayout::instance;
  Lights lights;
  for (const Node* control : {&pad.GetJoystickContentTransform(), &pad.GetKickTransform(),
                              &pad.GetPowerKickTransform(), &pad.GetSprintTransform()}) {
    const Rect place = darkness.FindPlace(*control->GetRectangle());
    // Half the longer side plus the margin: a control of 100 by 80 gets a radius of 64.
    lights.push_back(MakeRound(place.Center(), std::max(place.width, place.height) / 2 + MARGIN));
  }
  return lights;
}

const PracticeStep PRACTICE_STEPS[] = {
    {TutorialState::CHARACTER, "TutorialCharacterDialog",
     StringKey::TUTORIAL_DIALOG_MESSAGE_THIS_IS_YOUR_CHARACTER, 1, 2, 3, FindMe},
    {TutorialState::CONTROLS, "TutorialControlsDialog", StringKey::TUTORIAL_DIALOG_MESSAGE_CONTROLS, 0, 1, 2,
     FindControls},
    {TutorialState::KICK_1, "TutorialKick1Dialog", StringKey::TUTORIAL_DIALOG_MESSAGE_KICK_1, 0, 0, 1},
    {TutorialState::END_OF_GAME_PLAY, "TutorialEndOfGamePlayDialog",
     StringKey::TUTORIAL_DIALOG_MESSAGE_END_OF_GAMEPLAY, 0, 0, 1},
};

}  // namespace

void PracticeDialog::Show(BaseActivity& activity, TutorialState state) {
  const auto* step = std::ranges::find(PRACTICE_STEPS, state, &PracticeStep::state);
  // A state without a row opens no dialog.
  if (step == std::end(PRACTICE_STEPS)) return;
  // The step is set only after Create returns, so nothing that reads mStep, such as PrepareUi, may
  // run inside Create.
  static_cast<PracticeDialog&>(Create(activity, "PracticeDialog", step->dialog)).mStep = step;
}

void PracticeDialog::SetListeners() {
  TutorialDialog::SetListeners();
  vDimBg->SetOnClickAction({this, &PracticeDialog::GoOn});
  // Else a tap would scale the whole darkness.
  vDimBg->SetClickScaleAnimationEnabled(false);
}

void PracticeDialog::PrepareUi() {
  TutorialDialog::PrepareUi();
  tvMessage->SetString(mStep->message);
  trPanel->SetActive(false);
  trTapToContinue->SetActive(false);
}

void PracticeDialog::OnLayoutReady() {
  TutorialDialog::OnLayoutReady();
  if (mStep->state == TutorialState::CHARACTER) MatchCameraController::instance->StartInitAnim(true);
  InvokeDelayedAction(mStep->lightDelay, {this, &PracticeDialog::ShowLights});
  InvokeDelayedAction(mStep->panelDelay, [this] {
    trPanel->SetActive(true);
    Fx::Open(*trPanel, 0.9f);
  });
  InvokeDelayedAction(mStep->hintDelay, {this, &PracticeDialog::ShowHint});
}

void PracticeDialog::ShowLights() {
  const float DARK = 0.82f, SECONDS = 0.2f;
  // Set only now, so that OnLateUpdate leaves the lights alone until their delay is over.
  mIsLit = mStep->findLights;
  if (!mIsLit) {
    Tween::Alpha(*dimBg, DARK, SECONDS);
    return;
  }
  // Full darkness at once, as the closing lights bring it in gradually; without lights the fade
  // above does that.
  dimBg->SetAlpha(DARK);
  dimBg->Close();
}

void PracticeDialog::OnLateUpdate() {
  TutorialDialog::OnLateUpdate();
  // Found again each time, because the player and the camera can move under the light.
  if (mIsLit) dimBg->lights = mStep->findLights(*dimBg);
}

void PracticeDialog::ShowHint() {
  trTapToContinue->SetActive(true);
  Tween::Scale(*trTapToContinue, 1.1f, 0.5f).Loops(Tween::ENDLESS, Tween::YOYO);
}

void PracticeDialog::GoOn() {
  // The visible hint is the sign that a tap counts. It is switched off before the state is set, so
  // a second tap can't finish the next state too.
  if (!trTapToContinue->IsActive()) return;
  trTapToContinue->SetActive(false);
  TutorialManager::GetInstance()->SetStateDone();
  Hide();
}
