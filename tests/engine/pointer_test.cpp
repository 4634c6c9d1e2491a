#include "engine/pointer.h"

#include <gtest/gtest.h>

#include "engine/canvas.h"
#include "engine/drag_to_move.h"
#include "engine/hit_test.h"
#include "engine/keyboard.h"
#include "engine/mask.h"
#include "engine/rectangle.h"
#include "engine/screen.h"
#include "engine/touch_area.h"
#include "tests/support/finger.h"

namespace {

std::string sCalls;

std::string Taken() { return std::exchange(sCalls, ""); }

void Note(const Component& component, const char* what, const PointerEvent& event) {
  sCalls += (sCalls.empty() ? "" : " ") + component.GetNode().GetName() + "." + what +
            (event.isDragging ? "*" : "");
}

struct Presser : Component, PressHandler {
  void OnPointerDown(const PointerEvent& event) override { Note(*this, "down", event); }
  void OnPointerUp(const PointerEvent& event) override { Note(*this, "up", event); }
};
struct Clicker : Component, ClickHandler {
  void OnPointerClick(const PointerEvent& event) override { Note(*this, "click", event); }
};
struct Dragger : Component, DragHandler {
  void OnDragBegin(const PointerEvent& event) override { Note(*this, "begin", event); }
  void OnDrag(const PointerEvent& event) override { Note(*this, "drag", event); }
  void OnDragEnd(const PointerEvent& event) override { Note(*this, "end", event); }
  bool WantsDrag(const PointerEvent& event) const override {
    Vec2 way = event.position - event.pressPosition;
    return axis == 'a' || (std::abs(way.x) > std::abs(way.y)) == (axis == 'x');
  }
  bool CatchesFinger(const PointerEvent& event) override { return isRolling; }
  char axis = 'a';
  bool isRolling = false;
};
struct Dropper : Component, DropHandler {
  void OnDrop(const PointerEvent& event) override { Note(*this, "drop", event); }
};

struct PointerTest : testing::Test {
  PointerTest() {
    Screen::SetSize(2560, 1440);  // a pixel is a canvas unit
    canvas.AddComponent<Canvas>();
  }
  ~PointerTest() override {
    Loop::Shutdown();
    Taken();
  }
  // With its centre at a place of the screen.
  static Node& Add(const char* name, Node& parent, Vec2 center, Vec2 size) {
    Node& node = Node::Create(name, &parent);
    node.AddComponent<TouchArea>();
    node.GetRectangle()->SetSizeDelta(size);
    node.SetPosition(center);
    return node;
  }
  static std::string Hits(Vec2 position) {
    std::string names;
    for (Node* node : HitTest::GetAll(position)) names += node->GetName() + " ";
    EXPECT_EQ(names.empty(), HitTest::GetFirst(position) == nullptr);
    return names;
  }
  Node& canvas = Node::Create("canvas");
  TestFinger finger;
};

TEST_F(PointerTest, EachKindOfEventFindsItsOwnHandler) {
  Node& list = Add("list", canvas, {500, 500}, {800, 800});
  list.AddComponent<Dragger>();
  Node& row = Add("row", list, {500, 500}, {800, 100});
  row.AddComponent<Presser>();
  row.AddComponent<Clicker>();
  Add("icon", row, {200, 500}, {80, 80});
  Add("slot", canvas, {2000, 500}, {300, 300}).AddComponent<Dropper>();

  finger.Tap({200, 500});
  EXPECT_EQ(Taken(), "row.down row.up row.click");
  finger.Press({200, 500});
  finger.MoveTo({202, 500});  // less than a finger's tremble
  finger.Release();
  EXPECT_EQ(Taken(), "row.down row.up row.click");

  finger.Press({200, 500});
  finger.MoveTo({240, 500});
  EXPECT_EQ(Taken(), "row.down row.up* list.begin* list.drag*");
  finger.MoveTo({2000, 500});
  finger.Release();
  EXPECT_EQ(Taken(), "list.drag* slot.drop* list.end*");

  // Without anybody to take the drag, the press lasts until the finger goes up, wherever that is.
  list.GetComponent<Dragger>()->SetEnabled(false);
  finger.Press({200, 500});
  finger.MoveTo({2500, 1000});
  EXPECT_EQ(Taken(), "row.down");
  finger.Release();
  EXPECT_EQ(Taken(), "row.up");
}

TEST_F(PointerTest, WhoHasThePressAndTheDragHearsOfTheDropFirst) {
  Node& item = Add("item", canvas, {300, 300}, {100, 100});
  item.AddComponent<Presser>();
  item.AddComponent<Dragger>();
  GroupFader& fader = item.AddComponent<GroupFader>();
  Add("slot", canvas, {1000, 300}, {300, 300}).AddComponent<Dropper>();
  finger.Press({300, 300});
  finger.MoveTo({1000, 300});
  item.SetPosition({1000, 300, 0});
  item.SetSiblingIndex(99);
  fader.blocksTouches = false;  // or it would lie between the finger and the slot
  finger.Release();
  EXPECT_EQ(Taken(), "item.down item.begin* item.drag* item.up* slot.drop* item.end*");
}

TEST_F(PointerTest, NestedListsShareDragsByDirection) {
  Node& outer = Add("outer", canvas, {500, 500}, {800, 800});
  outer.AddComponent<Dragger>().axis = 'y';
  Node& inner = Add("inner", outer, {500, 500}, {800, 100});
  inner.AddComponent<Dragger>().axis = 'x';
  finger.Drag({500, 500}, {500, 600}, 1);
  EXPECT_EQ(Taken(), "outer.begin* outer.drag* outer.end*");
  finger.Drag({500, 500}, {600, 500}, 1);
  EXPECT_EQ(Taken(), "inner.begin* inner.drag* inner.end*");
  outer.GetComponent<Dragger>()->isRolling = true;
  inner.AddComponent<Presser>();
  finger.Tap({500, 500});
  EXPECT_EQ(Taken(), "outer.begin* outer.end*");
}

TEST_F(PointerTest, FingersAreApartAndKeepTheirOrder) {
  Add("left", canvas, {300, 300}, {400, 400}).AddComponent<Dragger>();
  Add("right", canvas, {2000, 300}, {400, 400}).AddComponent<Presser>();
  TestFinger second(7), third(9);
  finger.Feed(TouchPhase::BEGAN, {300, 300});
  second.Feed(TouchPhase::BEGAN, {2000, 300});
  third.Feed(TouchPhase::BEGAN, {50, 1000});
  third.Feed(TouchPhase::ENDED, {60, 1000});  // in the same frame: still to be seen
  Loop::Frame(0);
  EXPECT_TRUE(Pointer::WentDown());
  ASSERT_EQ(Pointer::GetTouches().size(), 3u);
  EXPECT_EQ(Pointer::GetTouches()[2].phase, TouchPhase::BEGAN);

  finger.Feed(TouchPhase::MOVED, {400, 300});
  Loop::Frame(0);
  EXPECT_FALSE(Pointer::WentDown());
  EXPECT_EQ(Pointer::GetTouches()[0].phase, TouchPhase::MOVED);
  EXPECT_EQ(Pointer::GetTouches()[1].phase, TouchPhase::STILL);
  EXPECT_EQ(Pointer::GetTouches()[2].phase, TouchPhase::ENDED);
  EXPECT_EQ(Taken(), "right.down left.begin* left.drag*");

  finger.Release();
  EXPECT_EQ(Taken(), "left.end*");
  Loop::Frame(0);
  ASSERT_EQ(Pointer::GetTouches().size(), 1u);
  EXPECT_EQ(Pointer::GetTouches()[0].finger, 1);
  EXPECT_EQ(Pointer::GetPosition(), (Vec2{2000, 300}));
  Pointer::CancelAll();
  Loop::Frame(0);
  EXPECT_EQ(Taken(), "right.up*");
}

TEST_F(PointerTest, HitsGoFromFrontToBackThroughWhatCanBeSeen) {
  Node& back = Add("back", canvas, {500, 500}, {400, 400});
  Node& child = Add("child", back, {500, 500}, {200, 200});
  Node& front = Add("front", canvas, {500, 500}, {300, 300});
  Node& overlay = Node::Create("overlay");
  Canvas& overlayCanvas = overlay.AddComponent<Canvas>();
  overlayCanvas.SetSortingOrder(10);
  Add("toast", overlay, {500, 500}, {50, 50});
  const Vec2 at{500, 500};
  EXPECT_EQ(Hits(at), "toast front child back ");
  EXPECT_EQ(Hits({620, 500}), "front back ");
  EXPECT_EQ(Hits({900, 900}), "");

  overlayCanvas.SetTouchable(false);
  front.GetComponent<TouchArea>()->SetTouchable(false);
  EXPECT_EQ(Hits(at), "child back ");
  front.SetActive(false);
  GroupFader& fader = back.AddComponent<GroupFader>();
  fader.blocksTouches = false;
  EXPECT_EQ(Hits(at), "");
  fader.blocksTouches = true;

  // A turned and shrunken node is hit where it shows.
  back.SetRotation(45);
  back.SetScale(0.5f);
  EXPECT_EQ(Hits({500, 630}), "back ");
  EXPECT_EQ(Hits({590, 590}), "");
  back.SetRotation(0);
  back.SetScale(1);

  back.AddComponent<RectangleMask>();
  child.SetPosition({700, 500, 0});
  EXPECT_EQ(Hits({690, 500}), "child back ");
  EXPECT_EQ(Hits({710, 500}), "");
  // A child on a canvas of its own has its own place in the order.
  child.SetPosition(at);
  child.AddComponent<Canvas>().SetOverridingSorting(true);
  child.GetComponent<Canvas>()->SetSortingOrder(-1);
  EXPECT_EQ(Hits(at), "back child ");
}

TEST_F(PointerTest, AGroupThatIsNotInteractableCatchesButIsPassedOver) {
  Node& list = Add("list", canvas, {500, 500}, {800, 800});
  list.AddComponent<Dragger>();
  list.AddComponent<Presser>();
  Node& row = Add("row", list, {500, 500}, {800, 100});
  row.AddComponent<Presser>();
  row.AddComponent<GroupFader>().isInteractable = false;
  finger.Drag({500, 500}, {500, 700}, 1);
  EXPECT_EQ(Taken(), "list.down list.begin* list.drag* list.up* list.end*");
}

// Hands what it gets to those above, as a button without a listener does; or takes itself away.
struct Forwarder : Component, PressHandler {
  void OnPointerDown(const PointerEvent& event) override {
    if (isLeaving) return GetNode().Destroy();
    Pointer::SendUp(GetNode().GetParent(), &PressHandler::OnPointerDown, event);
  }
  void OnPointerUp(const PointerEvent& event) override {
    Pointer::SendUp(GetNode().GetParent(), &PressHandler::OnPointerUp, event);
  }
  bool isLeaving = false;
};

TEST_F(PointerTest, EventsByHandAndNodesThatLeave) {
  Node& row = Add("row", canvas, {500, 500}, {800, 100});
  row.AddComponent<Presser>();
  Node& button = Add("button", row, {500, 500}, {100, 100});
  button.AddComponent<Forwarder>();
  finger.Tap({500, 500});
  EXPECT_EQ(Taken(), "row.down row.up");
  button.GetComponent<Forwarder>()->isLeaving = true;
  finger.Drag({500, 500}, {700, 500}, 2);
  EXPECT_EQ(Taken(), "");
  finger.Tap({500, 500});
  EXPECT_EQ(Taken(), "row.down row.up");
}

TEST_F(PointerTest, ANodeMovesWithTheFinger) {
  Node& pad = Add("pad", canvas, {500, 500}, {800, 800});
  pad.SetScale(2);
  Node& stick = Add("stick", pad, {500, 500}, {100, 100});
  stick.AddComponent<DragToMove>();
  finger.Drag({520, 500}, {620, 540}, 3);
  EXPECT_LT((stick.GetRectangle()->GetAnchoredPosition() - Vec2{50, 20}).Length(), 0.01f);
}

TEST_F(PointerTest, ScriptedTapsComeWhenTheirTimeHasCome) {
  Add("button", canvas, {500, 500}, {100, 100}).AddComponent<Clicker>();
  Pointer::Tap({500, 500}, 0.5);
  Pointer::Tap({500, 500}, 0.25);
  std::string seen;
  for (int i = 1; i <= 12; i++) {
    Loop::Frame(1 / 16.f);
    if (!Taken().empty()) seen += std::to_string(i) + " ";
  }
  EXPECT_EQ(seen, "6 10 ");
}

struct Typist : TextTarget {
  void TextEntered(const std::string& utf8) override { typed += utf8; }
  void KeyPressed(Key key, char letter, bool isShift, bool isControl) override {
    if (isControl) typed += std::string("^") + letter;
    if (key == Key::BACKSPACE) typed.pop_back();
    if (key == Key::ESCAPE) Keyboard::SetTarget(nullptr);
  }
  std::string typed;
};

TEST_F(PointerTest, KeysGoToTheGameOrToWhoTypes) {
  Keyboard::FeedDown({Key::OTHER, 'x'});
  Keyboard::FeedUp({Key::OTHER, 'x'});  // tapped within a frame: still seen
  Keyboard::FeedDown({Key::LEFT});
  Loop::Frame(0);
  EXPECT_TRUE(Keyboard::WentDown('x') && Keyboard::IsLetterDown('x') && Keyboard::WentDown(Key::LEFT));
  Loop::Frame(0);
  EXPECT_FALSE(Keyboard::IsLetterDown('x') || Keyboard::WentDown(Key::LEFT));
  EXPECT_TRUE(Keyboard::IsDown(Key::LEFT));
  Keyboard::FeedUp({Key::LEFT});

  Keyboard::FeedDown({Key::UP});
  Keyboard::FeedUp({Key::UP});
  Keyboard::FeedDown({Key::UP});  // tapped, then held
  for (int frame = 0; frame < 3; frame++) Loop::Frame(0);
  EXPECT_TRUE(Keyboard::IsDown(Key::UP));
  Keyboard::FeedUp({Key::UP});

  Typist typist;
  Keyboard::SetTarget(&typist);
  Keyboard::FeedText("é!?");
  Keyboard::FeedDown({Key::BACKSPACE});
  Keyboard::FeedDown({Key::OTHER, 'a', false, true});
  Keyboard::FeedDown({Key::ESCAPE});
  Keyboard::FeedText("too late");
  Loop::Frame(0);
  EXPECT_EQ(typist.typed, "é!^a");
  // The back key closed the keyboard, and not the screen behind it.
  EXPECT_FALSE(Keyboard::WentDown(Key::ESCAPE) || Keyboard::IsDown(Key::LEFT));
}

}  // namespace
