#pragma once

#include "core/controller/base_controller.h"
#include "engine/canvas.h"
#include "engine/rectangle.h"

// Where the choice of a wheel is dropped to choose nothing. Seen only while a wheel is held.
class GamePadCancelAreaLayout final : public BaseController {
 public:
  Rectangle* GetRectTransform() const { return GetNode().GetRectangle(); }
  void SetVisible(bool isVisible);
  void SetIsMouseOn(bool isMouseOn);  // a choice hangs over it
  void SetEditMode(bool isEditMode);
  void SetTouchUpOpacity(float opacity) { mTouchUpOpacity = opacity; }
  void SetTouchDownOpacity(float opacity) { mTouchDownOpacity = opacity; }
  void RefreshOpacity();

 private:
  Child<GroupFader> cgThis{this, ""};
  float mTouchUpOpacity = 1, mTouchDownOpacity = 1;
  bool mIsVisible = false;
};
