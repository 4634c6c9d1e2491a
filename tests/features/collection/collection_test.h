#pragma once

#include "features/account/user_manager.h"
#include "features/collection/character_manager.h"
#include "features/collection/inventory_manager.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/shop/product_types.h"
#include "net/servers.h"
#include "tests/support/event_ear.h"
#include "tests/support/game_test.h"

// A player of level 9 and a small catalogue:
//   heroes: 1 "hero_default" with three levels, 2 from level 10 on, 3 with the tutorial's place
//   accessories: two glasses and a collar; cosmetics; emojis of two families
struct CollectionTest : GameTest {
  CollectionTest() {
    auto user = std::make_shared<User>();
    user->id = 7;
    user->level = 9;
    UserManager::GetInstance()->SetMyUser(user);
    Receive(INVENTORY);
  }
  static constexpr const char* INVENTORY =
      R"({"id": 70, "gem": 100, "coin": 50, "cash": 5, "inventoryItems": [
      {"id": 101, "itemId": 11, "level": 1, "isEquipped": true}, {"id": 102, "itemId": 21, "count": 8},
      {"id": 103, "itemId": 22, "count": 4}, {"id": 104, "itemId": 31}, {"id": 105, "itemId": 41}]})";
  static constexpr const char* CATALOGUE = R"("items": [
      {"id": 13, "type": 75, "key": "hero_sola", "rarity": 3, "hero": {"id": 3, "key": "hero_sola", "sortOrder": 2}},
      {"id": 12, "type": 75, "key": "hero_axi", "rarity": 5, "hero": {"id": 2, "key": "hero_axi", "unlockLevel": 10}},
      {"id": 11, "type": 75, "key": "hero_default", "rarity": 1, "hero": {"id": 1, "key": "hero_default", "sortOrder": 1}},
      {"id": 21, "type": 77, "hero": {"id": 1}}, {"id": 22, "type": 77, "hero": {"id": 2}},
      {"id": 31, "type": 76, "accessory": {"id": 1, "type": 2, "key": "glasses_round", "requiredCardCount": 3}},
      {"id": 32, "type": 76, "accessory": {"id": 2, "type": 1, "key": "collar_red", "requiredCardCount": 2}},
      {"id": 33, "type": 76, "accessory": {"id": 3, "type": 2, "key": "glasses_sport"}},
      {"id": 41, "type": 49, "key": "ball_comet"}, {"id": 51, "type": 0}, {"id": 52, "type": 1},
      {"id": 61, "type": 12, "properties": "{\"emojiType\": 1}"}, {"id": 62, "type": 12},
      {"id": 71, "type": 7}, {"id": 72, "type": 8}],
    "boxes": [{"id": 1, "type": 102}],
    "offers": [{"id": 1, "type": 300}, {"id": 2, "type": 100, "minPlayerLevel": 10}],
    "characters": {"heroesItemIds": [11, 12, 13], "accessoriesItemIds": [31, 32, 33], "characterStoreItems": [],
      "heroLevels": [
        {"heroId": 1, "level": 1, "requiredCardCount": 5, "strength": 8, "agility": 11, "flair": 12},
        {"heroId": 1, "level": 2, "requiredCardCount": 8, "upgradePrice": 30, "upgradePriceType": 2},
        {"heroId": 1, "level": 3, "requiredCardCount": 12},
        {"heroId": 2, "level": 1, "requiredCardCount": 4, "upgradePrice": 20, "upgradePriceType": 1}]})";

  void Receive(const std::string& inventory, const std::string& catalogue = CATALOGUE) {
    server.answers["auth/initData"] = {R"({"success": true, "inventory": )" + inventory + ", " + catalogue +
                                       "}"};
    SendApiRequest(std::make_shared<GetInitDataRequest>());
    Pass();
    TakeAsked();
  }
  // What comes back from the servers to a request.
  void Answer(const std::string& path, const std::string& fields) {
    server.answers[path] = {R"({"success": true, )" + fields + "}"};
    Pass();
  }
  static Inventory& Mine() { return *GetInventory(); }
  static InventoryManager& Inventories() { return *InventoryManager::GetInstance(); }
  static CharacterManager& Characters() { return *CharacterManager::GetInstance(); }
};
