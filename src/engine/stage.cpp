#include "engine/stage.h"

#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/log.h"
#include "engine/mask.h"
#include "engine/node.h"
#include "engine/painter.h"
#include "engine/rectangle.h"

namespace {

// What a node's components do to its drawing and to that of the nodes below.
struct Parts {
  const Canvas* canvas = nullptr;
  const GroupFader* fader = nullptr;
  const RectangleMask* rectangleMask = nullptr;
  const ShapeMask* shapeMask = nullptr;
  bool hasGraphics = false;

  explicit Parts(const Node& node) {
    static const ClassInfo &canvasClass = ClassInfo::Of<Canvas>(), &faderClass = ClassInfo::Of<GroupFader>(),
                           &rectangleMaskClass = ClassInfo::Of<RectangleMask>(),
                           &shapeMaskClass = ClassInfo::Of<ShapeMask>();
    for (const auto& component : node.GetComponents()) {
      const ClassInfo* type = &component->GetClass();
      if (type == &canvasClass) {
        canvas = static_cast<const Canvas*>(component.get());
      } else if (!component->IsEnabled() || component->IsGone()) {
        continue;
      } else if (type == &faderClass) {
        fader = static_cast<const GroupFader*>(component.get());
      } else if (type == &rectangleMaskClass) {
        rectangleMask = static_cast<const RectangleMask*>(component.get());
      } else if (type == &shapeMaskClass) {
        shapeMask = static_cast<const ShapeMask*>(component.get());
      }
    }
  }
};

void PaintGraphics(Painter& painter, const Node& node) {
  for (const auto& component : node.GetComponents()) {
    if (!component->IsEnabled() || component->IsGone()) continue;
    auto* graphic = dynamic_cast<Graphic*>(component.get());
    if (!graphic) continue;
    painter.SetEffect(graphic->GetEffect());
    Guarded("Draw", [&] { graphic->Draw(painter); });
  }
}

// Of the faders above a canvas that sorts by itself.
float GetAlphaAbove(const Node& node) {
  float alpha = 1;
  for (const Node* above = node.GetParent(); above; above = above->GetParent()) {
    if (const GroupFader* fader = Parts(*above).fader) alpha *= fader->alpha;
  }
  return alpha;
}

}  // namespace

void Stage::Paint(Painter& painter, Vec2 screenSize) {
  painter.Begin(screenSize);
  for (Canvas* canvas : Canvas::GetSorted()) {
    Node& node = canvas->GetNode();
    Affine parentToScreen = node.GetParent() ? node.GetParent()->GetTransform() : Affine();
    PaintTree(painter, node, parentToScreen, GetAlphaAbove(node));
  }
}

void Stage::PaintTree(Painter& painter, Node& top, const Affine& aboveTop, float alphaAbove) {
  auto paint = [&](auto& self, Node& node, const Affine& parentToScreen, float alpha) -> void {
    if (!node.IsActive()) return;
    Parts parts(node);
    if (parts.canvas && &node != &top && (parts.canvas->IsOverridingSorting() || !parts.canvas->IsEnabled()))
      return;
    if (parts.fader) alpha *= parts.fader->alpha;
    if (alpha <= 0) return;

    Affine toScreen = parentToScreen * node.GetLocalTransform();
    auto paintOwn = [&] {
      painter.SetTransform(toScreen);
      painter.SetAlpha(alpha);
      PaintGraphics(painter, node);
    };
    if (parts.shapeMask) {
      if (parts.shapeMask->isShown) paintOwn();
      painter.BeginMask();
      paintOwn();
      painter.EndMask(parts.shapeMask->isInverted ? MaskUse::OUTSIDE : MaskUse::INSIDE);
    } else {
      paintOwn();
    }
    if (parts.rectangleMask) {
      painter.SetTransform(toScreen);
      painter.PushClip(node.GetRectangle()->GetRect());
    }
    for (Node* child : node.GetChildren()) self(self, *child, toScreen, alpha);
    if (parts.rectangleMask) painter.PopClip();
    if (parts.shapeMask) painter.PopMask();
  };
  paint(paint, top, aboveTop, alphaAbove);
}
