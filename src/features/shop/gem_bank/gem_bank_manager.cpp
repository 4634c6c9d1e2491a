#include "features/shop/gem_bank/gem_bank_manager.h"

#include "core/controller/ears.h"
#include "core/device/preference_helper.h"
#include "features/account/login_manager.h"
#include "features/ads/ad_manager.h"
#include "features/ads/ad_payment.h"
#include "features/match/end/match_end_manager.h"
#include "features/shop/purchase.h"
#include "model/known.h"
#include "model/rewards/responses.h"
#include "model/rooms/match_messages.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "model/shop/types.h"
#include "model/start/responses.h"
#include "net/servers.h"

REGISTER_MANAGER(GemBankManager);

static const float FETCH_INTERVAL = 30;  // seconds, after a failure

void GemBankManager::Hear(Ears& on) {
  on(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED, [] { known.userGemBank = nullptr; });
  on([this](const GetInitDataResponse& data) {
    if (!data.userGemBank) return;
    MatchEndManager::GetInstance()->InvokeAfterRewards([this, bank = data.userGemBank] {
      Take(bank);
      SendEvent(EVENT_GEM_BANK_CHANGED);
    });
  });
  on(MatchEndManager::EVENT_REWARDS_FINISHED, [this] {
    if (auto match = MatchEndManager::GetInstance()->GetRankedMatchEndData()) Take(match->userGemBank);
  });
  on([](const BuyRequest& request, const BuyResponse& response) {
    if (request.shopProductType != ShopProductType::GEM_BANK || !response.isPurchased) return;
    known.userGemBank = nullptr;
    Fetch();
  });
  on([this](const GetUserGemBankResponse& response) {
    Take(response.userGemBank);
    SendEvent(EVENT_GEM_BANK_CHANGED);
  });
  on([this](const Failed<GetUserGemBankRequest>&) {
    known.userGemBank = nullptr;
    SendEvent(EVENT_GEM_BANK_CHANGED);
    InvokeDelayedAction(FETCH_INTERVAL, &GemBankManager::Fetch, true);
  });
}

void GemBankManager::Fetch() {
  if (IsLoggedIn()) SendApiRequest(std::make_shared<Quiet<GetUserGemBankRequest>>());
}

void GemBankManager::Take(const Ref<UserGemBank>& bank) {
  known.userGemBank = bank;
  if (!bank) return;
  if (!bank->IsClaimable() && bank->gemBankLevel)
    PreferenceHelper::SetGemBankRewardedAdWatchCount(bank->gemBankLevel->analyticsKey, 0);
  CheckExpiration();
}

// The timers have stood still.
void GemBankManager::OnApplicationForeground() {
  BaseManager::OnApplicationForeground();
  CheckExpiration();
}

void GemBankManager::CheckExpiration() {
  if (!known.userGemBank || !known.userGemBank->endDate) return;
  if (!known.userGemBank->IsExpired()) {
    const auto seconds = float(known.userGemBank->GetRemainingTime());
    L::E("UserGemBankManager.CheckExpiration: Expiration scheduled: ", seconds);
    return InvokeDelayedAction(seconds, {this, &GemBankManager::CheckExpiration}, true);
  }
  L::E("UserGemBankManager.CheckExpiration: Gem bank is expired.");
  known.userGemBank->endDate.reset();
  known.userGemBank->gem = 0;
  if (known.userGemBank->gemBankLevel)
    PreferenceHelper::SetGemBankRewardedAdWatchCount(known.userGemBank->gemBankLevel->analyticsKey, 0);
  SendEvent(EVENT_GEM_BANK_EXPIRED);
}

void GemBankManager::Claim() {
  if (!known.userGemBank || !known.userGemBank->gemBankLevel) return;
  const GemBankLevel& level = *known.userGemBank->gemBankLevel;
  const Purchase purchase(level);
  if (level.priceType != PriceType::REWARDED_AD) return purchase.Confirm();
  const std::string key = level.analyticsKey;
  const AdPayment payment{
      .price = level.price,
      .tag = AdTag::BUNDLE,
      .getWatchedCount = [key] { return PreferenceHelper::GetGemBankRewardedAdWatchCount(key); },
      .setWatchedCount = [key](int count) { PreferenceHelper::SetGemBankRewardedAdWatchCount(key, count); },
      .onWatched = [key] { SendEvent(EVENT_GEM_BANK_REWARDED_AD_WATCHED, key); },
      .onPaid = [purchase] { purchase.Send(); }};
  payment.Pay();
}
