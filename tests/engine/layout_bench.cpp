#include <malloc.h>

#include "engine/canvas.h"
#include "engine/label.h"
#include "engine/layout.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/painter.h"
#include "engine/rectangle.h"
#include "engine/screen.h"
#include "engine/stage.h"
#include "engine/template.h"
#include "tests/support/bench.h"

namespace {

// A full screen: 40 rows in two columns, each with a text that decides its width and 15 pictures from the
// atlas.
Node& MakeScreen() {
  std::string row = R"(<HorizontalGroup size="1200 60" spacing="4" align="left">
    <Label text="Владимир 4 210" size="300 60" with="SizeFitter" SizeFitter.fit="width"/>)";
  for (int i = 0; i < 15; i++) {
    row += i % 3 ? R"(<Image sprite="coin" size="40 40"/>)"
                 : R"(<Image sprite="gem" size="40 40" rotation="20" additive="true"/>)";
  }
  row += "</HorizontalGroup>";
  std::string xml = R"(<Canvas><GridGroup anchor="stretch" cell="1200 60" columns="2" spacing="10">)";
  for (int i = 0; i < 40; i++) xml += row;
  return Templates::FromText(xml + "</GridGroup></Canvas>", "bench.xml");
}

BENCH("layout/screen") {
  Node& screen = MakeScreen();
  Node& grid = *screen.GetChildren()[0];
  Vec2 size{float(Screen::GetWidth()), float(Screen::GetHeight())};
  Painter painter;
  int turn = 0;
  auto change = [&] {  // one text a frame, as counters and clocks do
    Node& row = *grid.GetChildren()[size_t(++turn % 40)];
    row.GetChildren()[0]->GetComponent<Label>()->SetText("Mirela " + std::to_string(turn));
  };
  Report("layout/screen at rest", Measure([] { Layout::Update(); }), Unit::MICROSECONDS);
  Report("layout/screen, a text changes", Measure([] { Layout::Update(); }, 200, 1, change),
         Unit::MICROSECONDS);
  Report("layout/screen rebuilt", Measure([&] { Layout::Rebuild(screen); }), Unit::MICROSECONDS);
  Report("layout/600 quads and 40 texts laid out and batched",
         Measure(
             [&] {
               Layout::Update();
               Stage::Paint(painter, size);
             },
             200, 1, change),
         Unit::MICROSECONDS);
  Loop::Shutdown();
}

BENCH("layout/templates") {
  auto shutDown = [] { Loop::Shutdown(); };
  Report("layout/screen of 681 nodes read and made", Measure([] { MakeScreen(); }, 20, 1, shutDown),
         Unit::MILLISECONDS);
  Loop::Shutdown();
}

BENCH("nodes/ten thousand") {
  auto makeAndDestroy = [] {
    Node& root = Node::Create("root");
    for (int i = 0; i < 10000; i++) Node::Create("node", &root).AddComponent<Rectangle>();
    root.Destroy();
    Loop::Frame(0);
  };
  makeAndDestroy();
  size_t before = mallinfo2().uordblks;
  Report("nodes/ten thousand made and destroyed", Measure(makeAndDestroy, 50), Unit::MILLISECONDS);
  // The samples themselves and the loop's own lists may hold a little.
  ReportValue("nodes/left behind by 55 rounds", (double(mallinfo2().uordblks) - double(before)) / 1024, "kB");
  Loop::Shutdown();
}

}  // namespace
