/*
 * Searches the node trees for what is under a point, from front to back. GetAll and GetFirst run
 * the same Search; the latter stops at the first hit, which IsOver tells every loop. Visit carries
 * the transform down, turns the point into each node's own space, and looks at the children before
 * the node itself, since they are drawn over it.
 */
#include "engine/hit_test.h"

#include <algorithm>

#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/mask.h"
#include "engine/node.h"
#include "engine/rectangle.h"

namespace {

template <class T>
const T* GetEnabled(const Node& node) {
  const T* component = node.GetComponent<T>();
  return component && component->IsEnabled() ? component : nullptr;
}

// True ends the search for the whole subtree, not just for the node.
bool LetsTouchesThrough(const Node& node) {
  const GroupFader* fader = GetEnabled<GroupFader>(node);
  const Canvas* canvas = node.GetComponent<Canvas>();
  return (fader && !fader->blocksTouches) || (canvas && !canvas->IsTouchable());
}

// Whether the point, given in the node's own space, is on one of its graphics.
bool IsOnGraphic(const Node& node, Vec2 point, bool isTouch) {
  for (const auto& component : node.GetComponents()) {
    auto* graphic = dynamic_cast<const Graphic*>(component.get());
    if (!graphic || !graphic->IsEnabled() || graphic->IsGone()) continue;
    // Masks ask with isTouch false: a graphic that takes no touches still gives a mask its shape.
    if ((graphic->IsTouchable() || !isTouch) && graphic->IsHit(point)) return true;
  }
  return false;
}

class Search {
 public:
  Search(Vec2 position, bool isFirstEnough) : mPosition(position), mIsFirstEnough(isFirstEnough) {}

  void VisitCanvases() {
    std::vector<Canvas*> canvases = Canvas::GetSorted();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend() && !IsOver(); ++canvas) {
      Node& top = (*canvas)->GetNode();
      bool isReached = true;
      // Visit starts at the canvas and doesn't see the nodes above it, so their faders and
      // canvases are asked here.
      for (Node* above = top.GetParent(); above; above = above->GetParent()) {
        isReached = isReached && !LetsTouchesThrough(*above);
      }
      if (isReached) Visit(top, top.GetParent() ? top.GetParent()->GetTransform() : Affine(), true);
    }
  }

  std::vector<Node*> hits;

 private:
  bool IsOver() const { return mIsFirstEnough && !hits.empty(); }

  void Visit(Node& node, const Affine& parentToScreen, bool isTop) {
    if (!node.IsActive() || LetsTouchesThrough(node)) return;
    const Canvas* canvas = node.GetComponent<Canvas>();
    // A canvas with its own sorting is entered only as the start of a visit, not from its parent,
    // whose order doesn't apply to it.
    if (canvas && !isTop && (canvas->IsOverridingSorting() || !canvas->IsEnabled())) return;

    Affine toScreen = parentToScreen * node.GetLocalTransform();
    const Rectangle* rectangle = node.GetRectangle();
    // The determinant is zero, so there is no inverse to bring the point into the node's space.
    bool isFlat = toScreen.xx * toScreen.yy == toScreen.xy * toScreen.yx;  // scaled to nothing
    if (isFlat) return;
    Vec2 point = toScreen.Inverse() * mPosition;
    bool isInside = rectangle && rectangle->GetRect().Contains(point);

    const ShapeMask* shape = GetEnabled<ShapeMask>(node);
    // A shape mask cuts away what is off its graphic, an inverted one what is on it. This concerns
    // the children only; the node itself can still be hit. Without masks, children are met outside
    // their parent's rectangle too.
    bool isCutAway = (GetEnabled<RectangleMask>(node) && !isInside) ||
                     (shape && (isInside && IsOnGraphic(node, point, false)) == shape->isInverted);
    if (!isCutAway) {
      const std::vector<Node*>& children = node.GetChildren();
      for (size_t i = children.size(); i-- > 0 && !IsOver();) Visit(*children[i], toScreen, false);
    }
    // The graphic of an inverted mask that isn't shown only marks the opening, so touches there go
    // on to what lies behind.
    bool isHole = shape && shape->isInverted && !shape->isShown;
    if (!IsOver() && isInside && !isHole && IsOnGraphic(node, point, true)) hits.push_back(&node);
  }

  Vec2 mPosition;
  bool mIsFirstEnough;
};

}  // namespace

std::vector<Node*> HitTest::GetAll(Vec2 screenPosition) {
  Search search(screenPosition, false);
  search.VisitCanvases();
  return std::move(search.hits);
}

Node* HitTest::GetFirst(Vec2 screenPosition) {
  Search search(screenPosition, true);
  search.VisitCanvases();
  return search.hits.empty() ? nullptr : search.hits[0];
}
