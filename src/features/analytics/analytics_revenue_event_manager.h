#pragma once

#include <vector>

#include "core/controller/listeners.h"
#include "features/analytics/base_analytics_event_manager.h"
#include "model/ads/types.h"

// Reports how ads load and show, and what each has earned. Those seen during a match are reported on the main screen.
class AnalyticsRevenueEventManager final : public BaseAnalyticsEventManager<AnalyticsRevenueEventManager>,
                                           public LifecycleListener {
 public:
  void Hear(Ears& on) override;
  void OnAControllerStart(BaseController& baseController) override;

 private:
  struct PendingAdImpressionEvent {
    AdType adType;
    AdTag adTag;
    AdInfo adInfo;
  };

  void AdImpression(const PendingAdImpressionEvent& event);
  static void Report(const PendingAdImpressionEvent& event);
  static void SendAdState(AdType adType, AdTag adTag, const std::optional<AdInfo>& adInfo, AdState state);

  std::vector<PendingAdImpressionEvent> mPendingAdImpressionEvents;
};
