#include "engine/label.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/canvas.h"
#include "engine/characters.h"
#include "engine/glyphs.h"
#include "engine/layout.h"
#include "engine/layout_group.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/screen.h"

namespace {

struct LabelTest : testing::Test {
  LabelTest() {
    Screen::SetSize(1280, 720);  // half a pixel a canvas unit
    canvas = &Node::Create("Canvas");
    canvas->AddComponent<Canvas>();
    label = &Add("Lena");
  }
  ~LabelTest() override { Loop::Shutdown(); }

  Label& Add(const std::string& text) {
    Node& node = Node::Create("Label", canvas);
    node.AddComponent<Rectangle>().SetSize({400, 100});
    Label& added = node.AddComponent<Label>();
    added.SetText(text);
    return added;
  }

  // What the label draws now, in pixels of the screen.
  const Painter& Draw() {
    painter.Begin({1280, 720});
    painter.SetTransform(label->GetNode().GetTransform());
    painter.SetAlpha(1);
    label->Draw(painter);
    return painter;
  }
  Rect GetDrawn() {
    Draw();
    Vec2 min{1e9f, 1e9f}, max{-1e9f, -1e9f};
    for (const auto& vertex : painter.GetVertices()) {
      min = {std::min(min.x, vertex.position.x), std::min(min.y, vertex.position.y)};
      max = {std::max(max.x, vertex.position.x), std::max(max.y, vertex.position.y)};
    }
    return {min.x, min.y, max.x - min.x, max.y - min.y};
  }

  Node* canvas;
  Label* label;
  Painter painter;
};

TEST_F(LabelTest, WordsAreCutAtTheLeastSizeAndNumbersNever) {
  label->SetSize(44);
  label->SetLeastSize(30);
  const struct {
    const char* text;
    float width;
    bool isCut;
  } cases[] = {{"Lena", 400, false},
               {"Wolfeschlegelstein", 200, true},
               {"1,234,567", 120, false},
               {"18.4K", 60, false}};
  for (const auto& c : cases) {
    label->SetText(c.text);
    label->GetNode().GetRectangle()->SetSize({c.width, 100});
    const TextLayout::Line& line = label->GetLayout().GetLines()[0];
    EXPECT_EQ(line.isCut, c.isCut) << c.text;
    EXPECT_LE(line.width, c.width + 1) << c.text;
  }
}

TEST_F(LabelTest, DrawsWithinTheRoomThatItAskedFor) {
  for (const char* text : {"Lena", "GOAL!", "שלום 12", "测试", "a\nb", "👍🏽👍🏽"}) {
    label->SetText(text);
    Vec2 size{label->GetPreferredWidth(), label->GetPreferredHeight(1000)};
    Rect drawn = GetDrawn();
    EXPECT_NEAR(drawn.width, size.x / 2, 8) << text;
    EXPECT_LE(drawn.height, size.y / 2) << text;
    EXPECT_NEAR(drawn.Center().x, 640, 3) << text;
    EXPECT_NEAR(drawn.Center().y, 360, size.y / 10) << text;
  }
}

TEST_F(LabelTest, GlyphsAtRestCoverWholePixelsOneToOne) {
  label->GetNode().GetRectangle()->SetAnchoredPosition({33.3f, 7.7f});
  for (int size : {1280, 1700, 2340}) {
    Screen::SetSize(size, size * 9 / 16);
    Loop::Frame(0);
    Draw();  // it has just been resized
    auto vertices = Draw().GetVertices();
    for (size_t i = 0; i < vertices.size(); i += 4) {
      Vec2 corner = vertices[i].position, other = vertices[i + 2].position;
      EXPECT_NEAR(corner.x, std::round(corner.x), 0.01f) << size;
      EXPECT_NEAR(corner.y, std::round(corner.y), 0.01f) << size;
      EXPECT_NEAR(other.x - corner.x, (vertices[i + 2].uv.x - vertices[i].uv.x) * 1024, 0.05f) << size;
    }
  }
}

TEST_F(LabelTest, AnAnimationNeedsGlyphsOfFewSizes) {
  std::set<float> places;  // on the pages
  for (int i = 0; i < 200; i++) {
    label->GetNode().SetScale(1 + float(i) / 200);
    Vec2 uv = Draw().GetVertices()[0].uv;
    places.insert(uv.x + uv.y * 2);
  }
  EXPECT_LE(places.size(), 6u);
}

TEST_F(LabelTest, FullPagesStartAnewAndTextsStayWhole) {
  label->SetSize(500);
  int generation = Glyphs::GetGeneration();
  for (char32_t c = 0x4E00; Glyphs::GetGeneration() == generation && c < 0x5200; c++) {
    label->SetText(ToUtf8(std::u32string(1, c)));
    Draw();
    Loop::Frame(1 / 60.f);
  }
  EXPECT_NE(Glyphs::GetGeneration(), generation);
  EXPECT_LE(Glyphs::GetPageCount(), 1u);
  EXPECT_EQ(Draw().GetVertices().size(), 4u);
  EXPECT_EQ(Glyphs::GetPageCount(), 1u);
}

TEST_F(LabelTest, ALinkIsFoundUnderAFinger) {
  label->SetText("Look <link=\"http://a.b\">he<color=#FF0000>re</color></link> now");
  label->GetNode().SetScale(0.5f);
  std::set<std::string> found;
  for (float x = -100; x < 100; x++) {
    if (auto link = label->FindLink({640 + x, 360})) found.insert(link->target + " " + link->text);
  }
  EXPECT_EQ(found, std::set<std::string>{"http://a.b here"});
  EXPECT_TRUE(label->FindLink({640, 360}));
  EXPECT_FALSE(label->FindLink({640, 400}));
  EXPECT_FALSE(label->FindLink({600, 360}));
}

TEST_F(LabelTest, AFitterGivesItsNodeTheTextsSize) {
  label->GetNode().AddComponent<SizeFitter>().fit = Sides::HEIGHT;
  label->SetWrapped(true);
  label->SetText("A longer text that needs more than a line");
  label->GetNode().GetRectangle()->SetSize({300, 10});
  Layout::Rebuild(label->GetNode());
  Vec2 size = label->GetNode().GetRectangle()->GetSize();
  EXPECT_EQ(size.y, label->GetPreferredHeight(size.x));
}

}  // namespace
