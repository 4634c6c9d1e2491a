// The game pad in the controls editor.
#include <algorithm>

#include "core/tools/layout_extension.h"
#include "engine/canvas.h"
#include "engine/shape_graphic.h"
#include "features/match/pad/game_pad_cancel_area_layout.h"
#include "features/match/pad/game_pad_layout.h"
#include "features/match/pad/input_button.h"
#include "features/match/pad/joystick.h"
#include "features/match/pad/small_joystick.h"
#include "model/account/settings_records.h"
#include "model/match/control_types.h"

namespace {

// Maps a setting's own range to 0 to 100 for the editor. In a range from 0.5 to 1.5, a value of 1
// gives 0.5 * 100 / 1 = 50. The two limits must differ, or this divides by zero.
float ToPercent(float value, float least, float greatest) {
  return (value - least) * 100 / (greatest - least);
}
// The inverse of ToPercent: 50 in a range from 0.5 to 1.5 gives 0.5 + 1 * 50 / 100 = 1. Nothing is
// clamped, so callers have to stay within 0 to 100.
float FromPercent(float percentage, float least, float greatest) {
  return least + (greatest - least) * percentage / 100;
}

}  // namespace

// Switches the pad between playing and editing. While editing, the frames take the presses and
// drags, and the buttons inside them are disabled so that they don't act as in a match.
void GamePadLayout::PrepareEditMode() {
  vBg->GetNode().SetActive(isEditMode);
  for (const Control& control : mControls) {
    control.element->SetEnable(isEditMode);
    control.element->SetListener(this);
    control.ring->GetNode().SetActive(false);
    // A control need not hold a button or a wheel, so each is looked for and may be absent.
    if (auto* button = ViewUtils::FindComponentInChildrenRecursively<InputButton>(*control.node)) {
      button->SetEnabled(!isEditMode);
    }
    if (auto* wheel = ViewUtils::FindComponentInChildrenRecursively<SmallJoystick>(*control.node)) {
      wheel->SetEditMode(isEditMode);
    }
  }
  joystick->SetEditMode(isEditMode);
  cancelAreaLayout->SetEditMode(isEditMode);
}

// ---- Choosing a control

void GamePadLayout::OnGamePadElementTouchDown(GamePadElementLayout& element) {
  if (!isEditMode) return;
  // The frame passes only itself, so its control is found by address. It has to belong to
  // mControls, for the result is used as a pointer without a check against the end.
  SelectButton(std::ranges::find(mControls, &element, [](const Control& c) { return c.element.Get(); }));
}

void GamePadLayout::OnClick(View&) { SelectButton(nullptr); }

void GamePadLayout::SelectButton(const Control* control) {
  // Pressing the selected control again, as at the start of each drag, must not restart the ring's
  // pulse or repeat the event.
  if (control == mSelected) return;
  if (mSelected) mSelected->ring->GetNode().SetActive(false);
  mSelected = control;
  SendEvent(EVENT_SELECTED_BUTTON_CHANGED, control ? control->type : GamePadButtonType::NONE);
  // Stopped before the return below, so that no endless animation goes on for a ring that is now
  // hidden.
  mSelectedButtonAnimation.Kill();
  if (!control) return;
  CircleGraphic& ring = *control->ring;
  ring.GetNode().SetActive(true);
  // The alpha runs from 100 to 255 in half a second and back again, until the animation is killed
  // by the next change of selection.
  mSelectedButtonAnimation =
      Tween::Number(ring, 100, 255, 0.5f, [&ring](float alpha) { SetAlpha(ring, alpha); })
          .Ease(Ease::LINEAR)
          .Loops(Tween::ENDLESS, Tween::YOYO);
}

// ---- Its settings

Ref<InputButtonSettings> GamePadLayout::GetInputButtonSettings() {
  // Dragging moves just the frames, so their positions are gathered here, when the settings are
  // asked for. Sizes and opacities were already written by their setters.
  for (const Control& control : mControls) {
    GamePadButtonProperty& property = mInputButtonSettings->EditProperty(*control.type);
    const Vec2 position = control.element->GetPosition();
    property.x = position.x, property.y = position.y;
  }
  return mInputButtonSettings;
}

Ref<InputButtonSettings> GamePadLayout::ResetInputButtonSettings() {
  mInputButtonSettings->SetDefaults();
  // SetDefaults changes only the stored values; this brings them to the controls on the screen.
  RefreshInputButtonSettings();
  return mInputButtonSettings;
}

// Gives 0 without a selection, the same as for a control of the smallest size.
float GamePadLayout::GetSelectedButtonSize() const {
  if (!mSelected) return 0;
  return ToPercent(mInputButtonSettings->GetProperty(*mSelected->type).size, MIN_BUTTON_SIZE,
                   MAX_BUTTON_SIZE);
}
void GamePadLayout::SetSelectedButtonSize(float percentage) {
  if (!mSelected) return;
  const float size = FromPercent(percentage, MIN_BUTTON_SIZE, MAX_BUTTON_SIZE);
  // The real size is stored, not the percentage, and the frame is scaled at once to show it.
  mInputButtonSettings->EditProperty(*mSelected->type).size = size;
  mSelected->element->SetSize(size);
}

float GamePadLayout::GetSelectedButtonOpacity() const {
  return mSelected ? mInputButtonSettings->GetProperty(*mSelected->type).opacity * 100 : 0;
}
void GamePadLayout::SetSelectedButtonOpacity(float percentage) {
  if (!mSelected) return;
  // Stored as a fraction, so 40 percent becomes 0.4; the getter multiplies it back.
  mInputButtonSettings->EditProperty(*mSelected->type).opacity = percentage / 100;
  RefreshOpacities();
}

float GamePadLayout::GetJoystickHandleSize() const {
  return ToPercent(mInputButtonSettings->joystickStickSize, MIN_JOYSTICK_STICK_SIZE, MAX_JOYSTICK_STICK_SIZE);
}
// The joystick's own settings don't depend on the selected control. Each setter stores its value
// first, because the refresh takes no argument.
void GamePadLayout::SetJoystickHandleSize(float percentage) {
  mInputButtonSettings->joystickStickSize =
      FromPercent(percentage, MIN_JOYSTICK_STICK_SIZE, MAX_JOYSTICK_STICK_SIZE);
  RefreshJoystickProperties();
}

float GamePadLayout::GetJoystickHandleRange() const {
  return ToPercent(mInputButtonSettings->joystickStickRange, MIN_JOYSTICK_STICK_RANGE,
                   MAX_JOYSTICK_STICK_RANGE);
}
void GamePadLayout::SetJoystickHandleRange(float percentage) {
  mInputButtonSettings->joystickStickRange =
      FromPercent(percentage, MIN_JOYSTICK_STICK_RANGE, MAX_JOYSTICK_STICK_RANGE);
  RefreshJoystickProperties();
}

void GamePadLayout::SetJoystickHideOnRelease(bool isHiding) {
  mInputButtonSettings->joystickHideOnRelease = isHiding;
  RefreshJoystickProperties();
}
void GamePadLayout::SetJoystickSnapsToFinger(bool isSnapping) {
  mInputButtonSettings->joystickSnapsToFinger = isSnapping;
  RefreshJoystickProperties();
}
void GamePadLayout::SetJoystickFollowFinger(bool isFollowing) {
  mInputButtonSettings->joystickFollowFinger = isFollowing;
  RefreshJoystickProperties();
}
