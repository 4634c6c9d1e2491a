#include "model/rewards/records.h"

#include <algorithm>
#include <limits>

#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/passes/records.h"
#include "model/record_table.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"

RECORD_TABLE(Reward, LevelUpReward)

const ProductType* Reward::GetProductType() const {
  if (Ref<Offer> offer = GetOffer()) {
    const ProductType* type = offer->GetProductType();
    return type == ProductType::NONE ? GetFirstItemProductType() : type;
  }
  if (Ref<Item> item = GetItem()) return item->GetProductType();
  if (Ref<Box> box = GetBox()) return box->GetProductType();
  return GetPass() ? ProductType::PASS : nullptr;
}

const ProductType* Reward::GetFirstItemProductType() const {
  Ref<Item> item = inventoryItems.empty() ? nullptr : inventoryItems.front()->GetItem();
  if (!item) return ProductType::NONE;
  auto byRarity = [&](const ProductType* common, const ProductType* rare, const ProductType* legendary) {
    switch (item->rarity) {
      case RarityType::COMMON:
        return common;
      case RarityType::RARE:
        return rare;
      case RarityType::LEGENDARY:
        return legendary;
      default:
        return ProductType::NONE;
    }
  };
  switch (item->type) {
    case ItemType::BOOSTER_EXP_2X:
    case ItemType::BOOSTER_TROPHY_2X:
    case ItemType::BOOSTER_PASS_2X:
    case ItemType::GOAL_EMOJI:
    case ItemType::GOAL_EXPLOSION:
    case ItemType::SCORE_BANNER:
      return item->GetProductType();
    case ItemType::EMOJI:
      return ProductType::EMOJI_PACK;
    case ItemType::BALL:
      return byRarity(ProductType::BALL_PACK_COMMON, ProductType::BALL_PACK_RARE,
                      ProductType::BALL_PACK_LEGENDARY);
    case ItemType::GOAL_CELEBRATION:
      return byRarity(ProductType::GC_PACK_COMMON, ProductType::GC_PACK_RARE, ProductType::GC_PACK_LEGENDARY);
    default:
      return ProductType::NONE;
  }
}

int Reward::GetDuplicatePrice() const {
  double price = 0;
  for (const Ref<InventoryItem>& entry : inventoryItems)
    price += double(entry->duplicatePrice) * entry->count;
  constexpr double LARGEST = std::numeric_limits<int>::max();
  return int(std::clamp(price, -LARGEST, LARGEST));
}

PriceType Reward::GetDuplicatePriceType() const {
  for (const Ref<InventoryItem>& entry : inventoryItems) {
    if (entry->isDuplicateItem) return entry->GetDuplicatePriceType();
  }
  return {};  // no currency
}
