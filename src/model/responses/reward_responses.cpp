#include "model/responses/reward_responses.h"

#include "model/bundle_records.h"
#include "model/item_records.h"
#include "model/league_records.h"
#include "model/product_types.h"
#include "model/record_table.h"
#include "model/requests/progression_requests.h"
#include "model/requests/shop_requests.h"
#include "model/reward_records.h"
#include "model/shop_records.h"
#include "model/user_records.h"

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
  if (const User* user = ModelHooks::sSignedInUser()) {
    data.oldLeague = Catalogue<League>::sGetById(user->leagueId);
    data.oldTrophy = user->rankedTrophy;
  }
  if (leagueId) data.newLeague = Catalogue<League>::sGetById(*leagueId);
  data.newTrophy = trophy;
  data.checkSeasonResponse = shared_from_this();
  return data;
}
