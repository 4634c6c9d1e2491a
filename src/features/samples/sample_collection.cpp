/*
 * Makes up a collection of heroes and accessories and delivers it as the backend's first answer,
 * so the game takes it in by its usual way. Two tables say what exists and what the player has;
 * Filler turns each row into an item, its cards and, where fitting, an inventory entry or a store
 * offer. Items and offers gather in the response, but owned things go straight into the player's
 * inventory, which must exist beforehand. The response is put together and sent only after both
 * tables are through.
 */
#include "features/samples/sample_collection.h"

#include "core/controller/telling.h"
#include "features/samples/sample_world.h"
#include "model/account/requests.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/responses.h"
#include "model/known.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/start/responses.h"

namespace {

// Items have ids 1 to 12 here and their cards 101 to 112. From the 101st item on, the two ranges
// would overlap.
const int CARDS = 100;  // after an item's id, that of its cards

// With a level of 0 it isn't the player's yet.
const struct {
  const char *key, *name;
  RarityType rarity;
  int unlockLevel, level, cards;
} HEROES[] = {
    {"hero_default", "Rufo", RarityType::COMMON, 1, 6, 0},
    {"hero_morso", "Morso", RarityType::COMMON, 1, 3, 14},
    {"hero_axi", "Axi", RarityType::RARE, 1, 4, 60},
    {"hero_knox", "Knox", RarityType::RARE, 3, 0, 5},
    {"hero_tik", "Tik", RarityType::EXCLUSIVE, 3, 0, 0},
    {"hero_sola", "Sola", RarityType::LEGENDARY, 30, 0, 1},
};
// Unpacked by order below, and that order differs from the heroes': here the type comes before the
// rarity.
const struct {
  const char *key, *name;
  AccessoryType type;
  RarityType rarity;
  int unlockLevel;
  bool isOwned;
  int cards;
} ACCESSORIES[] = {
    {"collar_red", "Red collar", AccessoryType::COLLAR, RarityType::COMMON, 1, true, 0},
    {"collar_blue", "Blue collar", AccessoryType::COLLAR, RarityType::RARE, 5, false, 10},
    {"collar_gold", "Golden collar", AccessoryType::COLLAR, RarityType::LEGENDARY, 30, false, 2},
    {"glasses_sport", "Sport glasses", AccessoryType::GLASSES, RarityType::COMMON, 1, true, 0},
    {"glasses_round", "Round glasses", AccessoryType::GLASSES, RarityType::RARE, 5, false, 4},
    {"glasses_pixel", "Pixel glasses", AccessoryType::GLASSES, RarityType::EXCLUSIVE, 5, false, 0},
};

// Holds the two halves of the answer apart; they are joined when everything has been added.
struct Filler {
  Ref<GetInitDataResponse> data = std::make_shared<GetInitDataResponse>();
  Ref<GetCharactersResponse> characters = std::make_shared<GetCharactersResponse>();

