#pragma once

#include <map>

#include "core/controller/base_manager.h"
#include "core/device/catalogue_store.h"
#include "model/collection/item_records.h"

struct EmojiType;

// The catalogue of everything that players can own. Whoever has an item's id finds out here what it is.
class ItemManager final : public BaseManager<ItemManager> {
 public:
  using Items = std::vector<Ref<Item>>;

  // These hold the catalogue's items alone, in its order, and are empty when there are none.
  const Items& GetItemsByType(ItemType type) const;
  const Items& GetEmojisByType(const EmojiType* emojiType) const;

  void AssignObjects() override;
  void Hear(Ears& on) override;

 private:
  void Sort();

  CatalogueStore<Item> mItems = STORE_OF(Items, items);
  Items mDefaultItems;
  std::map<ItemType, Items> mItemsByType;
  std::map<const EmojiType*, Items> mEmojisByType;
};
