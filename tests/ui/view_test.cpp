/*
 * Presses, taps and drags on views on a bare canvas and checks when they click, sound and shrink.
 * AddView runs a frame after making a view, so that its place can be asked for at once. Listener
 * and actions append words to told in the order they are called, and Taken hands these over and
 * empties it.
 */
#include "ui/view.h"

#include "core/device/audio_manager.h"
#include "engine/canvas.h"
#include "engine/log.h"
#include "engine/touch_area.h"
#include "tests/support/screen_test.h"

namespace {

// Outlives the fixtures, so the constructor sets it back to 0.
int sSounds = 0;

struct ViewTest : ScreenTest, View::OnClickListener {
  ViewTest() {
    sSounds = 0;
    AudioManager::sOnPlay = [](const AudioType* type) { sSounds += type == AudioType::BUTTON_CLICK; };
    canvas.AddComponent<Canvas>();
    Loop::Frame(0);
  }
  ~ViewTest() override {
    AudioManager::sOnPlay = [](const AudioType*) {};
  }

  View& AddView(Node& parent, Vec2 size) {
    Node& node = Node::Create("view", &parent);
    node.AddComponent<TouchArea>();
    View& view = node.AddComponent<View>();
    node.GetRectangle()->SetSizeDelta(size);
    Loop::Frame(0);
    return view;
  }
  void OnClick(View& view) override { told += "listener "; }
  // Keeps the pointer, not a copy of the text: word must outlive the action, as a literal does.
  Action Note(const char* word) {
    return [this, word] { told += std::string(word) + " "; };
  }
  std::string Taken() { return std::exchange(told, ""); }

