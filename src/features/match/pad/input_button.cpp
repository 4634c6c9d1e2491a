#include "features/match/pad/input_button.h"

#include <cctype>

#include "engine/canvas.h"
#include "engine/keyboard.h"
#include "engine/node.h"
#include "engine/platform.h"
#include "engine/pointer.h"
#include "engine/rectangle.h"
#include "features/match/pad/touch_pictures.h"
#include "ui/base_layer.h"

REGISTER(InputButton, Component).Needs<Rectangle>().Needs<GroupFader>().Set("key", &InputButton::SetKeyCode);

void InputButton::Created() {
  cgThis = GetNode().GetComponent<GroupFader>();
  LetTouchesThroughClearParts(GetNode());
}

void InputButton::SetTouchUpOpacity(float opacity) {
  mTouchUpOpacity = opacity;
  if (!mIsPointerDown) cgThis->alpha = opacity;
}
void InputButton::SetTouchDownOpacity(float opacity) {
  mTouchDownOpacity = opacity;
  if (mIsPointerDown) cgThis->alpha = opacity;
}

void InputButton::Poll() {
  if (mIsEditMode) return;
  const bool isDown = Platform::IsPhone() ? IsHeldByFinger() : IsHeldOnDesk();
  if (isDown != mIsPointerDown) SetDown(isDown);
}

bool InputButton::IsHeldByFinger() {
  const int last = std::exchange(mFinger, -1);
  if (BaseLayer::IsInputInterceptorLayerAvailable()) return false;
  for (const Touch& touch : Pointer::GetTouches()) {
    if (!touch.IsDown()) continue;
    const bool isHolding = last >= 0 ? touch.finger == last : IsTouchInsideCircle(touch.position);
    if (!isHolding) continue;
    mFinger = touch.finger;
    return true;
  }
  return false;
}

bool InputButton::IsHeldOnDesk() const {
  if (Pointer::IsDown()) return mIsPointerDown || IsTouchInsideCircle(Pointer::GetPosition());
  if (BaseLayer::IsInputInterceptorLayerAvailable()) return false;
  if (mKeyCode == "Space") return Keyboard::IsDown(Key::SPACE);
  return mKeyCode.size() == 1 && Keyboard::IsLetterDown(char(std::tolower(mKeyCode[0])));
}

bool InputButton::IsTouchInsideCircle(Vec2 position) const {
  const Vec2 scale = GetNode().GetWorldScale();
  if (scale.x == 0 || scale.y == 0) return false;
  const Vec2 local = GetNode().GetTransform().Inverse() * position;
  return local.Length() <= GetNode().GetRectangle()->GetSize().x / 2;
}

void InputButton::SetDown(bool isDown) {
  mIsPointerDown = isDown;
  cgThis->alpha = isDown ? mTouchDownOpacity : mTouchUpOpacity;
}
