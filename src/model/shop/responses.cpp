#include "model/shop/responses.h"

#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/record_table.h"
#include "model/rewards/records.h"
#include "model/shop/records.h"

RECORD_TABLE(GetShopResponse, GetStoreResponse, GetUserGemBankResponse, GetUserWatchAndEarnResponse,
             GetUserBundleStatisticsResponse, SpeedUpSlotResponse, UnlockSlotResponse,
             BoostMatchEndRewardsByAdResponse)

std::vector<Ref<Offer>> GetShopResponse::GetOffers() const {
  std::vector<Ref<Offer>> offers;
  for (int id : offerIds) {
    if (Ref<Offer> offer = FindInCatalogue<Offer>(id)) offers.push_back(offer);
  }
  return offers;
}
