#pragma once

#include "features/shop/bundles/bundle_base_content_layout.h"

// Several offers side by side, of which the player takes one, or all for a price of their own.
class BundleChooseOneContentLayout final : public BundleBaseContentLayout {
 public:
  void Hear(Ears& on) override;
  void PrepareUi() override;

 private:
  void Refresh() override;
  void ShowPrices();
  void ShowChild(Node& place, const Ref<Bundle>& child, int index);
  void PulseNoAds();

  Child<Node> trNoAds{this, "NoAds"};
  Child<Shine> usNoAds{this, "NoAds"};
  Child<Node> trBuyAll{this, "BuyButton"};
  Child<TextView> tvBuyAllDiscount{this, "BuyButton/Discount/Text"};
  Child<Node> trBuyAllDiscount{this, "BuyButton/Discount"};
};