  Node& canvas = Node::Create("canvas");
  std::string told;
};

TEST_F(ViewTest, ATapShrinksItSoundsAndTellsBothOnce) {
  View& view = AddView(canvas, {300, 100});
  view.SetOnClickListener(this);
  view.SetOnClickAction(Note("action"));
  view.SetScale(2, 2);
  finger.Press(MiddleOf(view.GetNode()));
  EXPECT_EQ(sSounds, 1);
  EXPECT_EQ(Taken(), "");
  Wait(0.2f);
  // The shrinking multiplies the scale that was set, 2, and the release leads back to just that.
  EXPECT_FLOAT_EQ(view.GetNode().GetScale().x, 2 * 300 / 315.f);
  finger.Release();
  EXPECT_EQ(Taken(), "listener action ");
  Wait(0.2f);
  EXPECT_EQ(view.GetNode().GetScale(), (Vec2{2, 2}));
}

TEST_F(ViewTest, OnlyADeliberateTapIsAClick) {
  View& view = AddView(canvas, {300, 100});
  view.SetOnClickAction(Note("click"));
  Vec2 middle = MiddleOf(view.GetNode());
  finger.Tap(middle);
  finger.Tap(middle);  // too soon after the first
  EXPECT_EQ(Taken(), "click ");
  Wait(0.3f);
  finger.Drag(middle, middle + Vec2{0, 200}, 3);
  EXPECT_EQ(Taken(), "");
  Wait(0.2f);
  EXPECT_EQ(view.GetNode().GetScale().x, 1);  // it sprang back all the same

  view.SetFastClickEnable(true);
  finger.Tap(middle);
  finger.Tap(middle);
  EXPECT_EQ(Taken(), "click click ");
  view.SetEnable(false);
  sSounds = 0;
  finger.Tap(middle);
  EXPECT_EQ(Taken(), "");
  EXPECT_EQ(sSounds, 0);
}

TEST_F(ViewTest, TheSecondPressOfTwoIsADoubleClick) {
  View& view = AddView(canvas, {300, 100});
  view.SetDoubleClickAction(Note("double"));
  finger.Tap(MiddleOf(view.GetNode()));
  EXPECT_EQ(sSounds, 0);
  // After 0.3 s the second press still counts, and it acts without waiting for the release. The
  // first tap, with no click action set, makes no sound.
  Wait(0.3f);
  finger.Press(MiddleOf(view.GetNode()));
  EXPECT_EQ(Taken(), "double ");
  EXPECT_EQ(sSounds, 1);
  finger.Release();

  view.SetOnClickAction(Note("click"));
  Wait(0.5f);
  finger.Tap(MiddleOf(view.GetNode()));
  finger.Tap(MiddleOf(view.GetNode()));
  EXPECT_EQ(Taken(), "click double ");
}

TEST_F(ViewTest, TheSecondTapIsNotForWhatTheFirstHasBroughtUp) {
  // Both views lie at the same place. The second tap is ignored after 0.1 s when it is 55 away but
  // accepted at 65, and after 0.45 s it is accepted even on the same spot. 65 is still inside
  // next, which reaches 150 to each side.
  const struct {
    float seconds, way;
    const char* told;
  } CASES[] = {
      {0.1f, 0, "first "}, {0.1f, 55, "first "}, {0.1f, 65, "first next "}, {0.45f, 0, "first next "}};
  for (const auto& [seconds, way, expected] : CASES) {
    View &first = AddView(canvas, {300, 300}), &next = AddView(canvas, {300, 300});
    next.SetVisible(false);
    next.SetOnClickAction(Note("next"));
    first.SetOnClickAction([&] {
      told += "first ";
      first.GetNode().Destroy();
      next.SetVisible(true);
    });
    // Read before the tap, since first is destroyed by its own click.
    const Vec2 middle = MiddleOf(first.GetNode());
    finger.Tap(middle);
    Wait(seconds);
    finger.Tap(middle + Vec2{way, 0});
    EXPECT_EQ(Taken(), expected) << seconds << " s, " << way;
    next.GetNode().Destroy();
    Wait(1);
  }
}

TEST_F(ViewTest, ARowIsTappedThroughItsTextsButNotThroughItsButtons) {
  View& row = AddView(canvas, {1000, 200});
  row.SetOnClickAction(Note("row"));
  View& text = AddView(row.GetNode(), {200, 100});
  text.SetEnable(false);
  Tap(text.GetNode());
  EXPECT_EQ(Taken(), "row ");
  Wait(0.3f);
  text.SetEnable(true);
  // The exception ends in the log, whose printing is off meanwhile, and not in the test. The tap
  // still doesn't go on to the row, and the view springs back.
  text.SetOnClickAction([] { throw std::runtime_error("no luck"); });
  Log::SetPrinted(false);
  Tap(text.GetNode());
  Log::SetPrinted(true);
  EXPECT_EQ(Taken(), "");
  Wait(0.2f);
  EXPECT_EQ(text.GetNode().GetScale().x, 1);
}

// The margin makes it higher than it looks. Whatever else in it can be touched, like an open list, doesn't.
TEST_F(ViewTest, AMarginBelongsToItsView) {
  View& view = AddView(canvas, {300, 74});
  view.SetOnClickAction(Note("click"));
  auto addArea = [&](Node& parent, Vec2 size, float y) {
    Node& area = Node::Create("area", &parent);
    area.AddComponent<TouchArea>();
    area.GetRectangle()->SetSizeDelta(size);
    area.GetRectangle()->SetAnchoredPosition({0, y});
  };
  addArea(view.GetNode(), {340, 130}, 0);
  Node& list = Node::Create("list", &view.GetNode());
  addArea(list, {300, 300}, -300);
  Loop::Frame(0);
  const Vec2 middle = MiddleOf(view.GetNode());
  // The margin reaches 170 and 65 from the middle, the view itself 150 and 37. So {0, 60} and
  // {165, -60} are on the margin alone and {0, 70} is outside both; a finger that has moved there
  // before its release doesn't click. {0, -300} is on the list.
  const struct {
    Vec2 press, release;
    const char* told;
  } CASES[] = {
      {{0, 60}, {0, 60}, "click "}, {{165, -60}, {0, 0}, "click "}, {{0, 70}, {0, 70}, ""},
      {{0, 60}, {0, 70}, ""},       {{0, -300}, {0, -300}, ""},
  };
  for (const auto& [press, release, expected] : CASES) {
    finger.Press(middle + press);
    finger.MoveTo(middle + release);
    finger.Release();
    EXPECT_EQ(Taken(), expected) << press.x << " " << press.y;
    Wait(0.5f);
  }
}

}  // namespace
