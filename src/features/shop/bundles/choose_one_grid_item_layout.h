#pragma once

#include "ui/base_layout.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/text_view.h"

struct BundleItem;

// A small thing in an offer beside others: its sign, and how many.
class ChooseOneGridItemLayout final : public BaseLayout {
 public:
  static ChooseOneGridItemLayout& Create(Node& parent, const BundleItem& item);

 private:
  Child<AddressableImageView> ivIcon{this, "Icon"};
  Child<TextView> tvCount{this, "Count"};
};
