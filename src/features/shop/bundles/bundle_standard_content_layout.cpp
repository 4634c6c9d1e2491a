#include "features/shop/bundles/bundle_standard_content_layout.h"

#include "features/rewards/pictures/reward_item_layout.h"
#include "features/shop/bundles/bundle_item_group_layout.h"
#include "features/shop/bundles/bundle_manager.h"
#include "model/shop/bundle_records.h"
#include "model/shop/product_types.h"

REGISTER(BundleStandardContentLayout, BundleBaseContentLayout);

// Neighbours of one group are one thing. What this device doesn't know is left out.
static std::vector<std::vector<Ref<BundleItem>>> FindThings(const Bundle& bundle) {
  std::vector<std::vector<Ref<BundleItem>>> things;
  for (const Ref<BundleItem>& item : bundle.bundleItems) {
    if (!item->GetProductType()) continue;
    const bool isOfLast = !things.empty() && item->group && things.back().front()->group == item->group;
    if (!isOfLast) things.emplace_back();
    things.back().push_back(item);
  }
  return things;
}

void BundleStandardContentLayout::Refresh() {
  const auto things = FindThings(*mBundle);
  trItems->SetScale(things.size() < SLOT_COUNT ? 1 : 0.82f);  // there is room for four
  for (size_t i = 0; i < SLOT_COUNT; i++) {
    Node* slot = FindOptional<Node>("Item" + std::to_string(i + 1));
    if (!slot) continue;
    slot->SetActive(i < things.size());
    if (i >= things.size()) continue;
    const auto& thing = things[i];
    if (thing.front()->group) {
      mGroups.push_back(BundleItemGroupLayout::Create(*slot, thing, int(i)));
    } else {
      RewardItemLayout::Create(*slot, *thing.front(), int(i), false).SetScale(0.9f, 0.9f);
      mIsNoAdsInSlot |= thing.front()->GetProductType()->IsRemoveAds();
    }
  }
  BundleBaseContentLayout::Refresh();
}

bool BundleStandardContentLayout::IsNoAdsOnBadge() const {
  return !mIsNoAdsInSlot && BundleBaseContentLayout::IsNoAdsOnBadge();
}

void BundleStandardContentLayout::Buy() {
  BundleManager::SelectedItems selected;
  for (const auto& group : mGroups) {
    const BundleItem& item = group->GetSelectedBundleItem();
    selected[*item.group] = item.id;
  }
  BundleManager::GetInstance()->BuyStandardBundle(*mBundle, selected);
}
