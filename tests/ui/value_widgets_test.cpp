/*
 * Moves sliders, steppers and progress bars by finger or by setter and checks what they report and
 * show. The fixture listens to sliders and steppers and notes the reported values; a bar has no
 * listener here, so its children are read after a frame.
 */
#include "tests/support/widget_test.h"
#include "ui/widgets/increase_decrease_view.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/slider_view.h"

namespace {

struct ValueWidgetsTest : WidgetTest, SliderView::Listener, IncreaseDecreaseView::Listener {
  void OnSliderValueChange(SliderView& view, float value) override { Note(ToParameter(value)); }
  void OnIncreaseDecreaseSelectionChange(IncreaseDecreaseView& view, float value) override {
    Note(ToParameter(value));
  }
  // Where a slider shows that value.
  static Vec2 PlaceOf(SliderView& view, float value) {
    // The track is 588 wide with 50 at its middle: 72 lies 588 * 22 / 100 = 129.36 to the right.
    return MiddleOf(view.GetNode()) + Vec2{588 * (value - 50) / 100, 0};
  }
};

TEST_F(ValueWidgetsTest, AFingerMovesASliderInSteps) {
  auto& view = Make<SliderView>("<SliderView style='slider'/>");
  view.SetListener(this);
  view.SetThickness(10);
  finger.Tap(PlaceOf(view, 47.2f));
  finger.Drag(PlaceOf(view, 50), PlaceOf(view, 72), 4);
  EXPECT_EQ(Taken(), "50 60 70 ");
  finger.Drag(PlaceOf(view, 70), PlaceOf(view, 500), 2);
  EXPECT_EQ(Taken(), "100 ");
  finger.Drag(PlaceOf(view, 30), PlaceOf(view, 30) + Vec2{0, 200}, 3);  // meant for a list around it
  EXPECT_EQ(Taken(), "");
}

TEST_F(ValueWidgetsTest, ASliderIsSetQuietly) {
  auto& view = Make<SliderView>("<SliderView style='slider'><TextView name='Text'/></SliderView>");
  view.SetListener(this);
  view.SetValue(150, false);
  EXPECT_EQ(view.GetValue(), 100);
  // The value is kept within the range, but the text shows the number as it was given.
  EXPECT_EQ(Find<Label>(view, "Text").GetText(), "150");
  EXPECT_EQ(Taken(), "");
  view.SetValue(20, true);
  EXPECT_EQ(Taken(), "20 ");
}

TEST_F(ValueWidgetsTest, QuickTapsTakeLargerSteps) {
  auto& view = Make<IncreaseDecreaseView>("<IncreaseDecreaseView style='stepper'/>");
  view.SetListener(this);
  Wait(1);
  auto tap = [&](const char* button, float pause) {
    Tap(Find(view, button));
    // A tap takes two frames, so pause runs from the start of one tap to the start of the next.
    Wait(pause - 2 * TestFinger::FRAME);
  };
  for (float pause : {0.1f, 0.1f, 0.1f, 0.4f, 1.f}) tap("IncreaseButton", pause);
  // Taps 0.1 s apart raise the step to 2, 3 and 4; after 0.4 s it is 1 again. At 0.3 s apart the
  // steps are 1, 2 and 2.
  EXPECT_EQ(Taken(), "1 3 6 10 11 ");
  for (float pause : {0.3f, 0.3f, 1.f}) tap("DecreaseButton", pause);
  EXPECT_EQ(Taken(), "10 8 6 ");
  view.SetMinMaxValue(5.5f, 7);
  tap("DecreaseButton", 1);
  EXPECT_EQ(Taken(), "5.5 ");
  view.SetStepValue(0.25f);
  // The text has two decimals and shows even a number below the range.
  view.SetCurrentValue(1.375f);
  EXPECT_EQ(Find<Label>(view, "ValueText").GetText(), "1.38");
}

TEST_F(ValueWidgetsTest, ABarShowsAndTellsItsValue) {
  auto& bar = Make<ProgressBar>("<ProgressBar style='progress' least='5'/>");
  const Label& text = Find<Label>(bar, "ProgressText");
  auto getFill = [&] { return Find<Rectangle>(bar, "Fill").GetSize().x / 588; };
  bar.SetValue(1);
  Loop::Frame(0);
  // The text has the true 1, the percentage the least of 5. Even 5 percent would be only 29.4
  // wide, less than the 56 of the ends.
  EXPECT_EQ(text.GetText(), "1/100");
  EXPECT_NEAR(getFill(), 56 / 588.f, 1e-3f);  // never narrower than its two round ends
  EXPECT_EQ(bar.GetPercentage(), 5);
  bar.SetValues(450, 1000);
  Loop::Frame(0);
  EXPECT_EQ(text.GetText(), "450/1000");
  EXPECT_NEAR(getFill(), 0.45f, 1e-3f);
  bar.SetText("full");
  Loop::Frame(0);
  EXPECT_EQ(text.GetText(), "full");
}

TEST_F(ValueWidgetsTest, ABarGrowsPointByPointToItsLastTarget) {
  auto& bar = Make<ProgressBar>("<ProgressBar style='progress' display='percent'/>");
  const Label& text = Find<Label>(bar, "ProgressText");
  bar.SetPercentage(10);
  bar.SetPercentage(95, true);
  // The bar grows by one point a frame, even if no time passes: 10 becomes 13 after three, and 95
  // needs 85.
  for (int i = 0; i < 3; i++) Loop::Frame(0);
  EXPECT_EQ(text.GetText(), "13%");
  for (int i = 0; i < 100; i++) Loop::Frame(0);
  EXPECT_EQ(text.GetText(), "95%");
  bar.SetPercentage(20);  // nothing is left of the animation
  for (int i = 0; i < 3; i++) Loop::Frame(0);
  EXPECT_EQ(text.GetText(), "20%");
}

}  // namespace
