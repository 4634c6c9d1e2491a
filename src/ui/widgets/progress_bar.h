#pragma once

#include "engine/slider.h"
#include "ui/widgets/text_view.h"

// How far something is. The styles "progress-..." bring its parts.
class ProgressBar final : public BaseTemplateController {
 public:
  enum class DisplayType {
    PERCENT,        // 30%
    MIN_SLASH_MAX,  // 3/10
  };

  // In percent of its maximum. With an animation it grows there, by a point a frame.
  void SetPercentage(float percentage, bool isAnimate = false);
  float GetPercentage() const { return slider->GetValue() * 100 / slider->GetMax(); }
  void SetValue(float value);
  void SetValues(float value, float maxValue);
  float GetValue() const { return mValue == UNKNOWN ? slider->GetValue() : mValue; }

  void SetText(const std::string& text);  // until the next value
  void SetTextVisible(bool isVisible);

  DisplayType displayType = DisplayType::MIN_SLASH_MAX;
  float minVisualPercentage = 0;  // a bar that isn't empty shows at least that much

  void AssignObjects() override;
  void OnUpdate() override;

 private:
  static constexpr float UNKNOWN = -1;

  void Show(float percentage);
  void ShowLeast();
  void ShowText();
  void Write(const std::string& text);

  Child<Slider> slider{this, ""};
  OptionalChild<Label> text{this, "ProgressText"};

  bool mIsManuelText = false;
  float mAnimationTargetPercentage = 0;
  float mValue = UNKNOWN;
};

inline std::span<const char* const> AttributeNames(ProgressBar::DisplayType*) {
  static constexpr const char* names[] = {"percent", "value"};
  return names;
}
