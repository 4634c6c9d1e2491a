#pragma once

#include <gtest/gtest.h>

#include <map>

#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/hooks.h"
#include "model/leagues/records.h"
#include "model/manager_hooks.h"
#include "model/shop/records.h"

// Stands in for the managers: a signed-in user, and catalogues that a test fills.
class CatalogueTest : public testing::Test {
 protected:
  CatalogueTest() {
    sMe = std::make_shared<User>();
    sMe->id = 1;
    sMe->inventory = std::make_shared<Inventory>();
    Use<Item>();
    Use<Offer>();
    Use<Box>();
    Use<League>();
    Use<Country>();
    ModelHooks::sSignedInUser = [] { return sMe.get(); };
    ManagerHooks::sMyClub = [] { return sMyClub; };
    ManagerHooks::sCurrentSeason = [] { return sSeason; };
    ManagerHooks::sHeroLevels = [](int heroId) { return sHeroLevels[heroId]; };
    ManagerHooks::sDefaultInventoryItem = [](ItemType type) {
      return type == ItemType::BALL ? sDefaultBall : nullptr;
    };
  }

  // Without its contents it answers "none", as the hooks do on their own.
  ~CatalogueTest() override {
    sMe = nullptr;
    sMyClub = nullptr;
    sSeason = nullptr;
    sDefaultBall = nullptr;
    sHeroLevels.clear();
  }

  template <class T>
  static inline std::map<int, Ref<T>> sCatalogue;
  static inline Ref<User> sMe;
  static inline Ref<Club> sMyClub;
  static inline Ref<Season> sSeason;
  static inline std::map<int, std::vector<Ref<HeroLevel>>> sHeroLevels;
  static inline Ref<InventoryItem> sDefaultBall;

  // A record of the text, which the catalogue knows from then on.
  template <class T>
  static Ref<T> Add(const char* json) {
    Ref<T> record = FromJson<T>(json);
    sCatalogue<T>[record->id] = record;
    return record;
  }

  static void AddItem(int id, ItemType type, RarityType rarity = {}) {
    auto item = std::make_shared<Item>();
    item->id = id;
    item->type = type;
    item->rarity = rarity;
    item->key = "item_" + std::to_string(id);
    sCatalogue<Item>[id] = item;
  }

 private:
  template <class T>
  static void Use() {
    sCatalogue<T>.clear();
    Catalogue<T>::sGetById = [](int id) {
      auto found = sCatalogue<T>.find(id);
      return found == sCatalogue<T>.end() ? nullptr : found->second;
    };
  }
};
