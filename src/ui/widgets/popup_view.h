#pragma once

#include "core/tools/layout_extension.h"
#include "engine/image.h"
#include "engine/rectangle.h"
#include "ui/base_layer.h"
#include "ui/widgets/text_view.h"

// A bubble that explains what it points to:
//
//   PopupView::Show(*btnSlots, GetString(StringKey::...)).SetHideListener({this, ...});
//
// It lies above a target in the lower half of the screen and below one in the upper half, and reaches towards the
// screen's middle. A press beside it and the back key close it, if it is hideable.
class PopupView final : public BaseLayer {
 public:
  // A new one, in front of all else on the target's page or dialog. With a duration (in seconds) it closes by itself.
  // Colours are hex.
  static PopupView& Show(ViewTarget target, const std::string& description, float autoHideDuration = 0,
                         bool isHideable = true, const std::string& textColor = "1B2F5E",
                         const std::string& bgColor = "FFFFFF");
  void SetData(ViewTarget target, const std::string& text, float autoHideDuration, bool isHideable,
               const std::string& textColor, const std::string& bgColor);

  // A bubble that is a part of a screen, with a content of its own.
  void Show(ViewTarget target, bool isHideable, Action hideListener = {});

  void Hide();                                                                // for good
  void SetHideListener(Action action) { mHideListener = std::move(action); }  // when it is gone

  void AssignObjects() override;
  void OnStart() override;
  void OnUpdate() override;
  bool OnBackPress() override;

 private:
  void Place();
  void PlaceArrow(bool isAbove, bool isToTheLeft);
  void StartShowAnimation();

  Child<Rectangle> rtPopup{this, "Popup"};
  OptionalChild<TextView> tvText{this, "Text"};
  Child<Image> imgBg{this, "Bg/Bg"}, imgTopArrow{this, "Bg/TopArrow"}, imgBottomArrow{this, "Bg/BottomArrow"};

  Action mHideListener;
  Handle<Rectangle> rtTarget;
  float mTopArrowFirstPositionX = 0, mBottomArrowFirstPositionX = 0;
  bool mIsHideable = false, mIsHiding = false;
};
