#pragma once

#include <functional>
#include <span>
#include <vector>

#include "engine/layout.h"
#include "engine/pointer.h"

enum class ScrollAxis { VERTICAL, HORIZONTAL };

// A window on a content that is longer than it: a finger moves it, lets it roll, and stops it.
//
// The content is the node "Content" somewhere below; its parent is the window. Positions are counted in
// canvas units from the start, which is the top or the left (for a list that grows from its end, the bottom
// or the right).
//
// How it moves:
//   1. Under a finger the content follows it exactly. Past its ends it follows less and less, as if on a
//      rubber band.
//   2. Let go, it keeps the finger's speed of the last moments and loses 86 % of it in each second.
//   3. Past an end a spring takes over, with the speed that there is, and brings it back without swinging.
//   4. A finger that touches it while it rolls holds it, and presses nothing.
//   5. A drag across its direction, or on a content that fits, is left to a list around it.
// Towards an end that isn't reached yet, the content fades.
// It runs by the unscaled clock, with steps that are exact for any frame time: it feels the same at any rate.
class ScrollView : public LayoutRule, public DragHandler, public WheelHandler {
 public:
  ScrollAxis axis = ScrollAxis::VERTICAL;
  bool isFromEnd = false;   // begins at the bottom or right
  bool isCentered = false;  // a content that fits stands in the middle
  float fade = 80;          // the way on which it fades at most, in canvas units

  Node& GetContent() const;

  float GetScrollPosition() const { return mPosition; }
  // At once. A finger that holds the content, or its rolling, goes on from there.
  void SetScrollPosition(float position);
  float GetScrollSize() const;    // the position at the end; 0 when all fits
  float GetViewportSize() const;  // along the axis

  // From 0 (left, bottom) to 1 (right, top); see Tween::Scroll. Setting it ends the rolling, but while a
  // finger holds the content, the finger wins.
  float GetNormalizedPosition() const;
  void SetNormalizedPosition(float position);

  Vec2 GetVelocity() const;  // of the content, in units a second
  void SetVelocity(Vec2 velocity);
  bool IsDragged() const { return mFinger >= 0; }

  // Called once in each frame in which the position or the sizes changed, after all else has moved.
  void OnScrolled(std::function<void(ScrollView&)> listener) { mListeners.push_back(std::move(listener)); }

  void LateUpdate() override;
  void Disabled() override;
  void CopyFrom(const Component& other) override;

  void OnDragBegin(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnDragEnd(const PointerEvent& event) override;
  bool WantsDrag(const PointerEvent& event) const override;
  bool CatchesFinger(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event) override;

 protected:
  // The position or the sizes have changed.
  virtual void Moved() {}
  Axis GetAxis() const { return axis == ScrollAxis::VERTICAL ? HEIGHT : WIDTH; }
  // Whether positions grow with the content's coordinates: a list read downwards moves up.
  float GetSign() const { return (axis == ScrollAxis::VERTICAL) != isFromEnd ? 1.f : -1.f; }

 private:
  void PlaceChildren(Axis placed, bool isForced) override;
  void Place();  // puts the content where the position says
  void Fade();   // as much as there is more to come
  float GetFingerPosition(Vec2 screenPosition) const;
  void Move(float seconds);  // by itself

  mutable Handle<Node> mContent;
  float mPosition = 0, mSpeed = 0;  // the speed counts in positions
  float mWheelRest = 0;             // what the wheel still wants

  int mFinger = -1;
  float mFingerStart = 0, mPositionStart = 0;  // when the drag began; the position as if there were no band
  struct Sample {
    double time;
    float position;  // of the finger
  };
  std::vector<Sample> mSamples;

  float mToldPosition = -1, mToldSize = -1;
  std::vector<std::function<void(ScrollView&)>> mListeners;
};

inline std::span<const char* const> AttributeNames(ScrollAxis*) {
  static constexpr const char* names[] = {"vertical", "horizontal"};
  return names;
}
