/*
 * Holds five tables of strings by rarity and picks the entry of one table for a given rarity.
 */
#include "features/rewards/pictures/rarity_palette.h"

#include "core/tools/string_key.h"
#include "model/shop/product_types.h"

const RarityPalette RarityPalette::NAME{StringKey::RARITY_COMMON, StringKey::RARITY_RARE,
                                        StringKey::RARITY_EXCLUSIVE, StringKey::RARITY_LEGENDARY};
const RarityPalette RarityPalette::CARD{"#A0F1FF", "#FFB6FF", "#FFB6B6", "#FFFBA8"};
const RarityPalette RarityPalette::COLLECTION{"#B6F8FF", "#FFC0FF", "#FF9EBB", "#FFF5C5", "#B6F8FF"};
const RarityPalette RarityPalette::CARD_COUNT{"#A0F8FF", "#FFADFF", "#FFB9B9", "#FFFBB1", "#FFFFFF"};
const RarityPalette RarityPalette::BAND{"#0F57B5", "#5A1FB0", "#A81D33", "#B87400", "#0F57B5"};

const char* RarityPalette::Get(RarityType rarity) const {
  switch (rarity) {
    case RarityType::COMMON:
      return common;
    case RarityType::RARE:
      return rare;
    case RarityType::EXCLUSIVE:
      return exclusive;
    case RarityType::LEGENDARY:
      return legendary;
    // A rarity outside the four cases gets the fifth entry: COLLECTION gives "#B6F8FF", while NAME
    // and CARD have four entries and give null.
    default:
      return other;
  }
}
