#include <memory>

#include "engine/canvas.h"
#include "engine/cell_scroller.h"
#include "engine/image.h"
#include "engine/loop.h"
#include "engine/rectangle.h"
#include "tests/support/bench.h"

namespace {

struct BenchCell : Component, Cell {};

// Rows of ten nodes, as those of a friends' list have.
struct BenchRows : CellSource {
  int GetNumberOfCells(CellScroller& scroller) override { return 10000; }
  float GetCellViewSize(CellScroller& scroller, int i) override { return i % 10 ? 160 : 180; }
  Cell* GetCellView(CellScroller& scroller, int i, int cellIndex) override {
    return &scroller.TakeCell(i % 10 ? "Row" : "Header", [](Node& parent) -> Node& {
      Node& row = Node::Create("row", &parent);
      row.AddComponent<BenchCell>();
      for (int part = 0; part < 10; part++) Node::Create("part", &row).AddComponent<Image>();
      return row;
    });
  }
};

}  // namespace

// A frame in which a list of 10,000 rows moves by a row, without drawing; beside it a frame at rest.
BENCH("scroll/10000 rows") {
  BenchRows rows;
  Node& canvas = Node::Create("canvas");
  canvas.AddComponent<Canvas>();
  CellScroller& list = Node::Create("list", &canvas).AddComponent<CellScroller>();
  list.GetNode().GetRectangle()->SetSizeDelta({1200, 1200});
  Samples reload = Measure([&] { list.SetSource(&rows); });
  Loop::Frame(1 / 60.f);
  Samples moving = Measure(
      [&] {
        list.SetScrollPosition(list.GetScrollPosition() + 160);
        Loop::Frame(1 / 60.f);
      },
      2000);
  Samples still = Measure([] { Loop::Frame(1 / 60.f); }, 2000);
  Report("scroll/10000 rows, moving", moving, Unit::MICROSECONDS);
  Report("scroll/10000 rows, still", still, Unit::MICROSECONDS);
  Report("scroll/10000 rows, reload", reload, Unit::MICROSECONDS);
  Loop::Shutdown();
}
