#pragma once

#include <vector>

#include "core/controller/listeners.h"
#include "engine/graphic.h"
#include "engine/rectangle.h"
#include "ui/base_layer.h"
#include "ui/tap_guard.h"
#include "ui/view.h"

// A dialog, from the template named after its class. Its template may have a "Panel", which springs open and
// outside of which a press may close it, a "DimBackground", and a "CloseButton"; the style "dialog-screen"
// brings the first two.
//
//   RateDialog& dialog = CreateDialog<RateDialog>(GetActivity());
//   dialog.SetCancelable(true);
//   dialog.AddHideAction([] { ... });
//
// Those that open by themselves take turns: see DialogQueueManager.
class BaseDialog : public BaseLayer, public PressHandler, public LifecycleListener {
 public:
  ControllerKind GetKind() const final { return ControllerKind::DIALOG; }

  // Whether the player may close it: with the back key and its close button, and by a press beside the panel.
  // One that nobody may close keeps the back key from what is below.
  void SetCancelable(bool isCancelable, bool isAlsoCancelableForOutsideClick = true);
  bool IsCancelable() const { return mIsCancelable; }
  bool IsCancelableForOutsideClick() const { return mIsAlsoCancelableForOutsideClick; }
  void SetCancelAction(Action action) { mCancelAction = std::move(action); }  // when the player closes it so
  void AddHideAction(Action action) {
    mHideActions.push_back(std::move(action));
  }  // however it ends, when it is gone

  void SetDimVisible(bool isVisible);
  Rectangle* GetPanelRectTransform() const { return rtPanel.Get(); }

  // For dialogs that only lead on by a button: on the watching screen nobody presses it, and the game begins anew.
  void RestartIfUnattended();

  void Hide();  // for good: a dialog isn't shown twice

  virtual void OnHide() {}
  virtual void OnCancel() {}
  // What it shows is loaded anew. One that the player can't close waits for an answer, and stays.
  virtual void OnAssetsReleased() {
    if (mIsCancelable) Hide();
  }
  virtual void StartShowAnimation();

  void Hear(Ears& on) override;
  void BindViews() override;
  void AssignObjects() override;
  void SetListeners() override;
  void OnStart() override;
  void OnResume() override;
  void OnPause() override;
  void OnDestroyed() override;
  bool OnBackPress() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnAControllerStart(BaseController& baseController) override;

 protected:
  OptionalChild<View> btnClose{this, "CloseButton"};
  OptionalChild<Rectangle> rtPanel{this, "Panel"};
  OptionalChild<Graphic> imgDimBackground{this, "DimBackground"};  // or "DimBg"
  Action mCancelAction;

 private:
  void Cancel();

  std::vector<Action> mHideActions;
  TapGuard mTapGuard;
  Vec2 mPanelInitialScale{1, 1};
  bool mIsCancelable = false, mIsAlsoCancelableForOutsideClick = false;
};
