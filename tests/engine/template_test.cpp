#include "engine/template.h"

#include <gtest/gtest.h>

#include "engine/attribute.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/rectangle.h"

namespace {

std::string sCalls;

struct Shine : Component {
  float width = 0;
};
REGISTER(Shine, Component).Set("width", &Shine::width);

struct Label : Component {
  std::string text;
  void Created() override { sCalls += GetNode().GetName() + "=" + text + " "; }
};
REGISTER(Label, Component).Needs<Rectangle>().Set("text", &Label::text);

struct TemplateTest : testing::Test {
  ~TemplateTest() override {
    Loop::Shutdown();
    sCalls.clear();
  }
  static Node& Make(const std::string& xml) { return Templates::FromText(xml, "test.xml"); }
};

TEST_F(TemplateTest, AttributesSetTheNodeAndItsComponents) {
  Node& root = Make(R"(
      <Node name="Card" size="400 200">
        <Label name="Title" margins="10 0 20 0" anchor="stretch" text="Sola" with="Shine" Shine.width="0.3" rotation="90"/>
        <Label name="Level" y="-30" anchor="top" size="80 40" scale="2" active="false" text="L3"/>
      </Node>)");
  EXPECT_EQ(sCalls, "Title=Sola ");
  Node& title = *root.FindChild("Title");
  EXPECT_EQ(title.GetRectangle()->GetSize(), Vec2(370, 200));
  EXPECT_EQ(title.GetComponent<Shine>()->width, 0.3f);
  EXPECT_EQ(title.GetRotation(), 90);
  Node& level = *root.FindChild("Level");
  EXPECT_EQ(level.GetLocalPosition(), Vec3(0, 70));
  EXPECT_EQ(level.GetScale(), Vec2(2, 2));
  level.SetActive(true);
  EXPECT_EQ(sCalls, "Title=Sola Level=L3 ");
}

}  // namespace
