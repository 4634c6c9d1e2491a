/*
 * Turns the servers' answers into analytics events about purchases, rewards, slots, heroes and
 * accessories. Hear registers all the handlers, most of which send their event with a single
 * parameter through one small helper. Where a handler takes two arguments, the request comes with
 * its answer and supplies the product type, name or price.
 */
#include "features/analytics/analytics_inventory_event_manager.h"

#include "core/controller/ears.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "model/leagues/requests.h"
#include "model/rewards/responses.h"
#include "model/shop/product_types.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"

REGISTER_MANAGER(AnalyticsInventoryEventManager);

namespace {

// A null type is reported under the name of NONE, so callers needn't check.
std::string GetName(const ProductType* type) { return (type ? type : ProductType::NONE)->analyticsName; }

}  // namespace

// What the answers don't say, the requests have kept.
void AnalyticsInventoryEventManager::Hear(Ears& on) {
  // The handlers run after Hear has returned, so they hold a copy of this helper. A reference to
  // it would dangle.
  auto report = [](const Type* eventType, const char* key, const std::string& value) {
    SendCustomEventWithParams(eventType, {{key, value}});
  };
  on([=](const BuyResponse& response) {
    if (response.isPurchased) report(Type::BUY, "product", GetName(response.GetProductType()));
  });
  on([=](const ClaimPassRewardRequest& request, const ClaimPassRewardResponse&) {
    // No flag of the answer is looked at here: that it came is enough.
    report(Type::PASS_REWARD_COLLECTED, "reward", GetName(request.productType));
  });
  on([=](const CollectTrophyRewardRequest& request, const CollectTrophyRewardResponse&) {
    report(Type::TROPHY_ROAD_REWARD_COLLECTED, "reward", GetName(request.productType));
  });
  on([=](const CollectSlotRequest& request, const CollectSlotResponse& response) {
    if (!response.isCollected) return;
    // A price of 0 makes it a free opening, and 1 or more a paid one.
    report(request.price > 0 ? Type::SLOT_PAID_OPEN : Type::SLOT_FREE_OPEN, "reward",
           GetName(request.productType));
  });
  on([=](const ClaimHeroRequest& request, const ClaimHeroResponse& response) {
    // Only a balance that is too low keeps the event back.
    if (!response.isNotEnoughBalance) report(Type::HERO_CLAIMED, "hero", request.heroName);
  });
  on([=](const UpgradeHeroRequest& request, const UpgradeHeroResponse& response) {
    if (!response.isNotEnoughBalance) report(Type::HERO_UPGRADED, "hero", request.heroName);
  });
  on([=](const ClaimAccessoryRequest& request, const ClaimAccessoryResponse& response) {
    if (!response.isNotEnoughBalance) report(Type::ACCESSORY_CLAIMED, "accessory", request.accessoryName);
  });
  on([](const CardPackWatchAndEarnResponse&) { SendCustomEvent(Type::CARD_PACK_WATCH_AND_EARN); });
  on([=](const SpeedUpSlotRequest& request, const SpeedUpSlotResponse&) {
    report(Type::SLOT_SPEED_UP, "reward", GetName(request.productType));
  });
  on([=](const UnlockSlotRequest& request, const UnlockSlotResponse&) {
    report(Type::SLOT_UNLOCK, "reward", GetName(request.productType));
  });
}
