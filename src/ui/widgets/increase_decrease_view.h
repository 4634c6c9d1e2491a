#pragma once

#include <limits>

#include "ui/widgets/text_view.h"

// A number between a minus and a plus. Quick taps take ever larger steps, up to ten at once. The style "stepper"
// brings its parts.
class IncreaseDecreaseView final : public View, public View::OnClickListener {
 public:
  class Listener {
   public:
    virtual void OnIncreaseDecreaseSelectionChange(IncreaseDecreaseView& view, float value) = 0;
  };
  void SetListener(Listener* listener) { mListener = listener; }

  void SetCurrentValue(float value);  // without a word to the listener
  float GetCurrentValue() const { return mCurrentValue; }
  void SetStepValue(float step) { mStepValue = step; }  // it also says how many decimals are shown
  void SetMinMaxValue(float min, float max) { mMinValue = min, mMaxValue = max; }  // for steps from now on
  void SetEnable(bool isEnable) override;                                          // begins at 0 again

  void SetListeners() override;
  void PrepareUi() override;
  void OnClick(View& view) override;

 private:
  void Accelerate(float window);
  void ResetStepMultiplier() { mStepMultiplier = 1; }

  Child<View> btnIncrease{this, "IncreaseButton"}, btnDecrease{this, "DecreaseButton"};
  Child<TextView> tvValue{this, "ValueText"};

  Listener* mListener = nullptr;
  float mStepValue = 1, mStepMultiplier = 1, mCurrentValue = 0;
  float mMinValue = std::numeric_limits<float>::lowest(), mMaxValue = std::numeric_limits<float>::max();
  double mLastClickTimeForStepMultiplier = 0;
};
