#include "model/rewards/responses.h"

#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/leagues/requests.h"
#include "model/record_table.h"
#include "model/rewards/records.h"
#include "model/shop/bundle_records.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/requests.h"

RECORD_TABLE(BaseRewardResponse, BuyResponse, CardPackWatchAndEarnResponse, CheckSeasonResponse,
             ClaimPassRewardResponse, CollectSlotResponse, CollectTrophyRewardResponse,
             IncreaseWatchAndEarnAdWatchCountResponse)

std::vector<Ref<InventoryItem>> BaseRewardResponse::GetAllInventoryItems() const {
  std::vector<Ref<InventoryItem>> items;
  for (const Ref<Reward>& reward : rewards)
    items.insert(items.end(), reward->inventoryItems.begin(), reward->inventoryItems.end());
  return items;
}

const ProductType* BaseRewardResponse::GetProductType() const {
  const ProductType* type = nullptr;
  if (auto buy = GetRequest<BaseBuyRequest>()) type = buy->productType;
  if (auto pass = GetRequest<ClaimPassRewardRequest>()) type = pass->productType;
  if (auto slot = GetRequest<CollectSlotRequest>()) type = slot->productType;
  if (auto trophy = GetRequest<CollectTrophyRewardRequest>()) type = trophy->productType;
  return type ? type : ProductType::NONE;
}

Ref<BundlePurchasePayload> BuyResponse::GetBundlePurchasePayload() const {
  auto buy = GetRequest<BuyRequest>();
  return buy ? FromJson<BundlePurchasePayload>(buy->payload) : nullptr;
}

SeasonOverData CheckSeasonResponse::GetSeasonOverData() {
  SeasonOverData data;
  if (const User* user = GetUser()) {
    data.oldLeague = FindInCatalogue<League>(user->leagueId);
    data.oldTrophy = user->rankedTrophy;
  }
  if (leagueId) data.newLeague = FindInCatalogue<League>(*leagueId);
  data.newTrophy = trophy;
  data.checkSeasonResponse = shared_from_this();
  return data;
}
