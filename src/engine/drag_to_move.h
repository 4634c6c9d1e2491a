#pragma once

#include "engine/pointer.h"

// Lets a finger drag its node's anchored position.
class DragToMove final : public Component, public DragHandler {
 public:
  void OnDragBegin(const PointerEvent& event) override { mLast = event.pressPosition; }
  void OnDrag(const PointerEvent& event) override;

 private:
  Vec2 mLast;  // of the finger
};
