#pragma once

#include "engine/image.h"
#include "engine/rectangle.h"
#include "ui/widgets/text_view.h"

// What a hero has, and after it what is gained: by its accessories, or by its next level. The bars grow from where they
// are.
class PowerProgressBar final : public BaseController {
 public:
  void SetValues(float progress1, float progress2, float max);

 private:
  void Refresh();
  void Show(float own, float whole);  // shares of the bar

  Child<TextView> tvProgress1{this, "Progress1/Text"};  // both together
  Child<TextView> tvProgress2{this, "Progress2Text"};   // the gain, at the bar's end
  Child<Image> imgProgress1{this, "Progress1/Image"}, imgProgress2{this, "Progress2/Image"};
  Child<Rectangle> rtBg{this, "Bg"};

  float mOwn = 0, mGain = 0, mMax = 0;
  float mShownOwn = 0, mShownWhole = 0;
  Tween mGrowth;
};
