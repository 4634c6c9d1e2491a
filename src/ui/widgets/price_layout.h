#pragma once

#include "engine/image.h"
#include "model/shop/product_types.h"
#include "ui/widgets/text_view.h"

// What something costs: a number with the sign of its currency. The style "price" brings its parts.
class PriceLayout final : public BaseController {
 public:
  // Without a text nothing is seen. What costs an advertisement or nothing says "free".
  void SetData(PriceType priceType, const std::string& priceText);
  void SetRewardedAdPrice(float paid, float total);  // 2/5
  void SetIconGrey(bool isGrey) { imgIcon->SetGrey(isGrey); }

  void PrepareUi() override;

 private:
  void Refresh();

  Child<TextView> tvPrice{this, "Text"};
  Child<Image> imgIcon{this, "Icon"};
  OptionalChild<Node> trIconContainer{this, "IconContainer"};

  PriceType mPriceType = PriceType::NONE;
  std::string mPriceText;
};
