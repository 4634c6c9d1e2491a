#pragma once

#include "engine/world_graphic.h"

// Makes the graphics of its node and of those below it a part of the world, drawn together as one: names over
// players, timers, particles. Their units are the world's: a node scaled to 1 / Sprite::PIXELS_PER_UNIT has
// those of a canvas.
class WorldCanvas final : public WorldGraphic {
 public:
  void Draw(Painter& painter) override;
};
