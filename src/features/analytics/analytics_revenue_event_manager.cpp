/*
 * Reports the impressions of ads with their revenue, and the loading and showing of interstitial
 * and rewarded ads. An impression goes through AdImpression, which keeps it while the game
 * activity is current and otherwise reports it at once. What was kept is sent when a controller of
 * the main activity starts. Changes of state don't wait and are sent as they come.
 */
#include "features/analytics/analytics_revenue_event_manager.h"

#include "core/controller/ears.h"
#include "features/ads/ad_manager.h"
#include "model/analytics/records.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(AnalyticsRevenueEventManager);

void AnalyticsRevenueEventManager::Hear(Ears& on) {
  // This helper runs only inside Hear and may refer to its argument. The handler it registers is
  // called later, so it copies the ad type.
  auto hearImpressions = [&](const Event<AdTag, AdInfo>& event, AdType adType) {
    on(event, [=, this](AdTag adTag, const AdInfo& adInfo) { AdImpression({adType, adTag, adInfo}); });
  };
  hearImpressions(AdManager::EVENT_INTERSTITIAL_IMPRESSION, AdType::INTERSTITIAL);
  hearImpressions(AdManager::EVENT_REWARDED_IMPRESSION, AdType::REWARDED);
  hearImpressions(AdManager::EVENT_BANNER_IMPRESSION, AdType::BANNER);
  hearImpressions(AdManager::EVENT_MREC_IMPRESSION, AdType::MREC);

  auto hearStates = [&](const Event<AdState, AdTag, std::optional<AdInfo>>& event, AdType adType) {
    on(event, [=](AdState state, AdTag adTag, const std::optional<AdInfo>& adInfo) {
      SendAdState(adType, adTag, adInfo, state);
    });
  };
  // Banners and rectangles are not heard here. They are reported by their impressions alone.
  hearStates(AdManager::EVENT_INTERSTITIAL_STATE_CHANGED, AdType::INTERSTITIAL);
  hearStates(AdManager::EVENT_REWARDED_STATE_CHANGED, AdType::REWARDED);
}

// ---- Impressions

void AnalyticsRevenueEventManager::AdImpression(const PendingAdImpressionEvent& event) {
  IsCurrentActivity(ActivityType::GAME) ? mPendingAdImpressionEvents.push_back(event) : Report(event);
}

void AnalyticsRevenueEventManager::OnAControllerStart(BaseController& baseController) {
  if (BaseActivity::TypeOf(baseController) != ActivityType::MAIN) return;
  // The exchange empties the list before the first report, so the loop runs over a list of its own
  // and no event is sent twice.
  for (const auto& event : std::exchange(mPendingAdImpressionEvents, {})) Report(event);
}

void AnalyticsRevenueEventManager::Report(const PendingAdImpressionEvent& event) {
  const auto& [adType, adTag, ad] = event;
  // Each impression leaves twice: once for the analytics services, and once as a custom event with
  // its parameters as text.
  AnalyticsSdkManager::SendAdImpressionEvent(adType, adTag, ad);
  SendCustomEventWithParams(Type::AD_IMPRESSION, {{"network", ad.networkName},
                                                  {"adType", std::string(::GetName(adType))},
                                                  {"adTag", std::string(GetDescription(adTag))},
                                                  {"revenue", ToAmount(ad.revenue)},
                                                  {"currency", AdInfo::CURRENCY}});
}

// ---- States

void AnalyticsRevenueEventManager::SendAdState(AdType adType, AdTag adTag,
                                               const std::optional<AdInfo>& adInfo, AdState state) {
  // A state without an event of its own gives null, and nothing is sent for it.
  const Type* eventType = state == AdState::READY       ? Type::AD_LOADED
                          : state == AdState::LOAD_FAIL ? Type::AD_LOAD_FAIL
                          : state == AdState::SHOWN     ? Type::AD_SHOWN
                          : state == AdState::SHOW_FAIL ? Type::AD_SHOW_FAIL
                                                        : nullptr;
  if (!eventType) return;
  AnalyticsParameters parameters;
  // A failed load is sent without a network. In the other states a dash stands for a network that
  // isn't known.
  if (state != AdState::LOAD_FAIL) parameters.emplace_back("network", adInfo ? adInfo->networkName : "-");
  parameters.emplace_back("adType", ::GetName(adType));
  parameters.emplace_back("adTag", GetDescription(adTag));
  SendCustomEventWithParams(eventType, parameters);
}
