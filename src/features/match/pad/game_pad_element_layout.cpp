#include "features/match/pad/game_pad_element_layout.h"

#include "engine/node.h"
#include "engine/rectangle.h"

REGISTER(GamePadElementLayout, Component).Needs<Rectangle>();

Vec2 GamePadElementLayout::GetPosition() const { return GetNode().GetRectangle()->GetAnchoredPosition(); }
void GamePadElementLayout::SetPosition(Vec2 position) {
  GetNode().GetRectangle()->SetAnchoredPosition(position);
}

void GamePadElementLayout::OnPointerDown(const PointerEvent&) {
  if (mListener) mListener->OnGamePadElementTouchDown(*this);
}

void GamePadElementLayout::OnDrag(const PointerEvent& event) {
  const Vec2 place = GetNode().GetPosition().XY();
  GetNode().SetPosition(place + event.position - std::exchange(mLastFinger, event.position));
}
