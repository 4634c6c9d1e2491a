#include "engine/world_graphic.h"

#include <algorithm>

#include "engine/log.h"
#include "engine/node.h"
#include "engine/world_sprite.h"

REGISTER(WorldGraphic, Component)
    .Set("layer", &WorldGraphic::SetLayer)
    .Set("order", &WorldGraphic::SetOrder)
    .Set("color", &WorldGraphic::SetColor)
    .Set("alpha", &WorldGraphic::SetAlpha)
    .Set("grey", &WorldGraphic::SetGrey)
    .Set("additive", &WorldGraphic::SetAdditive)
    .Set("mask", &WorldGraphic::SetMaskUse);

namespace {

std::vector<WorldGraphic*> sGraphics;  // all there are, the oldest first
std::vector<std::string> sLayers;

int FindLayer(const std::string& name) {
  auto found = std::find(sLayers.begin(), sLayers.end(), name);
  return found == sLayers.end() ? 0 : int(found - sLayers.begin());
}

}  // namespace

WorldGraphic::WorldGraphic() { sGraphics.push_back(this); }
WorldGraphic::~WorldGraphic() { std::erase(sGraphics, this); }

void WorldGraphic::SetLayers(std::vector<std::string> names) {
  sLayers = std::move(names);
  for (WorldGraphic* graphic : sGraphics) graphic->SetLayer(graphic->mLayer);
}

void WorldGraphic::SetLayer(const std::string& name) {
  mLayer = name;
  mLayerIndex = FindLayer(name);
}

Affine WorldGraphic::GetSpace() const { return GetNode().GetTransform(); }

void WorldGraphic::PaintAll(Painter& painter, const Affine& worldToScreen) {
  struct Item {
    WorldGraphic* graphic;
    float depth;
  };
  static std::vector<Item> items;
  static std::vector<WorldMask*> masks;
  items.clear();
  masks.clear();
  for (WorldGraphic* graphic : sGraphics) {
    if (!graphic->IsActiveAndEnabled()) continue;
    if (auto* mask = dynamic_cast<WorldMask*>(graphic)) {
      masks.push_back(mask);
    } else {
      items.push_back({graphic, graphic->GetNode().GetPosition().z});
    }
  }
  std::stable_sort(items.begin(), items.end(), [](const Item& a, const Item& b) {
    if (a.graphic->mLayerIndex != b.graphic->mLayerIndex)
      return a.graphic->mLayerIndex < b.graphic->mLayerIndex;
    if (a.graphic->mOrder != b.graphic->mOrder) return a.graphic->mOrder < b.graphic->mOrder;
    return a.depth > b.depth;
  });

  auto paint = [&](WorldGraphic& graphic) {
    painter.SetTransform(worldToScreen * graphic.GetSpace());
    painter.SetAlpha(1);
    painter.SetEffect(graphic.mEffect);
    Guarded("Draw", [&] { graphic.Draw(painter); });
  };
  painter.BeginMask();
  for (WorldMask* mask : masks) paint(*mask);
  painter.EndMask(MaskUse::IGNORED);
  for (const Item& item : items) {
    painter.SetMaskUse(item.graphic->mMaskUse);
    paint(*item.graphic);
  }
  painter.PopMask();
}

void WorldGraphic::CopyFrom(const Component& other) {
  auto& from = static_cast<const WorldGraphic&>(other);
  SetLayer(from.mLayer);
  mOrder = from.mOrder;
  mColor = from.mColor;
  mEffect = from.mEffect;
  mMaskUse = from.mMaskUse;
}
