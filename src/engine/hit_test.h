#pragma once

#include <vector>

#include "engine/math.h"

class Node;

// What lies at a place of the screen, as a finger meets it:
//   1. canvases from front to back, on each the nodes in the reverse order of drawing
//   2. a node is met where one of its touchable graphics is (Graphic::IsHit)
//   3. left out is all that can't be seen there (inactive, on a disabled canvas, cut away by a mask) and what
//      lets touches through: canvases that aren't touchable, groups whose fader doesn't block
class HitTest {
 public:
  static std::vector<Node*> GetAll(Vec2 screenPosition);  // from front to back
  static Node* GetFirst(Vec2 screenPosition);             // null when there is nothing
};