  // Gives the item back so that the caller can hang the hero or accessory on it.
  Ref<Item> Add(int id, ItemType type, const char* key, RarityType rarity) {
    auto item = data->items.emplace_back(std::make_shared<Item>());
    item->id = id;
    item->type = type;
    item->key = key;
    item->rarity = rarity;
    return item;
  }
  void Own(int itemId, int count, int level, bool isEquipped) {
    // Goes into the live inventory and not into the response, so calling this twice for an item
    // makes two entries.
    auto entry = GetInventory()->inventoryItems.emplace_back(std::make_shared<InventoryItem>());
    entry->id = 50000 + itemId;
    entry->itemId = itemId;
    entry->count = count;
    entry->isEquipped = isEquipped;
    // Cards and accessories pass 0 and keep the default level.
    if (level > 0) entry->level = level;
  }
  void Sell(int itemId) {
    auto offer = characters->characterStoreItems.emplace_back(std::make_shared<StoreItem>());
    offer->id = 20000 + itemId;
    offer->itemId = itemId;
    offer->priceType = PriceType::GEM;
    offer->price = 900;
  }
  // Takes the hero's own id, such as 301, and not that of its item.
  void AddLevels(int heroId) {
    const int cards[] = {5, 10, 15, 20, 30, 60}, prices[] = {0, 100, 400, 1500, 5000, 15000};
    // Both arrays must have as many entries as there are levels. Level 1 needs 5 cards and costs
    // nothing, with strength 120, agility 175 and flair 200; level 6 needs 60 cards and 15000
    // coins, with 270, 325 and 350.
    for (int level = 1; level <= 6; level++) {
      auto heroLevel = characters->heroLevels.emplace_back(std::make_shared<HeroLevel>());
      heroLevel->heroId = heroId;
      heroLevel->level = level;
      heroLevel->requiredCardCount = cards[level - 1];
      heroLevel->upgradePrice = prices[level - 1];
      heroLevel->upgradePriceType = PriceType::COIN;
      heroLevel->strength = 90 + 30 * level;
      heroLevel->agility = 145 + 30 * level;
      heroLevel->flair = 170 + 30 * level;
    }
  }
};

}  // namespace

void FillSampleCollection() {
  Filler filler;
  int id = 1;
  for (const auto& [key, name, rarity, unlockLevel, level, cards] : HEROES) {
    auto hero = std::make_shared<Hero>();
    // Kept apart from the item's id: item 1 carries hero 301.
    hero->id = 300 + id;
    hero->sortOrder = id;
    hero->key = key;
    hero->name = name;
    hero->unlockLevel = unlockLevel;
    filler.Add(id, ItemType::HERO, key, rarity)->hero = hero;
    // The item and its cards share one hero record.
    filler.Add(id + CARDS, ItemType::HERO_CARD, key, rarity)->hero = hero;
    filler.characters->heroesItemIds.push_back(id);
    filler.AddLevels(hero->id);
    // Only the first hero is worn. One with level 0 gets no entry but may still have cards, like
    // Knox with five.
    if (level > 0) filler.Own(id, 1, level, id == 1);
    if (cards > 0) filler.Own(id + CARDS, cards, 0, false);
    if (rarity == RarityType::EXCLUSIVE) filler.Sell(id);
    id++;
  }
  for (const auto& [key, name, type, rarity, unlockLevel, isOwned, cards] : ACCESSORIES) {
    auto accessory = std::make_shared<Accessory>();
    // The count goes on from the heroes, so the first accessory is item 7 and has the id 407.
    accessory->id = 400 + id;
    accessory->sortOrder = id;
    accessory->key = key;
    accessory->name = name;
    accessory->type = type;
    accessory->unlockLevel = unlockLevel;
    accessory->strength = 24;
    accessory->flair = 18;
    // Against these ten, the blue collar's cards are complete, while the round glasses have four
    // and the golden collar two.
    accessory->requiredCardCount = 10;
    accessory->price = 400;
    accessory->priceType = PriceType::COIN;
    filler.Add(id, ItemType::ACCESSORY, key, rarity)->accessory = accessory;
    filler.Add(id + CARDS, ItemType::ACCESSORY_CARD, key, rarity)->accessory = accessory;
    filler.characters->accessoriesItemIds.push_back(id);
    // Whatever is owned is also worn, so the table should have no more than one owned accessory of
    // a type.
    if (isOwned) filler.Own(id, 1, 0, true);
    if (cards > 0) filler.Own(id + CARDS, cards, 0, false);
    if (rarity == RarityType::EXCLUSIVE) filler.Sell(id);
    id++;
  }
  filler.data->characters = filler.characters;
  // Must come after the last Own, or the copy would lack entries. The response gets an inventory
  // of its own instead of the live one.
  filler.data->inventory = GetInventory() ? std::make_shared<Inventory>(*GetInventory()) : nullptr;
  HearFromBackend<GetInitDataRequest>(filler.data);
}
