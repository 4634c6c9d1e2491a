#pragma once

#include <functional>

#include "core/controller/base_manager.h"
#include "features/analytics/analytics_adapter.h"

// All reports come through here, and from here go to each service. They begin when the player has been asked for consent
// and the servers' configuration is there; what is reported earlier is lost, as is everything on a desk. From any thread.
class AnalyticsSdkManager final : public BaseManager<AnalyticsSdkManager> {
 public:
  // With a suffix the event is called NAME_SUFFIX.
  static void SendCustomEvent(const AnalyticsEventType* eventType, const std::string& suffix = "");
  static void SendCustomEventWithParams(const AnalyticsEventType* eventType,
                                        AnalyticsParameters customParameters,
                                        std::optional<float> eventValue = {});
  static void SendAdImpressionEvent(AdType adType, AdTag tag, const AdInfo& ad);
  static void SendInGameAdImpressionEvent(const AdInfo& ad);
  static void SendLevelUpEvent(int level);
  static void SendUnlockAchievementEvent(const std::string& value);
  static void SendPostScoreEvent(int score);
  static void SendLoginEvent(const std::string& loginMethod);
  static void SendErrorEvent(const std::string& message);
  static void SendWarningEvent(const std::string& message);
  static void SendDebugEvent(const std::string& message);

  void Hear(Ears& on) override;

 private:
  void Initialize();
  static void SendCustomEventInternal(const AnalyticsReport& report);
  static void TellAdapters(const std::string& what, std::function<void(AnalyticsAdapter&)> tell);

  bool mIsInitialized = false;
};
