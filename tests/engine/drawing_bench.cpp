#include "engine/canvas.h"
#include "engine/image.h"
#include "engine/loop.h"
#include "engine/node.h"
#include "engine/painter.h"
#include "engine/rectangle.h"
#include "engine/screen.h"
#include "engine/stage.h"
#include "engine/texture.h"
#include "tests/support/bench.h"

namespace {

SpritePtr MakeSprite() {
  auto texture = std::make_shared<Texture>(64, 64, std::vector<uint8_t>(64 * 64 * 4, 255));
  return std::make_shared<Sprite>(Sprite{"", texture, {0, 0, 64, 64}, {}});
}

// A busy screen: rows of a background, icons and pictures from four textures, a third of them turned.
void Fill(Node& canvas) {
  SpritePtr sprites[] = {MakeSprite(), MakeSprite(), MakeSprite(), MakeSprite()};
  for (int row = 0; row < 60; row++) {
    Node* parent = &canvas;
    for (int column = 0; column < 10; column++) {
      Node& node = Node::Create("image", parent);
      auto& image = node.AddComponent<Image>();
      image.SetSprite(sprites[column % 4]);
      image.SetAdditive(column == 9);
      bool isRow = column == 0;
      node.GetRectangle()->SetSize(isRow ? Vec2{1100, 44} : Vec2{30, 30});
      node.GetRectangle()->SetAnchoredPosition(
          isRow ? Vec2{row % 2 ? 600.f : -600.f, 690.f - float(row / 2) * 47}
                : Vec2{float(column) * 100 - 500, 0});
      if (column % 3 == 2) node.SetRotation(30);
      if (isRow) parent = &node;
    }
  }
}

}  // namespace

BENCH("drawing/600 quads") {
  Screen::SetSize(1280, 720);
  Node& canvas = Node::Create("Canvas");
  canvas.AddComponent<Canvas>();
  Fill(canvas);
  Painter painter;
  Samples samples = Measure([&] { Stage::Paint(painter, {1280, 720}); });
  Report("drawing/600 quads", samples, Unit::MICROSECONDS);
  ReportValue("drawing/600 quads, batches", double(painter.GetBatches().size()), "batches");
  Loop::Shutdown();
}
