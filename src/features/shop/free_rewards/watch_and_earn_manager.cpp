#include "features/shop/free_rewards/watch_and_earn_manager.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "core/device/local_cached_data_manager.h"
#include "features/account/login_manager.h"
#include "features/ads/ad_manager.h"
#include "features/match/end/match_end_manager.h"
#include "model/known.h"
#include "model/rewards/responses.h"
#include "model/rooms/match_messages.h"
#include "model/shop/records.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"
#include "net/servers.h"

REGISTER_MANAGER(WatchAndEarnManager);

// After a failure, and for a clock that is ahead: it sees the end of every ladder in the past.
static const int FETCH_INTERVAL = 30;  // seconds

bool IsWatchAndEarnActivatedBy(const RankedMatchEndData& match) {
  return match.IsLevelChanged() && match.newLevel == GetConfig().watchAndEarnActivationLevel;
}

void WatchAndEarnManager::AssignObjects() {
  BaseManager::AssignObjects();
  known.watchAndEarnLevels = LocalCachedDataManager::GetInstance()->GetWatchAndEarnLevels();
}

void WatchAndEarnManager::Hear(Ears& on) {
  auto take = [this](const Ref<UserWatchAndEarn>& value) {
    if (value) SetUserWatchAndEarn(value);
  };
  on(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED, [] { known.userWatchAndEarn = nullptr; });
  on([=](const GetInitDataResponse& data) {
    if (!data.watchAndEarnLevels.IsNull()) {
      known.watchAndEarnLevels = data.watchAndEarnLevels;
      LocalCachedDataManager::GetInstance()->SetWatchAndEarnLevels(known.watchAndEarnLevels);
    }
    take(data.userWatchAndEarn);
  });
  on([=](const IncreaseWatchAndEarnAdWatchCountResponse& answer) { take(answer.userWatchAndEarn); });
  on([=](const GetUserWatchAndEarnResponse& answer) { take(answer.userWatchAndEarn); });
  on([this](const Failed<GetUserWatchAndEarnRequest>&) {
    InvokeDelayedAction(FETCH_INTERVAL, {this, &WatchAndEarnManager::SendGetUserWatchAndEarnRequest}, true);
  });
  on(MatchEndManager::EVENT_BOOST_REWARDS_RECEIVED,
     [this](const Ref<RankedMatchEndData>& match, const Ref<RankedMatchEndData>&) {
       if (IsWatchAndEarnActivatedBy(*match)) SendGetUserWatchAndEarnRequest();
     });
}

void WatchAndEarnManager::OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                                               const Ref<ScoresData>&) {
  if (IsWatchAndEarnActivatedBy(*rankedMatchEndData)) SendGetUserWatchAndEarnRequest();
}

void WatchAndEarnManager::SetUserWatchAndEarn(const Ref<UserWatchAndEarn>& value) {
  known.userWatchAndEarn = value;
  SendEvent(EVENT_USER_WATCH_AND_EARN_CHANGED);
  FetchNextLadder();
}

// The timers have stood still.
void WatchAndEarnManager::OnApplicationForeground() {
  BaseManager::OnApplicationForeground();
  if (known.userWatchAndEarn) FetchNextLadder();
}

// A ladder that has ended already is asked for again, but not without a pause.
void WatchAndEarnManager::FetchNextLadder() {
  const int DELAY = 3;  // seconds
  const int left = known.userWatchAndEarn->GetRestartDuration();
  InvokeDelayedAction(float(left > 0 ? left + DELAY : FETCH_INTERVAL),
                      {this, &WatchAndEarnManager::SendGetUserWatchAndEarnRequest}, true);
}

// Also by the clock, whatever the player does: nobody is told of a failure.
void WatchAndEarnManager::SendGetUserWatchAndEarnRequest() {
  if (IsLoggedIn()) SendApiRequest(std::make_shared<Quiet<GetUserWatchAndEarnRequest>>());
}

std::vector<Ref<WatchAndEarnReward>> WatchAndEarnManager::GetCurrentRewards() const {
  if (!known.userWatchAndEarn) return {};
  const int id = known.userWatchAndEarn->watchAndEarnLevelId;
  const auto level = FindOrNull(known.watchAndEarnLevels, id, [](const auto& each) { return each->id; });
  if (!level) return {};
  std::vector<Ref<WatchAndEarnReward>> rewards = level->watchAndEarnRewards;
  std::ranges::stable_sort(rewards, {}, &WatchAndEarnReward::sortOrder);
  return rewards;
}

bool WatchAndEarnManager::IsClaimable() const {
  return known.userWatchAndEarn && known.userWatchAndEarn->IsClaimable(int(GetCurrentRewards().size()));
}

void WatchAndEarnManager::WatchAdForReward() {
  // BookingManager remembers what there was when the request is sent, and the dialog counts at once.
  auto count = [] {
    SendApiRequest(std::make_shared<IncreaseWatchAndEarnAdWatchCountRequest>(), Progress::SHOWN);
    SendEvent(EVENT_AD_WATCHED);
  };
  AdManager::GetInstance()->ShowRewarded(count, AdTag::WATCH_AND_EARN);
}
