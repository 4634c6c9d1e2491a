#include "engine/layout.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/canvas.h"
#include "engine/layout_group.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/screen.h"
#include "engine/template.h"

static void PrintTo(const Rect& r, std::ostream* out) {
  *out << r.x << " " << r.y << " " << r.width << " " << r.height;
}

namespace {

// A text of squares: as wide as it has letters, broken where its width ends.
struct Squares : Component, PreferredSize {
  int count = 0;
  bool isYielding = false;
  bool IsGivingWay() const override { return isYielding; }
  float GetPreferredWidth() const override { return float(count) * 10; }
  float GetPreferredHeight(float width) const override { return std::ceil(float(count) * 10 / width) * 10; }
};
REGISTER(Squares, Component)
    .Needs<Rectangle>()
    .Set("count", &Squares::count)
    .Set("yielding", &Squares::isYielding);

struct LayoutTest : testing::Test {
  ~LayoutTest() override { Loop::Shutdown(); }
  static Node& Make(const std::string& xml) { return Templates::FromText(xml, "test.xml"); }

  // Where a child's rectangle lies in its parent, counted from the parent's lower left corner.
  static Rect PlaceOf(const Node& parent, int child) {
    const Rectangle& rectangle = *parent.GetChildren()[size_t(child)]->GetRectangle();
    Vec2 corner = rectangle.GetWorldCorners()[0] - parent.GetRectangle()->GetWorldCorners()[0];
    return {corner.x, corner.y, rectangle.GetSize().x, rectangle.GetSize().y};
  }
};

TEST_F(LayoutTest, GroupsPlaceTheirChildren) {
  const std::string two =
      R"(<Rectangle size="50 20" pivot="0 1"/><Rectangle anchor="top-right" size="30 40"/>)";
  const std::string five = R"(<Rectangle/><Rectangle/><Rectangle/><Rectangle/><Rectangle/>)";
  struct Case {
    std::string group, children;
    std::vector<Rect> places;
  } cases[] = {
      {R"(<HorizontalGroup size="200 100" spacing="10")", two, {{0, 80, 50, 20}, {60, 60, 30, 40}}},
      {R"(<HorizontalGroup size="200 100" align="right" padding="5 10 15 20")",
       two,
       {{105, 35, 50, 20}, {155, 25, 30, 40}}},
      {R"(<HorizontalGroup size="200 100" expand="both" spacing="20")",
       two,
       {{0, 0, 90, 100}, {110, 0, 90, 100}}},
      {R"(<VerticalGroup size="200 100" spacing="10" align="bottom")",
       two,
       {{75, 50, 50, 20}, {85, 0, 30, 40}}},
      {R"(<VerticalGroup size="200 100" expand="width")", two, {{0, 80, 200, 20}, {0, 40, 200, 40}}},
      // A background fills the group and takes no part; neither does what is hidden.
      {R"(<VerticalGroup size="200 100")",
       R"(<Rectangle anchor="stretch"/><Rectangle active="false"/><Rectangle size="20 20"/>)",
       {{0, 0, 200, 100}, {50, 0, 100, 100}, {0, 80, 20, 20}}},
      // A badge keeps its corner.
      {R"(<HorizontalGroup size="200 100")",
       R"(<Rectangle anchor="top-right" size="20 20" floating="true"/><Rectangle size="20 20"/>)",
       {{180, 80, 20, 20}, {0, 80, 20, 20}}},
      // Without room for all, those that can do with less share the lack.
      {R"(<HorizontalGroup size="100 20" spacing="10")",
       R"(<Rectangle size="20 20"/><Squares yielding="true" size="40 20"/><Squares yielding="true" size="80 20"/>)",
       {{0, 0, 20, 20}, {30, 0, 20, 20}, {60, 0, 40, 20}}},
      {R"(<GridGroup size="110 100" cell="30 20" spacing="10 5")",
       five,
       {{0, 80, 30, 20}, {40, 80, 30, 20}, {80, 80, 30, 20}, {0, 55, 30, 20}, {40, 55, 30, 20}}},
      {R"(<GridGroup size="100 100" cell="30 20" columns="2" start="bottom-right" align="center")",
       five,
       {{50, 20, 30, 20}, {20, 20, 30, 20}, {50, 40, 30, 20}, {20, 40, 30, 20}, {50, 60, 30, 20}}},
      {R"(<GridGroup size="100 100" cell="30 20" spacing="10 5" fills-rows="true")",
       two,
       {{0, 80, 45, 20}, {55, 80, 45, 20}}},
  };
  for (const Case& c : cases) {
    Node& group = Make(c.group + ">" + c.children + "</" + c.group.substr(1, c.group.find(' ') - 1) + ">");
    Loop::Frame(0);
    for (int i = 0; i < int(c.places.size()); i++)
      EXPECT_EQ(PlaceOf(group, i), c.places[size_t(i)]) << c.group << ", child " << i;
  }
}

TEST_F(LayoutTest, RebuildingSettlesSizesFromTheContentInTheSameCall) {
  Node& bubble = Make(R"(
      <VerticalGroup padding="10 10 10 10" spacing="5" expand="width" with="SizeFitter" SizeFitter.max="120 1000">
        <Squares count="4" with="SizeFitter"/>
        <HorizontalGroup with="SizeFitter"><Rectangle size="30 30"/><Rectangle size="20 20"/></HorizontalGroup>
      </VerticalGroup>)");
  Squares& text = *bubble.GetChildren()[0]->GetComponent<Squares>();
  struct Case {
    int count;
    Vec2 size;
  } cases[] = {{4, {70, 65}}, {9, {110, 65}}, {25, {120, 85}}, {4, {70, 65}}};
  for (const Case& c : cases) {
    text.count = c.count;
    Layout::Rebuild(bubble);
    EXPECT_EQ(bubble.GetRectangle()->GetSize().x, c.size.x) << c.count;
    EXPECT_EQ(bubble.GetRectangle()->GetSize().y, c.size.y) << c.count;
  }
}

TEST_F(LayoutTest, ATweenMayMoveAChildUntilTheGroupChanges) {
  Node& row = Make(
      R"(<HorizontalGroup size="200 100"><Rectangle size="50 20"/><Rectangle size="50 20"/></HorizontalGroup>)");
  Loop::Frame(0);
  Rectangle& second = *row.GetChildren()[1]->GetRectangle();
  Vec2 place = second.GetAnchoredPosition();
  second.SetAnchoredPosition(place + Vec2{0, 7});
  Loop::Frame(0);
  EXPECT_EQ(second.GetAnchoredPosition(), place + Vec2(0, 7));
  row.GetChildren()[0]->SetActive(false);
  Loop::Frame(0);
  EXPECT_EQ(second.GetAnchoredPosition(), place - Vec2(50, 0));
}

TEST_F(LayoutTest, RootCanvasesFitTheScreen) {
  Node& canvas = Make(
      R"(<Canvas><Canvas name="Inner" size="100 50" anchor="top-right" overriding="true" order="5"/></Canvas>)");
  Node& behind = Make(R"(<Canvas order="-1"/>)");
  Node& hidden = Make(R"(<Canvas enabled="false"><Canvas overriding="true"/></Canvas>)");
  struct Case {
    int width, height;
    float factor;
  } cases[] = {{1280, 720, 0.5f}, {2400, 1080, 0.75f}, {1024, 768, 0.4f}};
  for (const Case& c : cases) {
    Screen::SetSize(c.width, c.height);
    Loop::Frame(0);
    EXPECT_EQ(canvas.GetRectangle()->GetWorldCorners()[0], Vec2());
    EXPECT_EQ(canvas.GetRectangle()->GetWorldCorners()[2], Vec2(float(c.width), float(c.height)));
    const Rectangle& inner = *canvas.FindChild("Inner")->GetRectangle();
    EXPECT_EQ(inner.GetWorldCorners()[2], Vec2(float(c.width), float(c.height)));
    EXPECT_EQ(inner.GetWorldCorners()[2].x - inner.GetWorldCorners()[0].x, 100 * c.factor);
  }
  Screen::SetSize(1280, 720);
  std::vector<Canvas*> order = {behind.GetComponent<Canvas>(), canvas.GetComponent<Canvas>(),
                                canvas.FindChild("Inner")->GetComponent<Canvas>()};
  EXPECT_EQ(Canvas::GetSorted(), order);
  hidden.GetComponent<Canvas>()->SetEnabled(true);
  EXPECT_EQ(Canvas::GetSorted().size(), 5u);
}

}  // namespace
