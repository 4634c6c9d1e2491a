#pragma once

#include "core/controller/base_manager.h"
#include "core/device/catalogue_store.h"
#include "model/shop/records.h"

// The packs, boosters and single cosmetics that are sold and won. Those above the player's level don't exist yet, for
// the records that name them either.
class OfferManager final : public BaseManager<OfferManager> {
 public:
  Ref<Offer> GetOfferById(int id) const;  // null when there is none

  void Hear(Ears& on) override;

 private:
  CatalogueStore<Offer> mOffers = STORE_OF(Offers, offers);
};
