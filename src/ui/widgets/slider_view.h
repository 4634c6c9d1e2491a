#pragma once

#include "engine/slider.h"
#include "ui/widgets/text_view.h"

// A number that the player drags; the style "slider" brings its parts.
class SliderView final : public View {
 public:
  class Listener {
   public:
    virtual void OnSliderValueChange(SliderView& view, float value) = 0;
  };
  void SetListener(Listener* listener) { mListener = listener; }

  // Its text, if it has one, shows the value as given, also one past the end. Dragging leaves the text alone.
  void SetValue(float value, bool isTriggerListener);
  float GetValue() const { return slThis->GetValue(); }
  void SetMinValue(int value);
  void SetMaxValue(int value);
  float GetMinValue() const { return slThis->GetMin(); }
  float GetMaxValue() const { return slThis->GetMax(); }
  void SetThickness(int thickness) { mThickness = thickness; }  // above 1, the player gets only its multiples

  void SetListeners() override;
  // The slider's own: a press on it is none on the row that it stands in.
  void OnPointerDown(const PointerEvent& event) override {}
  void OnPointerUp(const PointerEvent& event) override {}

 private:
  void OnValueChanged(float value);

  Child<Slider> slThis{this, ""};
  OptionalChild<TextView> tvValue{this, "Text"};
  Listener* mListener = nullptr;
  int mThickness = 1;
  float mLastValue = 0;  // that the listener knows
  bool mIsSilent = false;
};
