#pragma once

#include "core/controller/base_controller.h"
#include "engine/canvas.h"
#include "engine/label.h"

// A word in large letters over the match: that it is over. It goes by itself.
class MatchEventTextAnimationLayout final : public BaseController {
 public:
  static inline const Event<MatchEventTextAnimationLayout*> EVENT_SHOW;
  static inline const Event<> EVENT_ANIMATION_COMPLETED;
  static inline const Event<> EVENT_HIDE;
  static constexpr float HIDE_DELAY = 5;  // seconds

  static Handle<MatchEventTextAnimationLayout> instance;  // the newest

  static void Show(BaseActivity& activity, const std::string& message);
  static bool IsVisible() { return instance && instance->mIsVisible; }
  static bool IsLayoutAnimationCompleted() { return IsVisible() && instance->mIsAnimationCompleted; }

  void AssignObjects() override;
  void OnStart() override;

 private:
  void CompleteAnimation();
  void Hide();

  Child<Label> textView{this, "Text"};
  Child<GroupFader> cgText{this, "Text"};
  Tween mAnimation;
  bool mIsVisible = false, mIsAnimationCompleted = false;
};
