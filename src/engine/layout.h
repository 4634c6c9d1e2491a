#pragma once

#include "engine/component.h"
#include "engine/math.h"

// Sizes and places that follow from content. LayoutRules on nodes say how (see layout_group.h); this applies
// them:
//   1. the rules of all active nodes are taken, sorted by their depth in the hierarchy
//   2. widths: from the deepest node up, rules size their own rectangle to its content; then, from the top
//   down, they place
//      and stretch their children
//   3. heights, the same way: texts know their width by now, so they know how many lines they have
// It happens in every frame, before drawing. A rule leaves its children alone as long as nothing that it
// depends on has changed, so that a tween can move them meanwhile.
class Layout {
 public:
  static void Update();
  // The same at once for a node and all below it, for those who need the sizes now; here every child is
  // placed afresh.
  static void Rebuild(Node& top);
};

class LayoutRule : public Component {
 public:
  ~LayoutRule() override;

 protected:
  using Axis = float Vec2::*;
  static constexpr Axis WIDTH = &Vec2::x, HEIGHT = &Vec2::y;

  LayoutRule();
  virtual void FitContent(Axis axis) {}
  virtual void PlaceChildren(Axis axis, bool isForced) {}

 private:
  friend class Layout;
  static void Apply(Node* top);
};
