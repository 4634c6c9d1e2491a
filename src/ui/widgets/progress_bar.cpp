#include "ui/widgets/progress_bar.h"

REGISTER(ProgressBar, BaseTemplateController)
    .Needs<Slider>()
    .Set("display", &ProgressBar::displayType)
    .Set("least", &ProgressBar::minVisualPercentage);

void ProgressBar::AssignObjects() { slider->SetInteractable(false); }

void ProgressBar::SetPercentage(float percentage, bool isAnimate) {
  mAnimationTargetPercentage = percentage;
  if (!isAnimate || percentage < GetPercentage()) Show(percentage);
}

void ProgressBar::OnUpdate() {
  float percentage = GetPercentage();
  if (percentage < mAnimationTargetPercentage) Show(std::min(percentage + 1, mAnimationTargetPercentage));
}

void ProgressBar::Show(float percentage) {
  mIsManuelText = false;
  mValue = UNKNOWN;
  slider->SetValue(slider->GetMax() * percentage / 100);
  ShowLeast();
  ShowText();
}

void ProgressBar::SetValue(float value) {
  mIsManuelText = false;
  mValue = value;
  mAnimationTargetPercentage = 0;
  slider->SetValue(value);
  ShowText();
  ShowLeast();
}

void ProgressBar::SetValues(float value, float maxValue) {
  slider->SetMax(maxValue);
  SetValue(value);
}

void ProgressBar::ShowLeast() {
  if (slider->GetValue() != 0 && GetPercentage() < minVisualPercentage) {
    slider->SetValue(minVisualPercentage * slider->GetMax() / 100);
  }
}

void ProgressBar::ShowText() {
  if (mIsManuelText) return;
  Write(displayType == DisplayType::PERCENT
            ? ToParameter(int(GetPercentage())) + "%"
            : ToParameter(int(GetValue())) + "/" + ToParameter(slider->GetMax()));
}

void ProgressBar::SetText(const std::string& text) {
  mIsManuelText = true;
  Write(text);
}

void ProgressBar::SetTextVisible(bool isVisible) {
  if (text) text->GetNode().SetActive(isVisible);
}

void ProgressBar::Write(const std::string& value) {
  if (text) text->SetText(value);
}
