#pragma once

#include <vector>

#include "features/shop/bundles/bundle_base_content_layout.h"
#include "ui/widgets/snap_list.h"

struct BundleItem;

// Boxes of emojis, of which the player takes one. What they have already isn't there.
class BundleEmojiBoxContentLayout final : public BundleBaseContentLayout {
 public:
  static std::vector<Ref<BundleItem>> FindBoxes(const Bundle& bundle);

  bool SetBundle(const Ref<Bundle>& bundle) override;
  void SetListeners() override;

 private:
  void Refresh() override;
  void Buy() override;
  void HandleCentered(int index);

  Child<SnapList> snapList{this, "List"};
  Child<View> btnPrev{this, "PrevButton"}, btnNext{this, "NextButton"};

  std::vector<Ref<BundleItem>> mItems;  // one for each panel
};
