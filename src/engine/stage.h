#pragma once

#include "engine/math.h"

class Node;
class Painter;

// Walks the hierarchy and hands what is seen to a painter: the world as the main camera sees it, then the
// canvases from back to front. On a canvas:
//   1. parents come before children, siblings in their order, a node's graphics in that of its components
//   2. a GroupFader's alpha and a mask hold for the node and all below it
//   3. a disabled canvas hides what is below it; one that sorts by itself has its own turn
class Stage {
 public:
  static void Paint(Painter& painter, Vec2 screenSize);
  // The graphics of one node and all below it.
  static void PaintTree(Painter& painter, const Node& node, const Affine& toScreen, float alpha);
};
