#include "features/shop/owned_offers.h"

#include <algorithm>

#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/shop/records.h"

bool IsAnyOwned(const Offer& offer, ItemType type) {
  const auto owned = GetInventory()->GetInventoryItemsByItemType(type);
  return std::ranges::any_of(offer.offerItems, [&](const Ref<OfferItem>& part) {
    return part->itemId &&
           std::ranges::any_of(owned, [&](const auto& entry) { return entry->itemId == part->itemId; });
  });
}
