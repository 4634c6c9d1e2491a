#include "ui/base_fragment.h"

#include "core/device/logger.h"
#include "engine/canvas.h"
#include "engine/rectangle.h"
#include "ui/base_activity.h"
#include "ui/base_dialog.h"
#include "ui/fx.h"

REGISTER(BaseFragment, BaseController).Needs<Rectangle>();

void BaseFragment::OnAwake() {
  BaseController::OnAwake();
  mCanvas = GetNode().EnsureComponent<Canvas>();
  GetNode().EnsureComponent<GroupFader>();
}

void BaseFragment::SetListeners() {
  BaseController::SetListeners();
  if (btnBack) btnBack->SetOnClickAction([this] { GetActivity()->HandleBackPress(); });
}

void BaseFragment::OnStart() {
  BaseController::OnStart();
  L::E("Fragment.OnStart: ", GetClass().GetName());
}

void BaseFragment::OnResume() {
  BaseController::OnResume();
  L::E("Fragment.OnResume: ", GetClass().GetName());
}

void BaseFragment::OnPause() {
  BaseController::OnPause();
  L::E("Fragment.OnPause: ", GetClass().GetName());
}

void BaseFragment::OnDestroyed() {
  BaseController::OnDestroyed();
  L::E("Fragment.OnDestroy: ", GetClass().GetName());
}

// The ground, a page's first part, stays as large as the screen: there is nothing behind it.
void BaseFragment::Show(Action onCompleteAction) {
  const float SMALLER = 0.95f;
  Fx::Open(GetNode(), SMALLER);
  if (!GetNode().GetChildren().empty()) Fx::Open(*GetNode().GetChildren().front(), 1 / SMALLER);
  SetVisible(true);
  onCompleteAction();
}

void BaseFragment::Hide(bool isAnimate, Action onCompleteAction) {
  SetVisible(false);
  onCompleteAction();
}

void BaseFragment::SetVisible(bool isVisible) {
  mIsVisible = isVisible;
  if (mCanvas) {
    mCanvas->SetEnabled(isVisible);
    mCanvas->SetTouchable(isVisible);
  }
  GetNode().SetActive(isVisible);
}

void BaseFragment::SetInteractable(bool isInteractable) {
  if (mCanvas) mCanvas->SetTouchable(isInteractable);
}

bool BaseFragment::OnBackPress() { return Finish(); }

bool BaseFragment::Finish() { return GetOwnerActivity() && GetActivity()->GetFragmentStackManager().Back(); }

void BaseFragment::GiveUp() {
  mIsOver = true;
  auto* dialog = FindInParent<BaseDialog>();  // or one beside the page
  if (dialog && GetNode().IsBelow(dialog->GetNode()))
    dialog->Hide();
  else if (GetCurrentFragment() == this)
    Finish();
}
