#include "features/shop/offer_row.h"

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "core/tools/number_extension.h"
#include "features/shop/purchase.h"
#include "model/shop/records.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "model/shop/types.h"

void OfferRow::Hear(Ears& on) {
  View::Hear(on);
  on([this](const GetShopRequest& request, const GetShopResponse& response) {
    if (request.menuType != mMenuType) return;
    Take(response);
    Refresh();
  });
}

void OfferRow::SetListeners() {
  View::SetListeners();
  SetOnClickAction([this] { Buy(); });
}

void OfferRow::PrepareUi() {
  View::PrepareUi();
  Refresh();
}

void OfferRow::Take(const GetShopResponse& response) {
  mOffer = FindOrNull(response.GetOffers(), [this](const auto& offer) { return offer->type == mOfferType; });
}

void OfferRow::Refresh() {
  SetVisible(mOffer != nullptr);
  if (!mOffer) return;
  priceLayout->SetData(mOffer->priceType, ToStringFormatted(int(mOffer->price)));
  ShowOffer();
}

void OfferRow::Buy() {
  if (mOffer) Purchase(*mOffer).Confirm();
}
