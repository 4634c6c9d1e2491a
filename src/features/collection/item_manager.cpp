#include "features/collection/item_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "features/collection/default_cosmetics.h"
#include "model/known.h"

REGISTER_MANAGER(ItemManager);

namespace {

template <class Key>
const ItemManager::Items& GetGroup(const std::map<Key, ItemManager::Items>& groups, Key key) {
  static const ItemManager::Items NONE;
  auto group = groups.find(key);
  return group == groups.end() ? NONE : group->second;
}

}  // namespace

void ItemManager::AssignObjects() {
  BaseManager::AssignObjects();
  for (const DefaultCosmetic& cosmetic : DEFAULT_COSMETICS) {
    auto& item = mDefaultItems.emplace_back(std::make_shared<Item>());
    item->id = cosmetic.id;
    item->type = cosmetic.type;
    item->key = cosmetic.key;
    item->rarity = cosmetic.rarity;
  }
  Sort();
}

void ItemManager::Hear(Ears& on) {
  on([this](const GetInitDataResponse& response) {
    if (mItems.Take(response)) Sort();
  });
}

void ItemManager::Sort() {
  for (const Ref<Item>& item : mDefaultItems) known.items.AddUnlisted(item);
  mItemsByType.clear();
  mEmojisByType.clear();
  for (const Ref<Item>& item : known.items.GetAll()) {
    mItemsByType[item->type].push_back(item);
    const EmojiType* family = item->type == ItemType::EMOJI ? item->GetEmojiType() : nullptr;
    if (family) mEmojisByType[family].push_back(item);
  }
}

const ItemManager::Items& ItemManager::GetItemsByType(ItemType type) const {
  return GetGroup(mItemsByType, type);
}

const ItemManager::Items& ItemManager::GetEmojisByType(const EmojiType* emojiType) const {
  return GetGroup(mEmojisByType, emojiType);
}
