/*
 * Adds each step of the finger to the anchored position. Both its ends are taken into the parent's
 * space first, so a scaled or turned parent doesn't distort the drag.
 */
#include "engine/drag_to_move.h"

#include "engine/rectangle.h"

REGISTER(DragToMove, Component).Needs<Rectangle>();

void DragToMove::OnDrag(const PointerEvent& event) {
  const Node* parent = GetNode().GetParent();
  Affine toParent = parent ? parent->GetTransform().Inverse() : Affine{};
  Rectangle& rectangle = *GetNode().GetRectangle();
  rectangle.SetAnchoredPosition(rectangle.GetAnchoredPosition() + toParent * event.position -
                                toParent * mLast);
  mLast = event.position;
}
