/*
 * Declares a group that is made with Create and asked with GetSelectedBundleItem, which reads the
 * list's position at that moment.
 */
#pragma once

#include <vector>

#include "model/values.h"
#include "ui/base_layout.h"
#include "ui/widgets/snap_list.h"

struct BundleItem;

// Things of which the player chooses one: the one in the middle.
class BundleItemGroupLayout final : public BaseLayout {
 public:
  static BundleItemGroupLayout& Create(Node& parent, const std::vector<Ref<BundleItem>>& items,
                                       int indexForInitialAnimation);
  const BundleItem& GetSelectedBundleItem() const;

  void SetListeners() override;

 private:
  void SetItems(const std::vector<Ref<BundleItem>>& items);

  Child<SnapList> snapList{this, "List"};
  Child<View> btnGroupNext{this, "NextButton"};

  // Each item once, even when the list shows two of them twice.
  std::vector<Ref<BundleItem>> mItems;
};
