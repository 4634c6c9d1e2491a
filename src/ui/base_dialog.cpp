#include "ui/base_dialog.h"

#include "core/controller/ears.h"
#include "core/device/addressable_manager.h"
#include "core/device/audio_manager.h"
#include "core/device/exception_manager.h"
#include "core/device/project_settings.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/fx.h"

REGISTER(BaseDialog, BaseLayer).Needs<Rectangle>();

void BaseDialog::SetCancelable(bool isCancelable, bool isAlsoCancelableForOutsideClick) {
  mIsCancelable = isCancelable;
  mIsAlsoCancelableForOutsideClick = isAlsoCancelableForOutsideClick;
  Post(
      [=, this] {
        if (btnClose) btnClose->SetVisible(isCancelable);
      },
      false);
}

void BaseDialog::SetDimVisible(bool isVisible) {
  if (imgDimBackground) imgDimBackground->GetNode().SetActive(isVisible);
}

// ---- Closing

// Something inside may fail; the dialog goes all the same.
void BaseDialog::Hide() {
  if (IsDestroyed()) return;
  L::E(GetNode().GetName(), " Hide");
  ExceptionManager::Guard("BaseDialog.Hide", [this] { OnHide(); });
  Destroy();
}

void BaseDialog::Cancel() {
  if (IsDestroyed()) return;
  mCancelAction();
  OnCancel();
  Hide();
}

bool BaseDialog::OnBackPress() {
  if (mIsCancelable) Cancel();
  return true;
}

// A press that nothing in the dialog has taken: on the dim background, or on a part of the panel that does
// nothing.
void BaseDialog::OnPointerDown(const PointerEvent& event) {
  if (!rtPanel || !mIsCancelable || !mIsAlsoCancelableForOutsideClick) return;
  if (mTapGuard.IsSecondTap() || Pointer::IsSecondTap(event)) return;
  bool isOnPanel = event.target && event.target->IsBelow(rtPanel->GetNode());
  if (isOnPanel || rtPanel->ContainsWorldPoint(event.position)) return;
  Pointer::NoteClick(GetNode(), event.position);  // a second tap isn't for what lies below
  Cancel();
}

// The game begins anew: also dialogs that survive scenes go.
void BaseDialog::OnAControllerStart(BaseController& baseController) {
  if (BaseActivity::TypeOf(baseController) == ActivityType::SPLASH) Hide();
}

void BaseDialog::RestartIfUnattended() {
  const float PATIENCE = 10;  // seconds
  if (ProjectSettings::IS_VEXO_TV_INSTANCE) InvokeDelayedAction(PATIENCE, [] { RestartApp(); });
}

// ---- Its life

void BaseDialog::Hear(Ears& on) {
  BaseLayer::Hear(on);
  on(AddressableManager::EVENT_ALL_ASSETS_RELEASED, &BaseDialog::OnAssetsReleased);
}

void BaseDialog::BindViews() {
  BaseLayer::BindViews();
  if (!imgDimBackground) imgDimBackground = FindOptional<Graphic>("DimBg");
}

void BaseDialog::AssignObjects() {
  BaseLayer::AssignObjects();
  if (rtPanel) mPanelInitialScale = rtPanel->GetNode().GetScale();
}

void BaseDialog::SetListeners() {
  BaseLayer::SetListeners();
  if (btnClose) btnClose->SetOnClickAction({this, &BaseDialog::Cancel});
}

void BaseDialog::OnStart() {
  BaseLayer::OnStart();
  L::E("Dialog.OnStart: ", GetClass().GetName());
  mTapGuard.Start();
  StartShowAnimation();
}

void BaseDialog::StartShowAnimation() {
  if (rtPanel) {
    Fx::Open(rtPanel->GetNode(), 0.9f, mPanelInitialScale);
    AudioManager::Play(AudioType::DIALOG_OPEN);
  }
  if (imgDimBackground) {
    imgDimBackground->SetColor({0, 0, 0, 0});
    Tween::Alpha(*imgDimBackground, 0.8f, 0.2f);
  }
}

void BaseDialog::OnResume() {
  BaseLayer::OnResume();
  L::E("Dialog.OnResume: ", GetClass().GetName());
}

void BaseDialog::OnPause() {
  BaseLayer::OnPause();
  L::E("Dialog.OnPause: ", GetClass().GetName());
}

void BaseDialog::OnDestroyed() {
  BaseLayer::OnDestroyed();
  L::E("Dialog.OnDestroy: ", GetClass().GetName());
  for (const Action& action : std::exchange(mHideActions, {})) {
    ExceptionManager::Guard("BaseDialog.OnDestroyed", action);
  }
}
