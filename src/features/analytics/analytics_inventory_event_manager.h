#pragma once

#include "features/analytics/base_analytics_event_manager.h"

// Reports what the player buys, opens, claims and upgrades.
class AnalyticsInventoryEventManager final
    : public BaseAnalyticsEventManager<AnalyticsInventoryEventManager> {
 public:
  void Hear(Ears& on) override;
};
