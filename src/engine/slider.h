#pragma once

#include <functional>

#include "engine/layout.h"
#include "engine/pointer.h"

// A number between two ends, shown by its children: "Fill" lies in the track and reaches from the left to the
// value, "Handle" stands on it. Either may be missing. A tap on the track or a drag along it changes the value;
// a drag across it is left to the list around.
class Slider final : public LayoutRule, public ClickHandler, public DragHandler {
 public:
  float GetValue() const { return mValue; }
  void SetValue(float value);  // kept between the ends; tells the listener of a change
  float GetMin() const { return mMin; }
  float GetMax() const { return mMax; }
  void SetMin(float min);
  void SetMax(float max);
  float GetShare() const { return mMax > mMin ? (mValue - mMin) / (mMax - mMin) : 0; }  // of the way: 0 to 1

  void SetInteractable(bool isInteractable) { mIsInteractable = isInteractable; }
  void SetOnValueChanged(std::function<void(float)> listener) { mListener = std::move(listener); }

  void OnPointerClick(const PointerEvent& event) override;
  void OnDragBegin(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  bool WantsDrag(const PointerEvent& event) const override;

  void CopyFrom(const Component& other) override;

 private:
  struct Track {
    float start, length;  // in the node's own space
  };
  Track GetTrack() const;
  void PlaceChildren(Axis axis, bool isForced) override;
  void MoveTo(float x);

  float mMin = 0, mMax = 1, mValue = 0;
  bool mIsInteractable = true;
  float mGrip = 0;  // from the finger to the value's place, when it took the handle
  std::function<void(float)> mListener;
};
