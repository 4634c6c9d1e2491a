#include "engine/world_canvas.h"

#include "engine/stage.h"

REGISTER(WorldCanvas, WorldGraphic);

void WorldCanvas::Draw(Painter& painter) {
  Stage::PaintTree(painter, GetNode(), painter.GetTransform(), GetColor().a);
}
