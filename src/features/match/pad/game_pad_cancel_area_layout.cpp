/*
 * Shows, hides and scales the cancel area of a wheel, with one opacity at rest and another under a
 * hanging choice.
 */
#include "features/match/pad/game_pad_cancel_area_layout.h"

#include "model/account/settings_records.h"
#include "model/known.h"
#include "model/match/control_types.h"

REGISTER(GamePadCancelAreaLayout, BaseController).Needs<Rectangle>().Needs<GroupFader>();

void GamePadCancelAreaLayout::RefreshOpacity() { cgThis->alpha = mIsVisible ? mTouchUpOpacity : 0; }

void GamePadCancelAreaLayout::SetVisible(bool isVisible) {
  mIsVisible = isVisible;
  // The opacity is worked out when the posted call runs, from the visibility that holds then.
  Post({this, &GamePadCancelAreaLayout::RefreshOpacity}, false);
}

void GamePadCancelAreaLayout::SetIsMouseOn(bool isMouseOn) {
  const float size =
      GetUserSettings()->inputButtonSettings3->GetProperty(*GamePadButtonType::CANCEL_AREA).size;
  // Grows by a twentieth under a choice: a size of 0.8 becomes 0.84.
  GetNode().SetScale(isMouseOn ? size * 1.05f : size);
  cgThis->alpha = isMouseOn ? mTouchDownOpacity : mTouchUpOpacity;
}

void GamePadCancelAreaLayout::SetEditMode(bool isEditMode) {
  SetVisible(isEditMode);
  SetEnabled(!isEditMode);
}
