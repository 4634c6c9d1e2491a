/*
 * Turns taps on two buttons into steps of a number, held between its limits, and reports the
 * result. OnClick first lets Accelerate settle the multiplier, then takes the step through
 * SetCurrentValue, which rounds what is shown but not what is kept.
 */
#include "ui/widgets/increase_decrease_view.h"

#include <algorithm>
#include <cmath>

#include "engine/clock.h"

REGISTER(IncreaseDecreaseView, View);

namespace {

const float PAUSE = 0.2f;  // seconds after which steps are single again
const float LARGEST_STEP = 10;

// As many decimals as the step has: 0.25 gives 2.
float RoundLike(float value, float step) {
  std::string digits = ToParameter(step);
  size_t point = digits.find('.');
  // Step 0.25 gives a unit of 100, so 0.7501 is shown as 75 / 100 = 0.75. A step written without a
  // point gives a unit of 1.
  double unit = std::pow(10, point == digits.npos ? 0 : double(digits.size() - point - 1));
  return float(std::nearbyint(double(value) * unit) / unit);
}

}  // namespace

void IncreaseDecreaseView::SetListeners() {
  View::SetListeners();
  btnIncrease->SetOnClickListener(this);
  btnDecrease->SetOnClickListener(this);
}

void IncreaseDecreaseView::PrepareUi() {
  View::PrepareUi();
  btnIncrease->SetFastClickEnable(true);
  btnDecrease->SetFastClickEnable(true);
  SetCurrentValue(mCurrentValue);
}

void IncreaseDecreaseView::SetCurrentValue(float value) {
  mCurrentValue = value;
  tvValue->SetText(ToParameter(RoundLike(value, mStepValue)));
}

void IncreaseDecreaseView::SetEnable(bool isEnable) {
  View::SetEnable(isEnable);
  SetCurrentValue(0);
}

void IncreaseDecreaseView::OnClick(View& view) {
  if (!IsEnable()) return;
  bool isIncrease = btnIncrease == &view;
  // Comes before the step is worked out, so a quick tap already gains from it. From 0 with a step
  // of 1, three taps on plus less than 0.2 seconds apart lead to 1, 3 and 6.
  Accelerate(isIncrease ? 0.2f : 0.5f);
  float step = mStepValue * mStepMultiplier;
  SetCurrentValue(isIncrease ? std::min(mCurrentValue + step, mMaxValue)
                             : std::max(mCurrentValue - step, mMinValue));
  // Also called when the value already stood at its limit and didn't change.
  if (mListener) mListener->OnIncreaseDecreaseSelectionChange(*this, mCurrentValue);
}

void IncreaseDecreaseView::Accelerate(float window) {
  double now = Clock::GetTime();
  if (now - mLastClickTimeForStepMultiplier < window) {
    mStepMultiplier = std::min(mStepMultiplier + 1, LARGEST_STEP);
    InvokeDelayedAction(PAUSE, {this, &IncreaseDecreaseView::ResetStepMultiplier}, true);
  }
  mLastClickTimeForStepMultiplier = now;
}
