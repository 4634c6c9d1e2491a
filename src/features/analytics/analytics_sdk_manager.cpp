/*
 * Hands each report to four service adapters, one after the other. The Send functions put together
 * a line for the log and a closure, TellAdapters takes both to the main thread, and there
 * ForEachAdapter runs the closure on the adapters, provided that Initialize has been through.
 * Initialize is tried on two events, as either the configuration or the player's consent may be
 * the last to come. Ad impressions also take a second way, directly to AttributionManager, which
 * starts under conditions of its own.
 */
#include "features/analytics/analytics_sdk_manager.h"

#include "core/controller/ears.h"
#include "core/device/main_thread.h"
#include "core/device/project_settings.h"
#include "core/tools/texts.h"
#include "features/analytics/ad_network_analytics_manager.h"
#include "features/analytics/app_analytics_manager.h"
#include "features/analytics/attribution_manager.h"
#include "features/analytics/gameplay_analytics_manager.h"
#include "features/analytics/vexo_analytics_manager.h"
#include "features/start/config_manager.h"
#include "features/start/gdpr_manager.h"
#include "model/ads/types.h"
#include "model/analytics/records.h"
#include "model/analytics/types.h"
#include "model/known.h"

REGISTER_MANAGER(AnalyticsSdkManager);

namespace {

// A failure here is logged only: its report would come here again.
void ForEachAdapter(const std::function<void(AnalyticsAdapter&)>& tell) {
  AnalyticsAdapter* const adapters[] = {
      VexoAnalyticsManager::GetInstance(), GameplayAnalyticsManager::GetInstance(),
      AppAnalyticsManager::GetInstance(), AdNetworkAnalyticsManager::GetInstance()};
  for (AnalyticsAdapter* adapter : adapters) {
    // The try stands inside the loop, so an adapter that throws does not stop the rest: if the
    // second fails, the third and fourth still get the report.
    try {
      tell(*adapter);
    } catch (const std::exception& error) {
      L::E("AnalyticsSdkManager error: ", error.what());
    }
  }
}

// For the log only; the adapters get the whole AdInfo with the revenue as a number.
std::string DescribeRevenue(const AdInfo& ad) { return ToAmount(ad.revenue) + ", " + AdInfo::CURRENCY; }

}  // namespace

void AnalyticsSdkManager::Hear(Ears& on) {
  // If the consent is still open when the configuration comes, nothing starts here and the next
  // handler does it.
  on(ConfigManager::EVENT_CONFIG_RECEIVED, [this] {
    if (GdprManager::GetInstance()->IsChecked()) Initialize();
  });
  // The other order: with no configuration yet, Initialize returns at once and leaves the start to
  // the handler above.
  on(GdprManager::EVENT_CHECKED, &AnalyticsSdkManager::Initialize);
}

void AnalyticsSdkManager::Initialize() {
  // Both events lead here and may come more than once, so mIsInitialized keeps the adapters from
  // being started twice.
  if (ProjectSettings::IsAnalyticsDisabled() || mIsInitialized || !known.config) return;
  L::E("AnalyticsSdkManager.Initialize");
  ForEachAdapter([](AnalyticsAdapter& adapter) { adapter.Initialize(); });
  // Set after the adapters have started, as TellAdapters lets reports through from then on. An
  // adapter that threw on its start has been logged and is not started again.
  mIsInitialized = true;
}

void AnalyticsSdkManager::TellAdapters(const std::string& what, std::function<void(AnalyticsAdapter&)> tell) {
  // The closure holds copies of the text and the function, since it may run after the caller has
  // returned.
  MainThread::Invoke([=] {
    L::E("AnalyticsSdkManager.", what);
    // Tested when the report's turn comes on the main thread, not when it was sent. The log line
    // above is written even for a report that is dropped here.
    if (GetInstance() && GetInstance()->mIsInitialized) ForEachAdapter(tell);
  });
}

