#include "ui/widgets/price_layout.h"

#include "core/tools/layout_extension.h"
#include "core/tools/string_key.h"
#include "engine/rectangle.h"

REGISTER(PriceLayout, BaseController).Needs<Rectangle>();

namespace {

const char* FindIcon(PriceType type) {
  switch (type) {
    case PriceType::REWARDED_AD:
      return "watch_ad";
    case PriceType::CASH:
      return "cash";
    case PriceType::COIN:
      return "coin";
    case PriceType::GEM:
      return "gem";
    default:
      return "";
  }
}

}  // namespace

void PriceLayout::SetData(PriceType priceType, const std::string& priceText) {
  mPriceType = priceType;
  const bool isFree =
      priceType == PriceType::REWARDED_AD || (priceType == PriceType::FREE && !priceText.empty());
  mPriceText = isFree ? GetString(StringKey::PRICE_LAYOUT_FREE) : priceText;
  Post({this, &PriceLayout::Refresh});
}

void PriceLayout::SetRewardedAdPrice(float paid, float total) {
  mPriceType = PriceType::REWARDED_AD;
  mPriceText = ToParameter(paid) + "/" + ToParameter(total);
  Post({this, &PriceLayout::Refresh});
}

void PriceLayout::PrepareUi() {
  BaseController::PrepareUi();
  Refresh();
}

void PriceLayout::Refresh() {
  std::string icon = mPriceText.empty() ? "" : FindIcon(mPriceType);
  tvPrice->SetVisible(!mPriceText.empty());
  tvPrice->SetText(mPriceText);
  imgIcon->GetNode().SetActive(!icon.empty());
  if (trIconContainer) trIconContainer->SetActive(!icon.empty());
  if (!icon.empty()) imgIcon->SetSprite(GetSpriteFromAtlas(icon, AtlasType::UI));
  RebuildLayout(GetNode());
}
