#pragma once

#include "core/controller/base_manager.h"
#include "features/analytics/analytics_adapter.h"
#include "features/analytics/player_snapshot.h"

// The service for games. Events have categories there, and it takes errors, too.
class GameplayAnalyticsManager final : public BaseManager<GameplayAnalyticsManager>, public AnalyticsAdapter {
 public:
  void Initialize() override;
  void Custom(const AnalyticsReport& report) override;
  void LevelUp(int level) override;
  void Error(const std::string& message) override;
  void Warning(const std::string& message) override;
  void Debug(const std::string& message) override;

  Text GetRemoteString(
      const std::string& key) const;  // a value of the service's for the game; null without one

  void Hear(Ears& on) override;

 private:
  void SetUser();

  bool mIsInitialized = false;
  PlayerSnapshot mPlayer;
};
