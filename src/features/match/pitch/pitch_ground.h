#pragma once

#include <vector>

#include "engine/sprite.h"
#include "engine/world_graphic.h"

struct Pitch;

// What lies under a match: the crowd all around, the boards, and the floor in the map mode's own pattern.
class PitchGround final : public WorldGraphic {
 public:
  void SetPitch(const Pitch& pitch);

  void Draw(Painter& painter) override;
  void CopyFrom(const Component& other) override;

 private:
  // How the floor of a map mode looks. Cells are so wide and so high; without a height they are stripes.
  struct Floor {
    Color light, dark, apron;
    Vec2 cell;
  };
  static const Floor& GetFloor(const Pitch& pitch);

  void DrawFloor(Painter& painter) const;
  void DrawBoards(Painter& painter) const;

  const Floor* mFloor = nullptr;
  std::vector<Vec2> mFieldOutline, mOutline;  // clockwise
  SpritePtr mStand, mBoard, mBoardShadow;
};