void AnalyticsSdkManager::SendCustomEvent(const AnalyticsEventType* eventType, const std::string& suffix) {
  SendCustomEventInternal({eventType, suffix.empty() ? eventType->name : eventType->name + ("_" + suffix)});
}

void AnalyticsSdkManager::SendCustomEventWithParams(const AnalyticsEventType* eventType,
                                                    AnalyticsParameters customParameters,
                                                    std::optional<float> eventValue) {
  SendCustomEventInternal({eventType, eventType->name, eventValue, std::move(customParameters)});
}

void AnalyticsSdkManager::SendCustomEventInternal(const AnalyticsReport& report) {
  const std::string value = report.value ? ", value: " + ToParameter(*report.value) : "";
  // The lambda copies the report, which is a temporary of the caller's and would be gone by the
  // time the main thread reads it.
  TellAdapters("SendCustomEventInternal: " + report.name + value,
               [=](AnalyticsAdapter& adapter) { adapter.Custom(report); });
}

void AnalyticsSdkManager::SendAdImpressionEvent(AdType adType, AdTag tag, const AdInfo& ad) {
  TellAdapters("SendAdImpressionEvent: " + std::string(GetName(adType)) + " " + ad.networkName + ", " +
                   std::string(GetDescription(tag)) + ", " + DescribeRevenue(ad),
               [=](AnalyticsAdapter& adapter) { adapter.AdImpression(adType, tag, ad); });
  // Runs at once on the caller's thread, and does not wait for the adapters: mIsInitialized of
  // this class has no say in it.
  AttributionManager::GetInstance()->SendAdRevenue(ad);
}

void AnalyticsSdkManager::SendInGameAdImpressionEvent(const AdInfo& ad) {
  // An ad inside the game has no tag of its own, so the adapters get the fixed pair INGAME and
  // NONE and need no method more.
  TellAdapters("SendInGameAdImpressionEvent: " + ad.networkName + ", " + DescribeRevenue(ad),
               [=](AnalyticsAdapter& adapter) { adapter.AdImpression(AdType::INGAME, AdTag::NONE, ad); });
  AttributionManager::GetInstance()->SendInGameAdRevenue(ad);
}

void AnalyticsSdkManager::SendLevelUpEvent(int level) {
  TellAdapters("SendLevelUpEvent: " + std::to_string(level),
               [=](AnalyticsAdapter& adapter) { adapter.LevelUp(level); });
}

void AnalyticsSdkManager::SendUnlockAchievementEvent(const std::string& value) {
  TellAdapters("SendUnlockAchievementEvent: " + value,
               [=](AnalyticsAdapter& adapter) { adapter.UnlockAchievement(value); });
}

void AnalyticsSdkManager::SendPostScoreEvent(int score) {
  TellAdapters("SendPostScoreEvent: " + std::to_string(score),
               [=](AnalyticsAdapter& adapter) { adapter.PostScore(score); });
}

void AnalyticsSdkManager::SendLoginEvent(const std::string& loginMethod) {
  TellAdapters("SendLoginEvent: " + loginMethod,
               [=](AnalyticsAdapter& adapter) { adapter.Login(loginMethod); });
}

// These hold the last lines of the log. Written there themselves they would be in the next one, and that in the one
// after it.
void AnalyticsSdkManager::SendErrorEvent(const std::string& message) {
  TellAdapters("SendErrorEvent", [=](AnalyticsAdapter& adapter) { adapter.Error(message); });
}

void AnalyticsSdkManager::SendWarningEvent(const std::string& message) {
  TellAdapters("SendWarningEvent", [=](AnalyticsAdapter& adapter) { adapter.Warning(message); });
}

void AnalyticsSdkManager::SendDebugEvent(const std::string& message) {
  TellAdapters("SendDebugEvent", [=](AnalyticsAdapter& adapter) { adapter.Debug(message); });
}
