#include "app/sample_parts.h"
#include "model/account/user_records.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "model/shop/product_types.h"

Ref<Player> MakeSamplePlayer(int id) {
  static const struct {
    const char *name, *hero;
    RarityType rarity;
    int level, country, league;
  } PLAYERS[] = {
      {"Lena", "hero_default", RarityType::COMMON, 24, 11, 9},
      {"Big Ben", "hero_morso", RarityType::COMMON, 12, 21, 6},
      {"Mirela", "hero_sola", RarityType::LEGENDARY, 31, 17, 14},
      {"kaya07", "hero_tik", RarityType::EXCLUSIVE, 14, 8, 12},
      {"Paulo", "hero_axi", RarityType::RARE, 9, 1, 3},
      {"Ines", "hero_knox", RarityType::RARE, 27, 10, 12},
      {"the_wall_of_1998", "hero_default", RarityType::COMMON, 3, 4, 1},
      {"小龙", "hero_morso", RarityType::COMMON, 18, 15, 9},
      {"Zoë", "hero_sola", RarityType::LEGENDARY, 40, 5, 13},
      {"Tomasz", "hero_tik", RarityType::EXCLUSIVE, 22, 2, 8},
      {"Nour", "hero_axi", RarityType::RARE, 16, 9, 7},
      {"Emre", "hero_knox", RarityType::RARE, 11, 19, 5},
  };
  const auto& [name, hero, rarity, level, country, league] = PLAYERS[size_t(id - 1) % std::size(PLAYERS)];
  auto item = std::make_shared<Item>();
  item->rarity = rarity;
  item->hero = std::make_shared<Hero>();
  item->hero->key = hero;
  item->level = 3;
  auto player = std::make_shared<Player>();
  player->id = id;
  player->username = name;
  player->level = level;
  player->countryId = country;
  player->leagueId = league;
  player->items = {item};
  return player;
}
