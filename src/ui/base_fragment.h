#pragma once

#include "ui/view.h"

class Canvas;

// A full-screen page of an activity, from the template named after its class: a page of XML, its views as
// Child fields, and the hooks of a controller. Open it with StartFragment<ShopFragment>().
class BaseFragment : public BaseController, public ControllerOwner {
 public:
  ControllerKind GetKind() const final { return ControllerKind::FRAGMENT; }
  Node* GetScreensParent() override { return &GetNode(); }
  View* GetBackButton() const { return btnBack.Get(); }

  virtual void Show(Action onCompleteAction = {});
  virtual void Hide(bool isAnimate = true, Action onCompleteAction = {});
  virtual bool IsRootFragment() const { return false; }  // never closed by the back key
  // Where the player is brought back to, since it doesn't tell what they own, or follows that.
  virtual bool IsHome() const { return IsRootFragment(); }
  bool Finish();  // closes the activity's current page: this one, if it is on top
  // What it shows is gone, or can't be fetched: it closes, with the dialog that it is in. Below another page it waits, and
  // is passed over when it would be seen again. Nobody is asked.
  void GiveUp();
  virtual bool IsOver() const { return mIsOver; }

  void SetVisible(bool isVisible);
  bool IsVisible() const { return mIsVisible; }
  void SetInteractable(bool isInteractable);  // whether touches reach it; it stays drawn

  void OnAwake() override;
  void SetListeners() override;
  void OnStart() override;
  void OnResume() override;
  void OnPause() override;
  void OnDestroyed() override;
  bool OnBackPress() override;

 protected:
  bool mIsOver = false;

 private:
  OptionalChild<View> btnBack{this, "BackButton"};
  Handle<Canvas> mCanvas;
  bool mIsVisible = false;
};
