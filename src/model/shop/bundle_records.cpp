#include "model/shop/bundle_records.h"

#include "model/collection/item_records.h"
#include "model/record_table.h"
#include "model/shop/records.h"

RECORD_TABLE(BundleItem, Bundle, SelectableHeroUpgradeBundleProperty, BundlePrefs,
             BundlePurchasePayload::SelectedGroupItemData, BundlePurchasePayload::SelectableUpgradeHeroData,
             BundlePurchasePayload, ConditionData::InnerItem, ConditionData)

const ProductType* BundleItem::GetProductType() const {
  if (const Ref<Offer> offer = GetOffer()) return offer->GetProductType();
  const Ref<Item> item = GetItem();
  return item ? item->GetProductType() : nullptr;
}

void ConditionData::SetInventoryItems(const std::vector<Ref<InventoryItem>>& inventoryItems) {
  items.clear();
  for (const Ref<InventoryItem>& inventoryItem : inventoryItems) {
    Ref<Item> item = inventoryItem->GetItem();
    if (!item) continue;
    auto& inner = items.emplace_back(std::make_shared<InnerItem>());
    inner->id = item->id;
    inner->level = inventoryItem->level.value_or(0);
  }
}
