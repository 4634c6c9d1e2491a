/*
 * Turns the answers of the shop, ads, gifts, the trophy road and the pass into changes of the
 * player's inventory. HearOtherFeatures, called at the end of InventoryManager::Hear, registers
 * the handlers. Each of them asks IsThere, itself or through a helper, so an answer that comes
 * when nobody is signed in changes nothing.
 */
#include "core/controller/ears.h"
#include "features/collection/inventory_manager.h"
#include "features/passes/trophy_road_manager.h"
#include "model/account/user_records.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "model/known.h"
#include "model/leagues/requests.h"
#include "model/notices/records.h"
#include "model/rewards/responses.h"
#include "model/rewards/rewards.h"
#include "model/shop/product_types.h"
#include "model/shop/requests.h"
#include "model/start/config_records.h"

// What the answers of other features mean for the player's things.

namespace {

using Inventories = InventoryManager;

void ShowRewards(const Ref<BaseRewardResponse>& response) {
  if (Inventories::IsThere()) Inventories::GetInstance()->ShowRewards(response, 1);
}

// ---- The shop

void HandlePurchase(const Ref<BaseRewardResponse>& response, bool isDone, float price, PriceType priceType) {
  if (!Inventories::IsThere()) return;
  // A refused purchase ends here, before anything is paid or shown.
  if (!isDone) return Inventories::ShowInsufficientBalanceAlert(priceType);
  Inventories::Pay(priceType, price);
  ShowRewards(response);
}

void HandleBought(const BaseBuyRequest& request, const Ref<BuyResponse>& response) {
  HandlePurchase(response, response->isPurchased, request.price, request.priceType);
}

void HandleSlotCollected(const CollectSlotRequest& request, const Ref<CollectSlotResponse>& response) {
  HandlePurchase(response, response->isCollected, request.price, request.priceType);
}

void HandleCardPackWatched(const CardPackWatchAndEarnResponse& response) {
  if (!Inventories::IsThere()) return;
  // This answer brings totals, so they are taken over instead of being paid or added here.
  Inventories::GetInstance()->MergeInventory(response);
  SendEvent(Inventories::EVENT_RESOURCES_UPDATED);
}

void HandleAdWatched(const Ref<IncreaseWatchAndEarnAdWatchCountResponse>& response) { ShowRewards(response); }

void HandleSocialMediaReward(const GetSocialMediaViewRewardRequest&, const BaseResponse&) {
  if (!Inventories::IsThere()) return;
  // The answer is a plain BaseResponse, so the amount comes from the config.
  const CurrencyReward reward{ProductType::GEM, GetConfig().socialJoinRewardCount};
  Inventories::GetInstance()->ShowCurrencyReward(reward, 0);
}

void HandleGift(const GiftReceivedPush& push) {
  if (Inventories::IsThere()) GetInventory()->gem += push.giftGemCount;
}

// ---- The trophy road and the pass

void HandleTrophyReward(const CollectTrophyRewardRequest& request,
                        const Ref<CollectTrophyRewardResponse>& response) {
  // ShowRewards asks this too, but the marking and the event below must be left out as well.
  if (!Inventories::IsThere()) return;
  ShowRewards(response);
  // An id that the trophy road doesn't know marks nothing, yet the event is still sent.
  if (const auto reward =
          TrophyRoadManager::GetInstance()->GetTrophyRoadRewardById(request.trophyRoadRewardId))
    reward->isCollected = true;
  SendEvent(Inventories::EVENT_TROPHY_REWARD_COLLECTED, request.trophyRoadRewardId);
}

void HandlePassReward(const Ref<ClaimPassRewardResponse>& response) { ShowRewards(response); }

}  // namespace

// The :: before ShowRewards picks the function above; without it the name would mean the member of
// InventoryManager.
void InventoryManager::HearOtherFeatures(Ears& on) {
  // Claims that are answered with their rewards alone: those of events, and promo codes.
  on(::ShowRewards);

  on(HandleBought);
  on(HandleSlotCollected);
  on(HandleCardPackWatched);
  on(HandleAdWatched);
  on(::HandleSocialMediaReward);
  on(HandleGift);

  on(HandleTrophyReward);
  on(HandlePassReward);
}
