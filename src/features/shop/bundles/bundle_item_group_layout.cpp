/*
 * Shows a group of things in a list that snaps, where the centred one counts as chosen. Create
 * fills the list and drops the group in; the caller keeps the returned group and asks it for the
 * choice later.
 */
#include "features/shop/bundles/bundle_item_group_layout.h"

#include "features/rewards/pictures/reward_item_layout.h"
#include "model/shop/bundle_records.h"
#include "ui/fx.h"

REGISTER(BundleItemGroupLayout, BaseLayout);

BundleItemGroupLayout& BundleItemGroupLayout::Create(Node& parent, const std::vector<Ref<BundleItem>>& items,
                                                     int indexForInitialAnimation) {
  auto& group = CreatePrefab<BundleItemGroupLayout>(&parent);
  group.SetItems(items);
  Fx::DropInTurn(group.GetNode(), indexForInitialAnimation);
  return group;
}

void BundleItemGroupLayout::SetItems(const std::vector<Ref<BundleItem>>& items) {
  mItems = items;
  // Two are there twice, so that there is always a next one to come in.
  for (int round = 0; round < (items.size() == 2 ? 2 : 1); round++) {
    for (const Ref<BundleItem>& item : items)
      RewardItemLayout::Create(snapList->GetContent(), *item, -1, false).SetScale(0.9f, 0.9f);
  }
  btnGroupNext->SetVisible(items.size() > 1);
}

const BundleItem& BundleItemGroupLayout::GetSelectedBundleItem() const {
  // Brings the doubled panels back to their items: of A, B, A, B the centred index 3 gives 3 % 2 =
  // 1, which is B. There must be at least one item, as their number is the divisor.
  return *mItems[size_t(snapList->GetCentered()) % mItems.size()];
}

void BundleItemGroupLayout::SetListeners() {
  BaseLayout::SetListeners();
  btnGroupNext->SetOnClickAction([this] { snapList->GoToNext(); });
}
