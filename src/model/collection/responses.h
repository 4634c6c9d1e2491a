#pragma once

#include "model/response.h"

struct HeroLevel;
struct Inventory;
struct InventoryItem;
struct Item;
struct PreDesignedSkin;
struct Skin;
struct SkinPiece;
struct StoreItem;
enum class ItemType : int;

// The inventory, heroes and accessories, and skins. Currencies are what the player has now.

struct AddInventoryItemResponse : BaseResponse {
  RECORD(AddInventoryItemResponse)
  FIELD(Ref<InventoryItem>, inventoryItem)
};

struct GetInventoryResponse : BaseResponse {
  RECORD(GetInventoryResponse)
  FIELD(Ref<Inventory>, inventory)
};

struct GetUserInventoryResponse : BaseResponse {
  RECORD(GetUserInventoryResponse)
  FIELD(Ref<Inventory>, inventory)
};

// The catalogue of characters. The device keeps a copy.
struct GetCharactersResponse : BaseResponse {
  RECORD(GetCharactersResponse)
  FIELD(List<int>, heroesItemIds)
  FIELD(List<int>, accessoriesItemIds)
  FIELD(List<Ref<HeroLevel>>, heroLevels)           // every level of every hero
  FIELD(List<Ref<StoreItem>>, characterStoreItems)  // what sells heroes and accessories

  std::vector<Ref<Item>> GetHeroItems() const;
  std::vector<Ref<Item>> GetAccessoryItems() const;
  std::vector<Ref<HeroLevel>> GetHeroLevels(int heroId) const;
  // These are null when there is none.
  Ref<HeroLevel> GetHeroLevel(int heroId, int level) const;
  Ref<StoreItem> GetHeroStoreItem(int heroId) const;
  Ref<StoreItem> GetAccessoryStoreItem(int accessoryId) const;
};

struct ClaimHeroResponse : BaseResponse {
  RECORD(ClaimHeroResponse)
  FIELD(Ref<InventoryItem>, inventoryItem)
  FIELD(bool, isNotEnoughBalance)
  FIELD(int, gem)
  FIELD(int, coin)
  FIELD(int, cash)
};

struct ClaimAccessoryResponse : BaseResponse {
  RECORD(ClaimAccessoryResponse)
  FIELD(Ref<InventoryItem>, inventoryItem)
  FIELD(bool, isNotEnoughBalance)
  FIELD(int, gem)
  FIELD(int, coin)
  FIELD(int, cash)
};

struct UpgradeHeroResponse : BaseResponse {
  RECORD(UpgradeHeroResponse)
  FIELD(bool, isNotEnoughBalance)
  FIELD(int, gem)
  FIELD(int, coin)
  FIELD(int, cash)
};

struct BuySkinResponse : BaseResponse {
  RECORD(BuySkinResponse)
  FIELD(Ref<InventoryItem>, inventoryItem)
  FIELD(int, gem)
  FIELD(int, coin)
  FIELD(int, cash)
  FIELD(bool, isPurchased)
};

struct GetSkinItemsResponse : BaseResponse {
  // What the catalogue says of a piece's pictures.
  struct SkinPieceProperties : Record {
    RECORD(SkinPieceProperties)
    FIELD(int, layerCount, 1)
    FIELD(int, variantCount, 1)
  };

  RECORD(GetSkinItemsResponse)
  FIELD(List<Ref<StoreItem>>, storeItems)

  // The parts of a skin on sale, as the editor lists them: the first is selected.
  std::vector<Ref<SkinPiece>> GetPatterns() const;
  std::vector<Ref<SkinPiece>> GetBorders() const;  // from "no border" on
  std::vector<Ref<SkinPiece>> GetIcons() const;    // from "no icon" on
  // The ready-made pictures that are not among these skins, those of the player's country first.
  std::vector<Ref<PreDesignedSkin>> GetPreDesignedSkins(const std::vector<Ref<Skin>>& currentSkins) const;

 private:
  std::vector<Ref<SkinPiece>> GetSkinItemByType(ItemType type) const;
};

struct GetCustomSkinPropertyResponse : BaseResponse {
  RECORD(GetCustomSkinPropertyResponse)
  FIELD(Text, property)  // a Skin as JSON

  Ref<Skin> GetCustomSkin() const;
};

struct UpdateSkinPropertyResponse : BaseResponse {
  RECORD(UpdateSkinPropertyResponse)
  FIELD(Ref<InventoryItem>, inventoryItem)
};
