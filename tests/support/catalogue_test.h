/*
 * Gives tests a user in the global `known` and ways to put records into the catalogues. Both
 * public shapes of filling, from JSON text and from an item's few fields, end in the private Add,
 * which rewrites the catalogue's list with the new record in it.
 */
#pragma once

#include <gtest/gtest.h>

#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/responses.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/shop/records.h"

// A signed-in user, and catalogues that a test fills.
class CatalogueTest : public testing::Test {
 protected:
  CatalogueTest() {
    known.user = std::make_shared<User>();
    known.user->id = 1;
    // Empty but present, so code that reaches through the user finds no null inventory.
    known.user->inventory = std::make_shared<Inventory>();
    known.characters = std::make_shared<GetCharactersResponse>();
  }
  // Clears the global, so the next test does not inherit this user.
  ~CatalogueTest() override { known = {}; }

  // A record of the text, which the catalogue knows from then on.
  template <class T>
  static Ref<T> Add(const char* json) {
    Ref<T> record = FromJson<T>(json);
    Add(record);
    return record;
  }

  static void AddItem(int id, ItemType type, RarityType rarity = {}) {
    auto item = std::make_shared<Item>();
    item->id = id;
    item->type = type;
    item->rarity = rarity;
    item->key = "item_" + std::to_string(id);
    Add(item);
  }

 private:
  template <class T>
  static void Add(const Ref<T>& record) {
    // GetCatalogue hands out a const reference, and Set needs a mutable one.
    auto& catalogue = const_cast<Catalogue<T>&>(GetCatalogue<T>());
    List<Ref<T>> records = catalogue.GetAll();
    // A record with the same id is replaced, so adding id 7 twice leaves just the later one.
    std::erase_if(records, [&](const Ref<T>& other) { return other->id == record->id; });
    records.push_back(record);
    catalogue.Set(records);
  }
};
