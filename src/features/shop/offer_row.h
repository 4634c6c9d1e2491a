#pragma once

#include "model/values.h"
#include "ui/widgets/price_layout.h"

struct GetShopResponse;
struct Offer;
enum class OfferType : int;
enum class ShopMenuType : int;

// A card of the shop: what it sells, what that costs, and a tap that buys it. The layout of the shelf says which kind of
// offer it is for. It takes that one out of every answer for its shelf, and is hidden while there is none.
class OfferRow : public View {
 public:
  void SetOfferType(int type) { mOfferType = OfferType(type); }

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 protected:
  explicit OfferRow(ShopMenuType menuType) : mMenuType(menuType) {}

  virtual void Take(const GetShopResponse& response);
  virtual void Refresh();      // whatever it shows, or nothing
  virtual void ShowOffer() {}  // besides the price
  virtual void Buy();

  Child<PriceLayout> priceLayout{this, "Price"};
  OfferType mOfferType{-1};
  Ref<Offer> mOffer;

 private:
  const ShopMenuType mMenuType;
};
