#include "model/collection/cosmetic_items.h"

#include "model/shop/product_types.h"
#include "model/shop/records.h"

bool CosmeticItem::IsWatchAdForBuyEnabled() const {
  return storeItem && storeItem->adsRequiredToClaim.value_or(0) > 0;
}

// There are no balls in the colour of the exclusive rarity.
const char* Ball::GetRarityColorName() const {
  return rarity == RarityType::EXCLUSIVE ? "blue" : ::GetRarityColorName(rarity);
}
