#include "features/match/cosmetics.h"

#include "engine/node.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "engine/world_canvas.h"
#include "features/match/pitch/match_layers.h"
#include "model/collection/item_records.h"

std::string ChooseCosmetic(const Ref<Item>& item, const std::string& kind) {
  // What others wear comes from outside, and must not open just any template.
  if (item && item->key.starts_with(kind) && Templates::Exists(item->key)) return item->key;
  return kind + "default";
}

Node& CreateWorldEffect(const std::string& key, Node& parent) {
  Node& effect = Node::Create(key, &parent);
  effect.SetScale(1 / Sprite::PIXELS_PER_UNIT);
  effect.AddComponent<WorldCanvas>().SetLayer(MatchLayers::SIGNS);
  Templates::Instantiate(key, &effect);
  return effect;
}
