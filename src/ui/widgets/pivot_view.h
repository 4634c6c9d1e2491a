#pragma once

#include "engine/rectangle.h"
#include "ui/widgets/text_view.h"

// A square pad with a handle that the player drags to say where something lies. The style "pivot-pad" brings its
// parts.
class PivotView final : public View, public DragHandler {
 public:
  class Listener {
   public:
    virtual void OnPivotChanged(Vec2 pivot) = 0;
  };
  void SetListener(Listener* listener) { mListener = listener; }

  // From the middle, -1 to 1 on both axes.
  void SetPivot(float x, float y, bool isTriggerListener);
  void Reset() { Place({0, 0}, true); }

  void PrepareUi() override;
  void OnPointerDown(const PointerEvent& event) override { Follow(event.position); }
  void OnPointerUp(const PointerEvent& event) override { Follow(event.position); }
  void OnDrag(const PointerEvent& event) override { Follow(event.position); }

 private:
  void Follow(Vec2 screenPosition);
  void Place(Vec2 pivot, bool isTriggerListener);

  Child<Rectangle> rtHandle{this, "Handle"};
  Child<TextView> tvAngle{this, "Text"};
  Listener* mListener = nullptr;
};
