#pragma once

#include "core/controller/base_controller.h"
#include "engine/pointer.h"

class Rectangle;

// The base of all widgets and screen parts, and what can be tapped. A tap is told to a listener, which may
// serve many views, and to an action:
//
//   btnClose->SetOnClickAction({this, &ShopFragment::Finish});
//
// How a tap goes:
//   1. A press shrinks the view a little and plays the click sound. The release lets it spring back.
//   2. It is a click if the finger is still on the view and has dragged nothing. A TouchArea right below the view's node,
//   the margin around a small one, belongs to it. Two clicks need a quarter of a second between them, unless fast clicks
//   are enabled: nobody opens a screen twice.
//   3. A press right after a click of another view, in the same place, is the second tap of somebody who tapped twice:
//   it isn't taken.
//   4. A press shortly after another one is a double click, for views that have somebody to tell of it.
//   5. A view with nobody to tell leaves the touch to what is above it in the hierarchy: a row is tapped
//   through its texts.
class View : public BaseController, public PressHandler {
 public:
  static constexpr float DOUBLE_CLICK_INTERVAL_THRESHOLD = 0.4f;  // seconds

  class OnClickListener {
   public:
    virtual void OnClick(View& view) = 0;
  };
  class OnDoubleClickListener {
   public:
    virtual void OnDoubleClick(View& view) = 0;
  };

  // A listener outlives the view or is taken off with null. It hears before the action does.
  void SetOnClickListener(OnClickListener* listener) { mOnClickListener = listener; }
  void SetOnDoubleClickListener(OnDoubleClickListener* listener) { mOnDoubleClickListener = listener; }
  void SetOnClickAction(Action action) { mOnClickAction = std::move(action); }
  void SetDoubleClickAction(Action action) { mOnDoubleClickAction = std::move(action); }

  void Click();  // as a finger does

  virtual void SetEnable(bool isEnable);
  bool IsEnable() const { return mIsEnable; }
  void SetFastClickEnable(bool isEnable) { mIsFastClickEnable = isEnable; }
  void SetClickScaleAnimationEnabled(bool isEnabled) { mIsClickScaleAnimationEnabled = isEnabled; }

  void SetVisible(bool isVisible) { GetNode().SetActive(isVisible); }
  void SetScale(float x, float y);  // at rest
  Vec2 GetScale() const { return mDefaultScale; }
  Rectangle* GetRectTransform() const { return GetNode().GetRectangle(); }
  void CalculateScaleDownFactor();

  void OnAwake() override;
  void OnStart() override;
  void OnDisabled() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;

 protected:
  // A press that it takes, and its end.
  virtual void ShowPressed(bool isPressed);

 private:
  bool HasClick() const { return mOnClickListener || mOnClickAction; }
  bool HasDoubleClick() const { return mOnDoubleClickListener || mOnDoubleClickAction; }
  bool IsOnMargin(const PointerEvent& event) const;
  bool HandleDoubleClick();
  void SetPressed(bool isPressed);

  OnClickListener* mOnClickListener = nullptr;
  OnDoubleClickListener* mOnDoubleClickListener = nullptr;
  Action mOnClickAction, mOnDoubleClickAction;
  Vec2 mDefaultScale{1, 1};
  Rect mClickedRect;  // on the screen, when it was pressed
  double mLastClickTime = -9999, mLastClickListenerInvokeTime = -9999;
  float mDownScaleFactor = 1;
  bool mIsEnable = true, mIsFastClickEnable = false, mIsClickScaleAnimationEnabled = true;
  bool mIsPressed = false;
  Tween mPressAnimation;
};
