#pragma once

#include "engine/component.h"
#include "engine/math.h"
#include "engine/pointer.h"

// The frame of a control in the controls editor: pressed to choose the control, dragged to move it. Elsewhere
// it only places the control.
class GamePadElementLayout final : public Component, public PressHandler, public DragHandler {
 public:
  class Listener {
   public:
    virtual void OnGamePadElementTouchDown(GamePadElementLayout& element) = 0;
  };

  void SetEnable(bool isEnable) { SetEnabled(isEnable); }
  void SetListener(Listener* listener) { mListener = listener; }
  Vec2 GetPosition() const;         // canvas units from the control's own anchor
  void SetPosition(Vec2 position);  // kept on the screen, whatever screen it comes from
  void SetSize(float size) { GetNode().SetScale(size); }

  void OnPointerDown(const PointerEvent& event) override;
  void OnDragBegin(const PointerEvent& event) override { mLastFinger = event.pressPosition; }
  void OnDrag(const PointerEvent& event) override;

 private:
  Listener* mListener = nullptr;
  Vec2 mLastFinger;  // pixels
};
