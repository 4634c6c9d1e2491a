#pragma once

#include "ui/widgets/text_view.h"

// A dial with a handle that the player drags round: clockwise from the top, in steps of five degrees. The style
// "angle-dial" brings its parts.
class AngleView final : public View, public DragHandler {
 public:
  static constexpr int ANGLE_THRESHOLD = 5;

  class Listener {
   public:
    virtual void OnAngleChange(int angle) = 0;
  };
  void SetListener(Listener* listener) { mListener = listener; }

  static int PrepareAngle(Vec2 direction);  // in degrees, -180 to 180
  void SetAngle(int angle);                 // tells the listener of a change
  int GetAngle() const { return mAngle; }   // 0 to 355

  void PrepareUi() override;
  void OnPointerDown(const PointerEvent& event) override {}
  void OnPointerUp(const PointerEvent& event) override { Follow(event.position); }
  void OnDrag(const PointerEvent& event) override { Follow(event.position); }

 private:
  void Follow(Vec2 screenPosition);

  Child<Rectangle> rtHandle{this, "Handle"};
  Child<TextView> tvAngle{this, "Text"};
  Listener* mListener = nullptr;
  int mAngle = 0;
};
