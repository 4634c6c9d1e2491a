#pragma once

#include <string>

#include "engine/action.h"
#include "engine/pointer.h"

class DragDropSlotView;
class GroupFader;

// What the player drags onto a DragDropSlotView of the same slot type: an emoji, a card.
//
//   1. A finger that rests on it for a moment and then moves lifts it: it stays where it is, and a copy follows
//      the finger above all else on the canvas. One that moves at once scrolls the list around.
//   2. Let go over a slot, that slot hears of it, and may take the item in.
//   3. Otherwise the item is where it was.
//   4. There is one dragged item at a time. A tap without a drag is a click.
class DragDropItemView final : public Component, public PressHandler, public DragHandler {
 public:
  class Listener {
   public:
    virtual void OnDragBegin(Node& copy) = 0;
    virtual void OnDragEnd() = 0;
  };
  void SetListener(Listener* listener) { mListener = listener; }
  void SetClickAction(Action action) { mClickAction = std::move(action); }
  void SetDragEnable(bool isEnable) { mIsDragEnable = isEnable; }  // off: all touches are the list's

  void SetParent(DragDropSlotView& slot);
  DragDropSlotView* GetSlotView() const;  // null: it is in none

  static DragDropItemView* GetDraggingItem() { return sDraggingItem.Get(); }
  static void CancelDrag();

  float dragDelay = 0.05f;  // seconds that a finger rests on it
  std::string slotType;

  void OnPointerUp(const PointerEvent& event) override;
  bool WantsDrag(const PointerEvent& event) const override;
  void OnDragBegin(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnDragEnd(const PointerEvent& event) override;
  void Disabled() override;

 private:
  bool IsDraggedBy(const PointerEvent& event) const {
    return sDraggingItem == this && mFinger == event.finger;
  }
  void LiftCopy();

  static inline Handle<DragDropItemView> sDraggingItem;
  static inline Handle<Node> sCopy;

  Listener* mListener = nullptr;
  Action mClickAction;
  Handle<Node> mStartParent;
  Vec3 mStartPosition;
  int mFinger = -1;
  bool mIsDragEnable = true;
};
