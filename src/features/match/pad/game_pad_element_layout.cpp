/*
 * Moves a control's frame by the finger, tells its listener of a press, and keeps positions that
 * are set within the screen.
 */
#include "features/match/pad/game_pad_element_layout.h"

#include <algorithm>

#include "engine/node.h"
#include "engine/rectangle.h"

REGISTER(GamePadElementLayout, Component).Needs<Rectangle>();

Vec2 GamePadElementLayout::GetPosition() const { return GetNode().GetRectangle()->GetAnchoredPosition(); }
void GamePadElementLayout::SetPosition(Vec2 position) {
  const float MARGIN = 100;  // of its middle from the edges
  Rectangle& place = *GetNode().GetRectangle();
  const Vec2 screen = GetNode().GetParent()->GetRectangle()->GetSize(),
             anchor = screen * place.GetAnchorMin();
  auto keep = [&](float value, float from, float length) {
    // The limits are shifted by the anchor: on a length of 1000 with the anchor at 1000, the
    // position stays between -900 and -100. Taking the greater of the two keeps the upper limit
    // from falling below the lower one on lengths under 200, which std::clamp does not allow.
    return std::clamp(value, MARGIN - from, std::max(MARGIN, length - MARGIN) - from);
  };
  place.SetAnchoredPosition({keep(position.x, anchor.x, screen.x), keep(position.y, anchor.y, screen.y)});
}

void GamePadElementLayout::OnPointerDown(const PointerEvent&) {
  if (mListener) mListener->OnGamePadElementTouchDown(*this);
}

void GamePadElementLayout::OnDrag(const PointerEvent& event) {
  const Vec2 place = GetNode().GetPosition().XY();
  // Adds the finger's step since the last event, and remembers its place for the next.
  GetNode().SetPosition(place + event.position - std::exchange(mLastFinger, event.position));
}
