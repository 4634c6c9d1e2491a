#pragma once

#include <optional>

#include "features/shop/bundles/bundle_discount_view.h"
#include "model/values.h"
#include "ui/base_layout.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/price_layout.h"

struct Bundle;

// The page of an offer in the BundleDialog. Each kind of offer has a class of its own; here is what they share, of which a
// template has what it needs.
class BundleBaseContentLayout : public BaseLayout {
 public:
  // Before the page is seen. False when there is nothing on it for the player.
  virtual bool SetBundle(const Ref<Bundle>& bundle);

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 protected:
  struct Price {
    float amount;
    PriceType type;
    std::optional<int> discount;  // percent; also 0 is shown
    std::string adsKey;           // under which watched ads are counted
  };
  static void ShowPrice(PriceLayout& layout, const Price& price);
  virtual Price GetPrice() const;
  virtual void Refresh();
  virtual void Buy();
  virtual bool IsNoAdsOnBadge() const;  // it is in the offer, and seen nowhere else

  Ref<Bundle> mBundle;

 private:
  void RefreshPrice();
  void RefreshRemainingTime();

  OptionalChild<TextView> tvTitle{this, "Title"}, tvDescription{this, "Description"};
  OptionalChild<Node> trRemainingTime{this, "RemainingTime"};
  OptionalChild<TextView> tvRemainingTime{this, "RemainingTime/Text"};
  OptionalChild<PriceLayout> plUndiscountedPrice{this, "UndiscountedPrice"};
  Child<DefaultButton> btnBuy{this, "BuyButton"};
  Child<PriceLayout> plBuy{this, "BuyButton/PriceLayout"};
  OptionalChild<BundleDiscountView> discountView{this, "Discount"};
};
