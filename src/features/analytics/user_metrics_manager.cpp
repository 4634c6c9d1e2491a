#include "features/analytics/user_metrics_manager.h"

#include "core/controller/ears.h"
#include "core/device/preference_helper.h"
#include "core/tools/date_utils.h"
#include "core/tools/texts.h"
#include "engine/clock.h"
#include "features/ads/ad_manager.h"
#include "features/match/game_manager.h"
#include "model/account/requests.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/start/responses.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(UserMetricsManager);

namespace {

const int LEAST_PAUSE = 900;  // seconds between the starts of two sessions of a day

}  // namespace

void UserMetricsManager::Hear(Ears& on) {
  on(&UserMetricsManager::HandleInitData);
  auto count = [this](AdTag, const AdInfo& ad) {
    CountAd(ad.revenue);
    SendAds();
  };
  on(AdManager::EVENT_INTERSTITIAL_IMPRESSION, count);
  on(AdManager::EVENT_REWARDED_IMPRESSION, count);
  on(AdManager::EVENT_MREC_IMPRESSION, count);
  // Banners change all through a match, which shall not be disturbed.
  on(AdManager::EVENT_BANNER_IMPRESSION, [this](AdTag, const AdInfo& ad) {
    CountAd(ad.revenue);
    IsCurrentActivity(ActivityType::GAME) ? void(mIsAdPending = true) : SendAds();
  });
}

// ---- Sessions

int UserMetricsManager::GetSecondsSinceStart() { return int(Clock::GetRealTime()); }

void UserMetricsManager::HandleInitData(const GetInitDataRequest& request,
                                        const GetInitDataResponse& response) {
  if (!response.userMetrics) return;
  known.userMetrics = response.userMetrics;
  if (request.isRequestSendingFromSplash) {
    known.userMetrics->sessionCount++;
    known.userMetrics->dailySessionCount = CalculateDailySessionCount();
    mSessionStartTime = GetSecondsSinceStart();
  } else {
    known.userMetrics->dailySessionCount = PreferenceHelper::GetDailySessionCount();
  }
}

int UserMetricsManager::CalculateDailySessionCount() {
  const int64_t now = DateUtils::GetEpochTimeSec();
  const int64_t first = PreferenceHelper::GetDailyFirstSessionStartTime();
  int count = PreferenceHelper::GetDailySessionCount();
  if (first == -1 || !DateUtils::IsSameDay(now, first)) {
    count = 1;
    PreferenceHelper::SetDailyFirstSessionStartTime(now);
  } else if (now - PreferenceHelper::GetDailyLastSessionStartTime() > LEAST_PAUSE) {
    count++;
  } else {
    return count;
  }
  PreferenceHelper::SetDailyLastSessionStartTime(now);
  PreferenceHelper::SetDailySessionCount(count);
  return count;
}

// ---- Matches

void UserMetricsManager::OnGameMatchFinished(const GameState*, Team winnerTeam, const List<Ref<Score>>&) {
  if (GetUser() && GetUser()->userStatistic) GetUser()->userStatistic->totalMatch++;
  if (!known.userMetrics) return;
  UserMetrics& metrics = *known.userMetrics;
  metrics.totalMatch++;
  if (const Ref<MatchPlayer>& me = GetMyMatchPlayer()) {
    int& result = winnerTeam == Team::NONE ? metrics.draw
                  : winnerTeam == me->team ? metrics.win
                                           : metrics.lose;
    result++;
  }
  if (GameManager::GetInstance()->GetLastRoomType() == RoomType::RANKED) return;
  auto request = std::make_shared<SetUserMetricsRequest>();
  request->id = metrics.id;
  request->totalMatch = ToParameter(metrics.totalMatch);
  request->win = ToParameter(metrics.win);
  request->lose = ToParameter(metrics.lose);
  request->draw = ToParameter(metrics.draw);
  SendApiRequest(request);
}

// ---- Ads

void UserMetricsManager::CountAd(double revenue) {
  if (!known.userMetrics) return;
  known.userMetrics->adImpression++;
  known.userMetrics->adRevenue += revenue;
}

void UserMetricsManager::SendAds() {
  if (!known.userMetrics) return;
  auto request = std::make_shared<SetUserMetricsRequest>();
  request->id = known.userMetrics->id;
  request->adImpression = ToParameter(known.userMetrics->adImpression);
  request->adRevenue = ToAmount(known.userMetrics->adRevenue);
  SendApiRequest(request);
}

void UserMetricsManager::OnAControllerStart(BaseController& baseController) {
  if (BaseActivity::TypeOf(baseController) == ActivityType::MAIN && std::exchange(mIsAdPending, false))
    SendAds();
}
