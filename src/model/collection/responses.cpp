#include "model/collection/responses.h"

#include <algorithm>

#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/skin_records.h"
#include "model/known.h"
#include "model/record_table.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"

using SkinPieceProperties = GetSkinItemsResponse::SkinPieceProperties;

RECORD_TABLE(AddInventoryItemResponse, GetInventoryResponse, GetUserInventoryResponse, GetCharactersResponse,
             ClaimHeroResponse, ClaimAccessoryResponse, UpgradeHeroResponse, BuySkinResponse,
             GetSkinItemsResponse, SkinPieceProperties, GetCustomSkinPropertyResponse,
             UpdateSkinPropertyResponse)

std::vector<Ref<Item>> GetCharactersResponse::GetHeroItems() const {
  return known.items.GetByIds(heroesItemIds);
}

std::vector<Ref<Item>> GetCharactersResponse::GetAccessoryItems() const {
  return known.items.GetByIds(accessoriesItemIds);
}

std::vector<Ref<HeroLevel>> GetCharactersResponse::GetHeroLevels(int heroId) const {
  std::vector<Ref<HeroLevel>> levels;
  std::copy_if(heroLevels.begin(), heroLevels.end(), std::back_inserter(levels),
               [heroId](const Ref<HeroLevel>& level) { return level->heroId == heroId; });
  return levels;
}

Ref<HeroLevel> GetCharactersResponse::GetHeroLevel(int heroId, int level) const {
  for (const Ref<HeroLevel>& heroLevel : heroLevels) {
    if (heroLevel->heroId == heroId && heroLevel->level == level) return heroLevel;
  }
  return nullptr;
}

namespace {

// The last that sells an item whose hero or accessory has the id.
template <class T>
Ref<StoreItem> FindStoreItem(const List<Ref<StoreItem>>& storeItems, Ref<T> Item::* thing, int id) {
  for (auto storeItem = storeItems.rbegin(); storeItem != storeItems.rend(); ++storeItem) {
    Ref<Item> item = (*storeItem)->GetItem();
    if (item && (*item).*thing && ((*item).*thing)->id == id) return *storeItem;
  }
  return nullptr;
}

}  // namespace

Ref<StoreItem> GetCharactersResponse::GetHeroStoreItem(int heroId) const {
  return FindStoreItem(characterStoreItems, &Item::hero, heroId);
}

Ref<StoreItem> GetCharactersResponse::GetAccessoryStoreItem(int accessoryId) const {
  return FindStoreItem(characterStoreItems, &Item::accessory, accessoryId);
}

std::vector<Ref<SkinPiece>> GetSkinItemsResponse::GetPatterns() const {
  return GetSkinItemByType(ItemType::SKIN_BASE);
}

std::vector<Ref<SkinPiece>> GetSkinItemsResponse::GetBorders() const {
  return GetSkinItemByType(ItemType::SKIN_BORDER);
}

std::vector<Ref<SkinPiece>> GetSkinItemsResponse::GetIcons() const {
  return GetSkinItemByType(ItemType::SKIN_AVATAR);
}

std::vector<Ref<SkinPiece>> GetSkinItemsResponse::GetSkinItemByType(ItemType type) const {
  std::vector<Ref<SkinPiece>> pieces;
  if (type != ItemType::SKIN_BASE) pieces.push_back(SkinPiece::CreateEmpty());
  for (const Ref<StoreItem>& storeItem : storeItems) {
    Ref<Item> item = storeItem->GetItem();
    if (!item || item->type != type) continue;
    auto& piece = pieces.emplace_back(std::make_shared<SkinPiece>());
    piece->key = item->key;
    if (auto properties = FromJson<SkinPieceProperties>(item->properties)) {
      piece->layerCount = properties->layerCount;
      piece->variantCount = properties->variantCount;
    }
    piece->storeItemId = storeItem->id;
    piece->price = storeItem->price;
    piece->priceType = storeItem->priceType;
  }
  if (!pieces.empty()) pieces[0]->isSelected = true;
  return pieces;
}

std::vector<Ref<PreDesignedSkin>> GetSkinItemsResponse::GetPreDesignedSkins(
    const std::vector<Ref<Skin>>& currentSkins) const {
  std::vector<Ref<PreDesignedSkin>> skins;
  for (const Ref<StoreItem>& storeItem : storeItems) {
    Ref<Item> item = storeItem->GetItem();
    if (!item || item->type != ItemType::SKIN_PRE_DESIGNED) continue;
    bool isOwned = std::any_of(currentSkins.begin(), currentSkins.end(), [&](const Ref<Skin>& skin) {
      return !skin->preDesignedKey.IsNull() && skin->preDesignedKey == item->key;
    });
    if (isOwned) continue;
    auto& skin = skins.emplace_back(std::make_shared<PreDesignedSkin>());
    skin->key = item->key;
    skin->storeItemId = storeItem->id;
    skin->price = storeItem->price;
    skin->priceType = storeItem->priceType;
  }
  std::stable_partition(skins.begin(), skins.end(), [](const auto& skin) { return skin->IsMyCountry(); });
  if (!skins.empty()) skins[0]->isSelected = true;
  return skins;
}

Ref<Skin> GetCustomSkinPropertyResponse::GetCustomSkin() const { return Skin::Create(property); }
