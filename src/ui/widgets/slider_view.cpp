#include "ui/widgets/slider_view.h"

#include <cmath>

REGISTER(SliderView, View).Needs<Slider>();

void SliderView::SetListeners() {
  View::SetListeners();
  mLastValue = GetValue();
  slThis->SetOnValueChanged([this](float value) { OnValueChanged(value); });
}

void SliderView::OnValueChanged(float value) {
  if (mIsSilent) return;
  if (mThickness > 1) {
    mIsSilent = true;
    slThis->SetValue(float(mThickness) * std::nearbyint(value / float(mThickness)));
    mIsSilent = false;
    if (GetValue() == mLastValue) return;
  }
  mLastValue = GetValue();
  if (mListener) mListener->OnSliderValueChange(*this, mLastValue);
}

void SliderView::SetValue(float value, bool isTriggerListener) {
  Post([=, this] {
    mIsSilent = !isTriggerListener;
    slThis->SetValue(value);
    mIsSilent = false;
    mLastValue = GetValue();
    if (tvValue) tvValue->SetText(ToParameter(value));
  });
}

void SliderView::SetMinValue(int value) {
  Post([=, this] { slThis->SetMin(float(value)); });
}

void SliderView::SetMaxValue(int value) {
  Post([=, this] { slThis->SetMax(float(value)); });
}
