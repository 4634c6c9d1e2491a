#pragma once

#include <chrono>
#include <vector>

#include "core/controller/base_manager.h"
#include "features/analytics/analytics_adapter.h"
#include "features/analytics/player_snapshot.h"

struct AddVexoAnalyticsEventRequest;
struct VexoAnalyticsEvent;

// The game's own analytics: the only one that gets the parameters of an event. Events are collected, and leave together
// every few seconds. A batch that doesn't arrive is lost.
class VexoAnalyticsManager final : public BaseManager<VexoAnalyticsManager>, public AnalyticsAdapter {
 public:
  static constexpr float SEND_INTERVAL = 3;                          // seconds
  static constexpr std::chrono::milliseconds LONGEST_FAREWELL{300};  // for which the end of the game waits

  void Initialize() override;
  void Custom(const AnalyticsReport& report) override;
  void Error(const std::string& message) override;
  void SendPendingRequests();

  void Hear(Ears& on) override;
  void OnApplicationKill() override;

 private:
  static void Log(const VexoAnalyticsEvent& event);
  Ref<AddVexoAnalyticsEventRequest> TakePending();

  bool mIsInitialized = false;
  PlayerSnapshot mPlayer;
  std::vector<Ref<VexoAnalyticsEvent>> mPendingEvents;
};
