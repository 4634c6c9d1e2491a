/*
 * Lets an item be dragged between slots while the item itself stays put and a copy on the canvas
 * follows the finger. The drag state is shared by all items, so one drag runs at a time.
 * OnDragBegin claims it and lifts the copy, OnDrag moves that copy, and OnDragEnd or Disabled
 * releases both.
 */
#include "ui/widgets/drag_drop_item_view.h"

#include <algorithm>

#include "engine/canvas.h"
#include "engine/clock.h"
#include "engine/rectangle.h"
#include "engine/template.h"
#include "ui/widgets/drag_drop_slot_view.h"

REGISTER(DragDropItemView, Component)
    .Needs<Rectangle>()
    .Needs<GroupFader>()
    .Set("drag-delay", &DragDropItemView::dragDelay)
    .Set("slot-type", &DragDropItemView::slotType);

namespace {

const float CLICK_PIXELS = 10;

}  // namespace

// ---- Slots

void DragDropItemView::SetParent(DragDropSlotView& slot) {
  // A slot without a content node leaves the item where it is.
  if (Node* content = slot.GetContent()) GetNode().SetParent(content);
}

// Expects the item directly in the slot's content node, two levels below the slot; anywhere else
// the result is null.
DragDropSlotView* DragDropItemView::GetSlotView() const {
  const Node* content = GetNode().GetParent();
  const Node* slot = content ? content->GetParent() : nullptr;
  return slot ? slot->GetComponent<DragDropSlotView>() : nullptr;
}

// ---- Fingers

void DragDropItemView::OnPointerUp(const PointerEvent& event) {
  // The larger limit counts: a finger that moved 3 across and 4 down went 5 pixels, which is still
  // a click. With a drag threshold of 15, up to just under 15 would be.
  float reach = std::max(CLICK_PIXELS, Pointer::GetDragThreshold());
  bool isClick = !event.isDragging && (event.position - event.pressPosition).Length() < reach;
  // An item that can't be dragged doesn't answer clicks either.
  if (isClick && mIsDragEnable) mClickAction();
}

bool DragDropItemView::WantsDrag(const PointerEvent& event) const {
  return mIsDragEnable && Clock::GetTime() - event.pressTime >= dragDelay;
}

void DragDropItemView::OnDragBegin(const PointerEvent& event) {
  // A second finger can't start a drag while one is running.
  if (sDraggingItem) return;
  sDraggingItem = this;
  mFinger = event.finger;
  mStartPosition = GetNode().GetLocalPosition();
  mStartParent = GetNode().GetParent();
  GetNode().GetComponent<GroupFader>()->blocksTouches = false;  // the slot below the finger gets the drop
  LiftCopy();
  if (mListener && sCopy) mListener->OnDragBegin(*sCopy);
}

void DragDropItemView::LiftCopy() {
  const Canvas* canvas = Canvas::Of(GetNode());
  if (!canvas) return;
  sCopy = Templates::Copy(GetNode(), &canvas->GetNode());
  sCopy->SetName("TempDragItemView");
  // The copy brings a DragDropItemView of its own, which is removed so that it doesn't act as
  // another item.
  sCopy->GetComponent<DragDropItemView>()->Remove();
  Rectangle& rectangle = *sCopy->GetRectangle();
  rectangle.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  rectangle.SetPivot({0.5f, 0.5f});
  // With both anchors in one point the size delta is the full size, so the copy is as large as the
  // item even if the item is stretched by its anchors.
  rectangle.SetSizeDelta(GetNode().GetRectangle()->GetSize());
}

void DragDropItemView::OnDrag(const PointerEvent& event) {
  if (IsDraggedBy(event) && sCopy) sCopy->SetPosition({event.position, 1});
}

void DragDropItemView::OnDragEnd(const PointerEvent& event) {
  if (!IsDraggedBy(event)) return;
  // Comes before the listener is told, so that OnDragEnd finds no drag or copy left.
  CancelDrag();
  Node& node = GetNode();
  // A slot that has taken it meanwhile keeps it.
  if (node.GetParent() == mStartParent.Get()) node.SetLocalPosition(mStartPosition);
  if (mListener) mListener->OnDragEnd();
}

void DragDropItemView::CancelDrag() {
  // Ends the shared drag whichever item holds it, which is why OnDragEnd and Disabled first check
  // that it is theirs.
  auto* fader = sDraggingItem ? sDraggingItem->GetNode().GetComponent<GroupFader>() : nullptr;
  if (fader) fader->blocksTouches = true;
  sDraggingItem = nullptr;
  if (sCopy) sCopy->Destroy();
  sCopy = nullptr;
}

// Once it is hidden it doesn't hear of the finger any more.
void DragDropItemView::Disabled() {
  // Otherwise sDraggingItem would stay set, and OnDragBegin would turn away later drags.
  if (sDraggingItem == this) CancelDrag();
}
