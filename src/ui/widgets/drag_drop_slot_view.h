#pragma once

#include <string>

#include "engine/pointer.h"

class DragDropItemView;

// Takes in a DragDropItemView of its slot type. Items lie in its child "Content".
class DragDropSlotView final : public Component, public DropHandler {
 public:
  class Listener {
   public:
    virtual void OnDrop(DragDropSlotView& slot, DragDropItemView& item) = 0;
  };
  // Hears of an item that comes from elsewhere.
  void SetDropListener(Listener* listener) { mListener = listener; }
  // Whether the item stays in the slot, or only the listener hears of it.
  void SetChangeParentOfDraggingItemWhenDrop(bool isChange) {
    mIsChangeParentOfDraggingItemWhenDrop = isChange;
  }
  Node* GetContent() const;

  std::string slotType;

  void OnDrop(const PointerEvent& event) override;

 private:
  Listener* mListener = nullptr;
  bool mIsChangeParentOfDraggingItemWhenDrop = false;
};
