/*
 * Takes the offers out of the initial data response and finds one in the catalogue by id.
 */
#include "features/rewards/offer_manager.h"

#include "core/controller/ears.h"

REGISTER_MANAGER(OfferManager);

void OfferManager::Hear(Ears& on) {
  on([this](const GetInitDataResponse& response) { mOffers.Take(response); });
}

Ref<Offer> OfferManager::GetOfferById(int id) const { return FindInCatalogue<Offer>(id); }
