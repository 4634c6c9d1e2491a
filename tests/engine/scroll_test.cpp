#include <gtest/gtest.h>

#include <cmath>

#include "engine/canvas.h"
#include "engine/cell_scroller.h"
#include "engine/hit_test.h"
#include "engine/rectangle.h"
#include "engine/screen.h"
#include "engine/touch_area.h"
#include "engine/tween.h"
#include "tests/support/finger.h"

namespace {

struct Presser : Component, PressHandler {
  void OnPointerDown(const PointerEvent& event) override { count++; }
  int count = 0;
};

struct ScrollTest : testing::Test {
  ScrollTest() {
    Screen::SetSize(2560, 1440);  // a pixel is a canvas unit
    canvas.AddComponent<Canvas>();
  }
  ~ScrollTest() override { Loop::Shutdown(); }

  // A window in the middle of the screen with a content of that size.
  template <class T = ScrollView>
  T& AddView(Node& parent, Vec2 window, Vec2 content) {
    Node& node = Node::Create("list", &parent);
    T& view = node.AddComponent<T>();
    node.GetRectangle()->SetSizeDelta(window);
    view.GetContent().GetRectangle()->SetSizeDelta(content);
    Loop::Frame(0);
    return view;
  }
  static void Wait(float seconds, float frame = 1 / 60.f) {
    for (float left = seconds; left > 0; left -= frame) Loop::Frame(frame);
  }
  const Vec2 middle{1280, 720};
  Node& canvas = Node::Create("canvas");
  TestFinger finger;
};

TEST_F(ScrollTest, FollowsTheFingerAndStaysWhereItIsPutDown) {
  ScrollView& view = AddView(canvas, {800, 1000}, {800, 5000});
  EXPECT_EQ(view.GetNormalizedPosition(), 1);
  EXPECT_EQ(view.GetContent().GetRectangle()->GetWorldCorners()[1].y, 720 + 500);  // its top at the window's
  finger.Press(middle);
  finger.MoveTo(middle + Vec2{0, 400}, 10);
  float top = view.GetContent().GetPosition().y;
  finger.MoveTo(middle + Vec2{0, 500}, 5);
  EXPECT_FLOAT_EQ(view.GetContent().GetPosition().y - top, 100);
  EXPECT_NEAR(view.GetScrollPosition(), 500, Pointer::GetDragThreshold());
  Wait(0.2f);
  finger.Release();
  float position = view.GetScrollPosition();
  Wait(0.5f);
  EXPECT_EQ(view.GetScrollPosition(), position);
}

TEST_F(ScrollTest, RollsOnTheSameWayAtEveryFrameRateUntilItIsTouched) {
  float ends[3];
  for (int i = 0; i < 3; i++) {
    ScrollView& view = AddView(canvas, {800, 1000}, {800, 20000});
    finger.Drag(middle, middle + Vec2{0, 300}, 5);  // 3600 units a second
    float before = view.GetScrollPosition();
    Wait(5, std::array{1 / 30.f, 1 / 60.f, 1 / 144.f}[i]);
    ends[i] = view.GetScrollPosition();
    EXPECT_GT(ends[i] - before, 1200);
    EXPECT_EQ(view.GetVelocity(), Vec2());
    view.GetNode().Destroy();
  }
  EXPECT_NEAR(ends[0], ends[1], 10);
  EXPECT_NEAR(ends[1], ends[2], 10);

  ScrollView& view = AddView(canvas, {800, 1000}, {800, 20000});
  Node& row = Node::Create("row", &view.GetContent());
  row.AddComponent<TouchArea>();
  row.GetRectangle()->SetSizeDelta({800, 20000});
  Presser& presser = row.AddComponent<Presser>();
  finger.Drag(middle, middle + Vec2{0, 300}, 5);
  Wait(0.2f);
  presser.count = 0;
  finger.Press(middle);
  float position = view.GetScrollPosition();
  Wait(0.2f);
  finger.Release();
  Wait(0.2f);
  EXPECT_EQ(view.GetScrollPosition(), position);
  EXPECT_EQ(presser.count, 0);
  finger.Tap(middle);
  EXPECT_EQ(presser.count, 1);
}

TEST_F(ScrollTest, GivesWayPastItsEndsAndComesBack) {
  ScrollView& view = AddView(canvas, {800, 1000}, {800, 5000});
  finger.Press(middle);
  finger.MoveTo(middle - Vec2{0, 200}, 5);
  float near = -view.GetScrollPosition();
  EXPECT_TRUE(near > 60 && near < 120) << near;
  finger.MoveTo(middle - Vec2{0, 700}, 5);
  EXPECT_LT(-view.GetScrollPosition(), 300);
  Wait(0.2f);
  finger.Release();
  float last = -view.GetScrollPosition();
  for (int i = 0; i < 60; i++) {  // home without swinging
    Loop::Frame(1 / 60.f);
    EXPECT_LE(-view.GetScrollPosition(), last);
    EXPECT_GE(-view.GetScrollPosition(), 0);
    last = -view.GetScrollPosition();
  }
  EXPECT_EQ(view.GetScrollPosition(), 0);

  // Thrown against its end it passes it a little, and rests there.
  view.SetNormalizedPosition(0.1f);
  finger.Drag(middle, middle + Vec2{0, 500}, 5);
  float furthest = 0;
  for (int i = 0; i < 120; i++) {
    Loop::Frame(1 / 60.f);
    furthest = std::max(furthest, view.GetScrollPosition());
  }
  EXPECT_TRUE(furthest > 4050 && furthest < 4400) << furthest;
  EXPECT_EQ(view.GetNormalizedPosition(), 0);
}

TEST_F(ScrollTest, NestedViewsTakeTheDragsOfTheirDirection) {
  ScrollView& outer = AddView(canvas, {800, 1000}, {800, 5000});
  ScrollView& inner = AddView(outer.GetContent(), {800, 300}, {3000, 300});
  inner.axis = ScrollAxis::HORIZONTAL;
  inner.GetNode().SetPosition(middle);
  Loop::Frame(0);
  finger.Press(middle);
  finger.MoveTo(middle - Vec2{300, 100}, 5);
  EXPECT_GT(inner.GetScrollPosition(), 250);
  EXPECT_EQ(outer.GetScrollPosition(), 0);
  finger.Release();
  Wait(3);
  finger.Press(middle);
  finger.MoveTo(middle + Vec2{50, 200}, 5);
  EXPECT_GT(outer.GetScrollPosition(), 150);
  finger.Release();

  // One that fits leaves all to the other.
  inner.GetContent().GetRectangle()->SetSizeDelta({400, 300});
  Wait(3);
  EXPECT_EQ(inner.GetScrollPosition(), 0);
  finger.Drag(middle, middle - Vec2{300, 0}, 5);
  EXPECT_EQ(inner.GetScrollPosition(), 0);
}

// A row's part that keeps drags for itself only after a moment, and hands them to the list under it before.
struct Item : Component, DragHandler {
  static Node* FindList(const PointerEvent& event) {
    for (Node* hit : HitTest::GetAll(event.position)) {
      if (hit->GetComponent<ScrollView>()) return hit;
    }
    return nullptr;
  }
  void OnDragBegin(const PointerEvent& event) override {
    if (Node* list = FindList(event)) Pointer::Send(*list, &DragHandler::OnDragBegin, event);
  }
  void OnDrag(const PointerEvent& event) override {
    if (Node* list = FindList(event)) Pointer::Send(*list, &DragHandler::OnDrag, event);
  }
  void OnDragEnd(const PointerEvent& event) override {
    if (Node* list = FindList(event)) Pointer::Send(*list, &DragHandler::OnDragEnd, event);
  }
};

TEST_F(ScrollTest, TakesDragsThatAreHandedToIt) {
  ScrollView& view = AddView(canvas, {800, 1000}, {800, 5000});
  Node& item = Node::Create("item", &view.GetContent());
  item.AddComponent<TouchArea>();
  item.GetRectangle()->SetSizeDelta({800, 5000});
  item.AddComponent<Item>();
  finger.Press(middle);
  finger.MoveTo(middle + Vec2{0, 300}, 5);
  EXPECT_NEAR(view.GetScrollPosition(), 300, Pointer::GetDragThreshold());
  finger.Release();
  Wait(0.2f);
  EXPECT_GT(view.GetScrollPosition(), 500);
}

TEST_F(ScrollTest, ItsPositionCanBeTweenedAndTheWheelTurnsIt) {
  ScrollView& view = AddView(canvas, {1000, 300}, {3000, 300});
  view.axis = ScrollAxis::HORIZONTAL;
  int told = 0;
  view.OnScrolled([&](ScrollView&) { told++; });
  Tween::Scroll(view, 1, 0.5f);
  Wait(1);
  EXPECT_EQ(view.GetScrollPosition(), 2000);
  EXPECT_NEAR(told, 30, 2);
  Pointer::Feed(TouchPhase::MOVED, middle);
  Pointer::FeedWheel({0, 2});
  Wait(1);
  EXPECT_NEAR(view.GetScrollPosition(), 2000 - 320, 1);
}

// ---- Recycled rows

struct RowCell : Component, Cell {
  void Created() override { sMade++; }
  static int sMade;
  std::string text;
};
int RowCell::sMade = 0;

struct Rows : CellSource {
  int GetNumberOfCells(CellScroller& scroller) override { return int(texts.size()); }
  // Headers are smaller; "none" has no row, only its room.
  float GetCellViewSize(CellScroller& scroller, int i) override { return texts[i][0] == '#' ? 50 : 200; }
  Cell* GetCellView(CellScroller& scroller, int i, int cellIndex) override {
    if (texts[i] == "none") return nullptr;
    Cell& cell = scroller.TakeCell(texts[i][0] == '#' ? "Header" : "Row", [](Node& parent) -> Node& {
      Node& node = Node::Create("row", &parent);
      node.AddComponent<RowCell>();
      return node;
    });
    dynamic_cast<RowCell&>(cell).text = texts[i];
    return &cell;
  }
  std::vector<std::string> texts;
};

struct CellScrollerTest : ScrollTest {
  CellScrollerTest() {
    RowCell::sMade = 0;
    list.lookAhead = 0;
  }
  void Fill(int count) {
    for (int i = 0; i < count; i++) rows.texts.push_back(std::to_string(i));
    list.SetSource(&rows);
  }
  // The rows from top to bottom, each with the place of its upper edge below the window's.
  std::string Seen() {
    std::map<int, std::string> places;
    for (Cell* cell : list.GetCells()) {
      auto& row = dynamic_cast<RowCell&>(*cell);
      Vec2 corner = row.GetNode().GetRectangle()->GetWorldCorners()[1];
      EXPECT_EQ(corner.x, middle.x - 400);  // as wide as the list
      EXPECT_TRUE(row.GetNode().IsActive() && row.active && row.text == rows.texts[row.dataIndex]);
      places[int(std::round(720 + 500 - corner.y))] = row.text;
    }
    std::string seen;
    for (auto& [place, text] : places) seen += text + "@" + std::to_string(place) + " ";
    return seen;
  }
  Rows rows;
  CellScroller& list = AddView<CellScroller>(canvas, {800, 1000}, {800, 1000});
};

TEST_F(CellScrollerTest, TenThousandRowsNeedOnlyThoseThatFit) {
  Fill(10000);
  const int fit = 6;  // five of 200 in 1000, and one more while two are cut
  Tween::Scroll(list, 0, 10).Ease(Ease::IN_OUT_QUAD);
  for (int i = 0; i < 605; i++) {
    Loop::Frame(1 / 60.f);
    ASSERT_LE(list.GetCells().size(), size_t(fit));
    int last = list.GetLastVisibleIndex();
    ASSERT_EQ(dynamic_cast<RowCell*>(list.GetCell(last))->text, std::to_string(last));
  }
  EXPECT_EQ(Seen(), "9995@0 9996@200 9997@400 9998@600 9999@800 ");
  for (int i = 0; i < 20; i++) {  // and back by hand, for a while
    finger.Drag(middle, middle - Vec2{0, 600}, 4);
    Wait(0.25f);
  }
  EXPECT_LT(list.GetFirstVisibleIndex(), 9900);
  EXPECT_EQ(RowCell::sMade, fit);
}

TEST_F(CellScrollerTest, PlacesRowsOfAllSizesAndKeepsThemWhenOthersComeInFront) {
  rows.texts = {"#a", "1", "2", "none", "3", "#b", "4", "5", "6"};
  list.spacing = 10;
  list.paddingStart = 20;
  list.SetSource(&rows);
  EXPECT_EQ(Seen(), "#a@20 1@80 2@290 3@710 #b@920 4@980 ");
  list.JumpToDataIndex(2);
  EXPECT_EQ(Seen(), "2@0 3@420 #b@630 4@690 5@900 ");
  EXPECT_EQ(list.GetLastVisibleIndex(), 7);
  list.JumpToDataIndex(-3);
  EXPECT_EQ(list.GetScrollPosition(), 0);

  list.SetScrollPosition(300);
  std::string before = Seen();
  rows.texts.insert(rows.texts.begin(), {"x", "y", "z"});
  list.ReloadInPlace(CellScroller::Added::IN_FRONT);
  EXPECT_EQ(Seen(), before);
  rows.texts.push_back("7");
  list.ReloadInPlace();
  EXPECT_EQ(Seen(), before);

  // A finger that holds the list goes on holding it.
  finger.Press(middle);
  finger.MoveTo(middle + Vec2{0, 100}, 5);
  before = Seen();
  rows.texts.insert(rows.texts.begin(), "w");
  list.ReloadInPlace(CellScroller::Added::IN_FRONT);
  EXPECT_EQ(Seen(), before);
  finger.MoveTo(middle + Vec2{0, 101});
  finger.MoveTo(middle + Vec2{0, 100});
  EXPECT_EQ(Seen(), before);

  rows.texts = {"1"};
  list.ReloadInPlace();
  EXPECT_EQ(Seen(), "1@20 ");
}

TEST_F(CellScrollerTest, AListFromItsEndGrowsUpwards) {
  list.isFromEnd = true;
  Fill(20);
  EXPECT_EQ(Seen(), "4@0 3@200 2@400 1@600 0@800 ");
  EXPECT_EQ(list.GetNormalizedPosition(), 0);
  finger.Press(middle);  // pulled down, it shows older rows
  finger.MoveTo(middle - Vec2{0, 200 + Pointer::GetDragThreshold()}, 5);
  EXPECT_EQ(Seen(), "5@0 4@200 3@400 2@600 1@800 ");
}

TEST_F(CellScrollerTest, TellsWhichRowsComeAndGo) {
  std::string told;
  list.OnCellVisibilityChanged([&](Cell& cell) {
    told += (cell.active ? "+" : "-") + std::to_string(cell.dataIndex) + " ";
    if (cell.dataIndex == 6) list.Reload();  // waits, for rows are being shown
  });
  Fill(8);
  EXPECT_EQ(std::exchange(told, ""), "+0 +1 +2 +3 +4 ");
  list.SetScrollPosition(200);
  EXPECT_EQ(std::exchange(told, ""), "-0 +5 ");
  list.SetScrollPosition(400);
  EXPECT_EQ(std::exchange(told, ""), "-1 +6 ");
  Loop::Frame(0);
  EXPECT_EQ(std::exchange(told, ""), "-2 -3 -4 -5 -6 +2 +3 +4 +5 +6 ");
  EXPECT_EQ(RowCell::sMade, 5);
}

}  // namespace
