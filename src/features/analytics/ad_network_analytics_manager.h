#pragma once

#include "core/controller/base_manager.h"
#include "features/analytics/analytics_adapter.h"
#include "features/analytics/report_service.h"

// The service of an ad network, where the servers' configuration wants it. It never hears who plays.
class AdNetworkAnalyticsManager final : public BaseManager<AdNetworkAnalyticsManager>,
                                        public AnalyticsAdapter {
 public:
  void Initialize() override;
  void Custom(const AnalyticsReport& report) override;
  void AdImpression(AdType adType, AdTag tag, const AdInfo& ad) override;
  void Login(const std::string& loginMethod) override;
  void LevelUp(int level) override;
  void UnlockAchievement(const std::string& value) override;

  void Hear(Ears& on) override;

 private:
  void LogEvent(const std::string& name, const ReportService::Parameters& parameters) const;

  bool mIsInitialized = false;
};
