#include "features/match/cosmetics.h"

#include "engine/template.h"
#include "model/collection/item_records.h"

std::string ChooseCosmetic(const Ref<Item>& item, const std::string& kind) {
  // What others wear comes from outside, and must not open just any template.
  if (item && item->key.starts_with(kind) && Templates::Exists(item->key)) return item->key;
  return kind + "default";
}
