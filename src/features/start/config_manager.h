#pragma once

#include <atomic>

#include "core/controller/base_manager.h"

struct Config;
struct PlayerPowerConfig;

// The values that the servers tune the game by. They are asked for again whenever the mediator tells of a change:
// by each player at a moment of the next seconds, since all hear of it at once.
class ConfigManager final : public BaseManager<ConfigManager> {
 public:
  static inline const int EVENT_CONFIG_RECEIVED = GetNewEventId();
  static constexpr float FETCH_DELAY = 5;  // seconds, the longest

  void SendGetConfigRequest();
  void SendGetStatConfigRequest();
  // Fetches the catalogues that a new configuration has outdated.
  void GetInitDataIfNeeded();

  static bool IsLogRecordEnabled() { return sIsLogRecordEnabled; }  // from any thread

  void OnApiResponseReceive(ApiMethodType methodType, const Ref<ApiResponse>& apiResponse,
                            bool isSuccess) override;
  void OnMediatorSocketDataReceive(const MediatorSocketDataType* dataType,
                                   const Ref<BaseMediatorSocketData>& baseData) override;

 private:
  static inline std::atomic<bool> sIsLogRecordEnabled{false};
};
