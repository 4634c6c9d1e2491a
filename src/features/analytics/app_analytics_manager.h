#pragma once

#include "core/controller/base_manager.h"
#include "features/analytics/analytics_adapter.h"
#include "features/analytics/player_snapshot.h"
#include "features/analytics/report_service.h"

// The service for apps of any kind, which knows some events and parameters by names of its own. It is told who plays, and so
// is the one that collects crashes.
class AppAnalyticsManager final : public BaseManager<AppAnalyticsManager>, public AnalyticsAdapter {
 public:
  void Initialize() override;
  void Custom(const AnalyticsReport& report) override;
  void AdImpression(AdType adType, AdTag tag, const AdInfo& ad) override;
  void Login(const std::string& loginMethod) override;
  void LevelUp(int level) override;
  void UnlockAchievement(const std::string& value) override;
  void PostScore(int score) override;

  void Hear(Ears& on) override;

 private:
  void SetUser();
  ReportService::Parameters PrepareParameters();
  static void LogEvent(const std::string& name, const ReportService::Parameters& parameters);

  bool mIsInitialized = false;
  PlayerSnapshot mPlayer;
};
