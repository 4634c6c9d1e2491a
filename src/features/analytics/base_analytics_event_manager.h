#pragma once

#include <algorithm>

#include "core/controller/base_manager.h"
#include "core/tools/texts.h"
#include "features/analytics/analytics_sdk_manager.h"
#include "model/analytics/types.h"

// The base of the managers that listen to the game and report what they hear.
template <class T>
class BaseAnalyticsEventManager : public BaseManager<T> {
 protected:
  using Type = AnalyticsEventType;

  static void SendCustomEvent(const Type* eventType, const std::string& suffix = "") {
    AnalyticsSdkManager::SendCustomEvent(eventType, suffix);
  }
  static void SendCustomEventWithParams(const Type* eventType, AnalyticsParameters customParameters,
                                        std::optional<float> eventValue = {}) {
    AnalyticsSdkManager::SendCustomEventWithParams(eventType, std::move(customParameters), eventValue);
  }
  // NAME_C_7. The first ten times, and then when the count is one of `later`.
  static void SendMilestone(const Type* eventType, int count, std::initializer_list<int> later) {
    const int ALL_UP_TO = 10;
    if (count <= ALL_UP_TO || std::ranges::count(later, count))
      SendCustomEvent(eventType, "C_" + ToParameter(count));
  }
};
