#pragma once

#include "model/collection/item_types.h"
#include "model/shop/product_types.h"

// The cosmetics that everybody has, though neither the catalogue nor an inventory lists them. The number is the
// id of both the item and the inventory's entry.
struct DefaultCosmetic {
  ItemType type;
  int id;
  const char* key;
  RarityType rarity;
};
inline constexpr DefaultCosmetic DEFAULT_COSMETICS[] = {
    {ItemType::BALL, -20, "ball_default", RarityType::COMMON},
    {ItemType::GOAL_CELEBRATION, -30, "gc_default", RarityType::COMMON},
    {ItemType::GOAL_EXPLOSION, -40, "ge_default", RarityType::NONE},
    {ItemType::SCORE_BANNER, -50, "sb_default", RarityType::NONE},
    {ItemType::BALL_TRAIL, -60, "bt_default", RarityType::NONE},
};
