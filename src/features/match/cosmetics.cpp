#include "features/match/cosmetics.h"

#include "engine/node.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "engine/world_canvas.h"
#include "features/match/pitch/match_layers.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "ui/widgets/addressable_image_view.h"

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

void ShowScoreBanner(AddressableImageView& view, const Player* scorer, Team team) {
  const Ref<Item> banner = scorer ? scorer->GetEquippedScoreBannerItem() : nullptr;
  const std::string key = banner ? std::string(banner->key) : "sb_default";
  if (key.starts_with("sb_default")) {
    view.SetLocalImage(key + "_" + std::to_string(int(team)));
  } else {
    view.SetImage(key, AtlasType::NONE, {}, {}, "sb_default_" + std::to_string(int(team)));
  }
}
