/*
 * Turns presses and releases of a pointer into clicks and double clicks, answered by a shrink and
 * a sound. OnPointerDown keeps the pressed rectangle in mClickedRect, and OnPointerUp tests the
 * release against it before it calls Click. A double click is told at the press, a click at the
 * release, and mLastClickListenerInvokeTime keeps the two apart. SetPressed holds the visual
 * state, which a release, disabling or hiding ends.
 */
#include "ui/view.h"

#include <algorithm>

#include "core/device/audio_manager.h"
#include "core/device/exception_manager.h"
#include "core/tools/layout_extension.h"
#include "engine/clock.h"
#include "engine/rectangle.h"
#include "engine/touch_area.h"
#include "ui/base_layout.h"

REGISTER(View, BaseController).Needs<Rectangle>();
REGISTER(BaseLayout, View);

namespace {

const double FAST_CLICK_SECONDS = 0.25;
const float PRESS_SECONDS = 0.1f;

}  // namespace

void View::OnAwake() {
  BaseController::OnAwake();
  mDefaultScale = GetNode().GetScale();
}

void View::OnStart() {
  BaseController::OnStart();
  CalculateScaleDownFactor();
}

// Every view gives way by about the same length, however large it is.
void View::CalculateScaleDownFactor() {
  Vec2 size = GetRectTransform()->GetSize();
  float longer = std::max(size.x, size.y);
  // A longer side of 485 gives 485 / 500 = 0.97. Below 285 the factor stays at 0.95, which covers
  // a size of zero, and above 735 at 0.98.
  mDownScaleFactor = std::clamp(longer / (longer + 15), 0.95f, 0.98f);
}

void View::SetScale(float x, float y) {
  mDefaultScale = {x, y};
  Post([this, scale = mDefaultScale] { GetNode().SetScale(scale); });
}

// A view that is disabled or hidden under the finger doesn't stay pressed.
void View::SetEnable(bool isEnable) {
  mIsEnable = isEnable;
  if (!isEnable) SetPressed(false);
}

void View::OnDisabled() {
  BaseController::OnDisabled();
  SetPressed(false);
}

void View::SetPressed(bool isPressed) {
  // Just a change reaches ShowPressed, so ending a press that was refused or is already over
  // starts no animation.
  if (std::exchange(mIsPressed, isPressed) != isPressed) ShowPressed(isPressed);
}

void View::ShowPressed(bool isPressed) {
  if (!mIsClickScaleAnimationEnabled) return;
  // Both targets derive from the scale at rest, not the current one, so quick presses in a row
  // don't add up.
  Vec2 scale = mDefaultScale * (isPressed ? mDownScaleFactor : 1);
  mPressAnimation.Kill();
  mPressAnimation = Tween::Scale(GetNode(), scale, PRESS_SECONDS).Ease(Ease::LINEAR);
}

void View::OnPointerDown(const PointerEvent& event) {
  if (!HasClick() && !HasDoubleClick()) {
    Pointer::SendUp(GetNode().GetParent(), &PressHandler::OnPointerDown, event);
    return;
  }
  if (!mIsEnable) return;
  mClickedRect = {};
  if (Pointer::IsSecondTap(event, &GetNode())) return;
  // Measured before the view shrinks, so a finger near the edge is still inside when it lifts.
  mClickedRect =
      GetScreenCoordinatesAsRect(IsOnMargin(event) ? *event.target->GetRectangle() : *GetRectTransform());
  if (!mClickedRect.Contains(event.position)) return;
  // Runs for a first press too, whose time it has to note for the next one.
  bool isDoubleClick = HasDoubleClick() && HandleDoubleClick();
  if (!HasClick() && !isDoubleClick) return;
  SetPressed(true);
  AudioManager::Play(AudioType::BUTTON_CLICK);
}

bool View::IsOnMargin(const PointerEvent& event) const {
  const Node* target = event.target;
  return target && target->GetParent() == &GetNode() && target->GetComponent<TouchArea>();
}

bool View::HandleDoubleClick() {
  double now = Clock::GetTime();
  bool isDoubleClick = now - mLastClickTime < DOUBLE_CLICK_INTERVAL_THRESHOLD;
  mLastClickTime = now;
  if (!isDoubleClick) return false;
  // Keeps the release of this same press from being a click as well, unless fast clicks are
  // enabled: presses at 10.0 and 10.3 make a double click, and a release at 10.4 comes only 0.1
  // seconds after it.
  mLastClickListenerInvokeTime = now;
  ExceptionManager::Guard("View.OnDoubleClick", [this] {
    if (mOnDoubleClickListener) mOnDoubleClickListener->OnDoubleClick(*this);
    mOnDoubleClickAction();
  });
  return true;
}

void View::OnPointerUp(const PointerEvent& event) {
  if (!HasClick() && !HasDoubleClick()) {
    Pointer::SendUp(GetNode().GetParent(), &PressHandler::OnPointerUp, event);
    return;
  }
  if (!event.isDragging && mClickedRect.Contains(event.position)) {
    Pointer::NoteClick(GetNode(), event.position);
    Click();
  }
  SetPressed(false);
}

void View::Click() {
  double now = Clock::GetTime();
  // A refused click doesn't move the time, so the wait counts from the last one that was told.
  bool isTooFast = !mIsFastClickEnable && now - mLastClickListenerInvokeTime <= FAST_CLICK_SECONDS;
  if (!mIsEnable || isTooFast) return;
  mLastClickListenerInvokeTime = now;
  ExceptionManager::Guard("View.OnClick", [this] {
    if (mOnClickListener) mOnClickListener->OnClick(*this);
    mOnClickAction();
  });
}
