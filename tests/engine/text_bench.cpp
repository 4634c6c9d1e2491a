#include "engine/canvas.h"
#include "engine/label.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/rectangle.h"
#include "engine/screen.h"
#include "tests/support/bench.h"

namespace {

// The texts of a busy screen: names, numbers, buttons, a few messages.
const char* const TEXTS[] = {"Lena",
                             "2 865",
                             "North Harbour",
                             "Play",
                             "Season 4",
                             "Today's goals",
                             "18.4K",
                             "Мирела",
                             "Leave",
                             "سلام 12",
                             "测试中文",
                             "OPEN! 2h 14m",
                             "kaya07 👍🏽",
                             "Big Ben",
                             "<color=#FFE14A>Ines:</color> one more match?",
                             "ON",
                             "City Cup",
                             "Gem bank",
                             "Güneş",
                             "Your friends will go on without you."};

BENCH("text") {
  Screen::SetSize(1280, 720);
  Node& canvas = Node::Create("Canvas");
  canvas.AddComponent<Canvas>();
  std::vector<Label*> labels;
  for (int i = 0; i < 40; i++) {
    Node& node = Node::Create("Label", &canvas);
    node.AddComponent<Rectangle>().SetSize({400, 100});
    labels.push_back(&node.AddComponent<Label>());
    labels.back()->SetOutline(Color::Rgb(0x0A1430));
  }
  Loop::Frame(0);

  size_t turn = 0;
  auto renew = [&] {
    for (Label* label : labels) label->SetText(TEXTS[turn++ % std::size(TEXTS)]);
    turn++;  // each label has another text next time
  };
  Samples laidOut = Measure(
      [&] {
        for (Label* label : labels) Keep(label->GetLayout().GetGlyphs().size());
      },
      2000, 40, renew);
  Report("text/layout, a label", laidOut, Unit::MICROSECONDS);

  Painter painter;
  auto draw = [&] {
    painter.Begin({1280, 720});
    for (Label* label : labels) {
      painter.SetTransform(label->GetNode().GetTransform());
      label->Draw(painter);
    }
  };
  Report("text/layout and first drawing, a label", Measure(draw, 2000, 40, renew), Unit::MICROSECONDS);
  Report("text/drawing unchanged, 40 labels", Measure(draw, 2000), Unit::MICROSECONDS);
  Loop::Shutdown();
}

}  // namespace
