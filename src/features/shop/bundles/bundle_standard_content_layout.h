#pragma once

#include <vector>

#include "features/shop/bundles/bundle_content_layout.h"

class BundleItemGroupLayout;

// Up to five things side by side. Of those that belong to a group the player chooses one.
class BundleStandardContentLayout final : public BundleBaseContentLayout {
 private:
  static constexpr size_t SLOT_COUNT = 5;

  void Refresh() override;
  void Buy() override;
  bool IsNoAdsOnBadge() const override;

  Child<Node> trItems{this, "Items"};

  std::vector<Handle<BundleItemGroupLayout>> mGroups;
  bool mIsNoAdsInSlot = false;
};
