#include "ui/widgets/rarity_tint.h"

#include <algorithm>

#include "engine/canvas.h"
#include "model/shop/product_types.h"

REGISTER(RarityTint, BaseController);

static const struct {
  RarityType rarity;
  const char* name;
} LAYERS[] = {{RarityType::COMMON, "Blue"},
              {RarityType::RARE, "Purp"},
              {RarityType::EXCLUSIVE, "Red"},
              {RarityType::LEGENDARY, "Yellow"}};

void RarityTint::AssignObjects() {
  BaseController::AssignObjects();
  for (const auto& [rarity, name] : LAYERS) {
    Node& layer = Find<Node>(name);
    layer.SetActive(true);
    layer.EnsureComponent<GroupFader>().alpha = rarity == RarityType::COMMON ? 1 : 0;
  }
}

void RarityTint::Show(RarityType shown, bool isAnimate) {
  if (std::ranges::none_of(LAYERS, [=](const auto& layer) { return layer.rarity == shown; })) return;
  for (const auto& [rarity, name] : LAYERS) {
    auto& fader = Find<GroupFader>(name);
    float alpha = rarity == shown ? 1 : 0;
    Tween::Kill(fader);
    if (isAnimate) {
      Tween::Alpha(fader, alpha, 0.2f);
    } else {
      fader.alpha = alpha;
    }
  }
}
