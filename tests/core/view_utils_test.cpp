#include "core/controller/view_utils.h"

#include <gtest/gtest.h>

#include "core/tools/layout_extension.h"
#include "engine/canvas.h"
#include "engine/loop.h"
#include "engine/rectangle.h"
#include "engine/shape_graphic.h"
#include "engine/template.h"

namespace {

struct ViewUtilsTest : testing::Test {
  ~ViewUtilsTest() override { Loop::Shutdown(); }
  Node& Make(const char* xml) { return Templates::FromText(xml, "test.xml"); }
};

TEST_F(ViewUtilsTest, SearchesGoDownFirstThenUp) {
  Node& root = Make(R"(
      <Node name="Root">
        <Node name="Left"><Node name="Deep"><BoxGraphic name="Icon" tag="t"/></Node><CircleGraphic name="Ring"/></Node>
        <Node name="Right"><CircleGraphic name="Icon"/><BoxGraphic name="Box"/></Node>
      </Node>)");
  Node &left = *root.FindChild("Left"), &right = *root.FindChild("Right");
  EXPECT_EQ(ViewUtils::Find<BoxGraphic>(root, "Icon"),
            left.FindChild("Deep/Icon")->GetComponent<BoxGraphic>());
  EXPECT_EQ(ViewUtils::Find<CircleGraphic>(root, "Icon"), nullptr);  // the first Icon has none
  EXPECT_TRUE(ViewUtils::Find<CircleGraphic>(root, "Right/Icon"));
  EXPECT_TRUE(ViewUtils::FindWithTag<BoxGraphic>(root, "t"));

  EXPECT_TRUE(ViewUtils::FindInParent<CircleGraphic>(right, "Icon"));
  EXPECT_EQ(&ViewUtils::FindInParent<CircleGraphic>(right, "Ring")->GetNode(), left.FindChild("Ring"));
  EXPECT_EQ(&ViewUtils::FindInParent<CircleGraphic>(*right.FindChild("Box"))->GetNode(),
            right.FindChild("Icon"));
  EXPECT_EQ(ViewUtils::FindInParent<Canvas>(right), nullptr);
}

TEST_F(ViewUtilsTest, ARectangleStaysInPlaceWhenItsPivotMoves) {
  Node& root = Make(
      "<Node size='1000 1000'><Node name='A' size='200 100' pos='30 40' rotation='90' scale='2'/></Node>");
  Node& node = *root.FindChild("A");
  auto before = node.GetRectangle()->GetWorldCorners();
  SetPivotSamePosition(node, {0, 1});
  auto after = node.GetRectangle()->GetWorldCorners();
  EXPECT_EQ(node.GetRectangle()->GetPivot(), Vec2(0, 1));
  for (int i = 0; i < 4; i++) EXPECT_LT((before[i] - after[i]).Length(), 1e-3f) << i;
}

TEST_F(ViewUtilsTest, MarginsCountInwards) {
  Node& root = Make("<Node size='1000 500'><Node name='A' anchor='stretch'/></Node>");
  Node& node = *root.FindChild("A");
  SetLeft(node, 10);
  SetRight(node, 20);
  SetBottom(node, 30);
  SetTop(node, 40);
  EXPECT_EQ(node.GetRectangle()->GetSize(), Vec2(970, 430));
  SetLeft(root.FindChild("None"), 10);  // there may be no such view
}

TEST_F(ViewUtilsTest, AFaderHidesWithoutSwitchingOff) {
  Node& root = Make("<Node><BoxGraphic name='Faded' with='GroupFader'/><BoxGraphic name='Plain'/></Node>");
  Node &faded = *root.FindChild("Faded"), &plain = *root.FindChild("Plain");
  auto& fader = *faded.GetComponent<GroupFader>();
  SetVisibility(plain, false);
  SetVisibility(faded, false);
  EXPECT_FALSE(plain.IsActive());
  EXPECT_TRUE(faded.IsActive());
  EXPECT_EQ(fader.alpha, 0);
  EXPECT_FALSE(fader.blocksTouches);
  faded.SetActive(false);
  SetVisibility(faded, true);
  EXPECT_FALSE(faded.IsActive());
  SetVisibility(fader, true);
  EXPECT_TRUE(faded.IsActive());
  EXPECT_EQ(fader.alpha, 1);
}

}  // namespace
