#pragma once

#include "ui/widgets/text_view.h"

// A number on a corner, which calls for attention every five seconds; at 0 it hides. The style "badge" brings its
// parts and its place.
class BadgeView final : public View {
 public:
  void SetCount(int count);
  void IncreaseCount() { SetCount(mCount + 1); }
  int GetCount() const { return mCount; }
  void PlayPulseAnimation();

  void AssignObjects() override;
  void PrepareUi() override;

 private:
  void StartPulse();

  Child<TextView> textView{this, "Text"};
  Vec2 mInitialScale{1, 1};
  int mCount = 0;
};
