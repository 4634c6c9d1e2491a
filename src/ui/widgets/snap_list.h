#pragma once

#include <functional>
#include <vector>

#include "engine/component.h"
#include "engine/pointer.h"

// Panels side by side, of which one comes to rest in the middle. They are the children of the node "Content" that are
// active, as many as there are at the moment: create them, and take one out with TakeOut.
//
//   <SnapList name="List" spacing="40" size="2000 700"><Node name="Content" anchor="stretch"/></SnapList>
//
// How it moves:
//   1. Under a finger the panels follow it, past the ends less and less.
//   2. Let go, the list chooses the panel that the throw would reach, at least the next one for a flick, and a spring
//      brings it to the middle.
//   3. In a circle the first panel follows the last. That needs enough panels to fill the screen and one more.
// Positions count panels: at 1.5 the second has gone halfway and the third has come as far.
class SnapList final : public Component, public DragHandler, public WheelHandler {
 public:
  float spacing = 0;
  bool isCircle = false;

  Node& GetContent() const;
  int GetCount() const { return int(GetPanels().size()); }
  int GetCentered() const;    // the one that rests in the middle, or is on its way there
  float GetPosition() const;  // where the list is now
  bool IsMoving() const;
  void GoTo(int index, bool isAnimated = true);
  void GoToNext() { Step(1); }
  void GoToPrevious() { Step(-1); }
  void TakeOut(int index);  // destroys the panel; those behind it move up

  // Another panel is chosen: also told of the first one, and after one was taken out.
  void OnCentered(std::function<void(int index)> listener) { mCenteredListener = std::move(listener); }
  // In each frame in which the list has moved.
  void OnMoved(std::function<void(float position)> listener) { mMovedListener = std::move(listener); }

  void LateUpdate() override;
  void Disabled() override;
  void CopyFrom(const Component& other) override;

  void OnDragBegin(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnDragEnd(const PointerEvent& event) override;
  bool WantsDrag(const PointerEvent& event) const override;
  bool CatchesFinger(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event) override;

 private:
  std::vector<Node*> GetPanels() const;
  float GetStep() const;  // from one panel to the next, in canvas units
  float GetFingerPosition(Vec2 screenPosition) const;
  int Wrap(int index) const;
  void Step(int way);
  void Move(float seconds);
  void MeasureSpeed();
  void Place();
  void Tell();

  mutable Handle<Node> mContent;
  // In panels. In a circle they go on and on, and are wrapped when asked for.
  int mTarget = 0;
  float mPosition = 0, mSpeed = 0;

  int mFinger = -1;
  float mFingerStart = 0, mPositionStart = 0, mLastPosition = 0;

  int mToldCentered = -1;
  float mToldPosition = -1;
  std::function<void(int)> mCenteredListener;
  std::function<void(float)> mMovedListener;
};
