#pragma once

#include <atomic>

#include "core/controller/base_manager.h"

struct GetConfigResponse;
struct PlayerPowerConfig;

// The values that the servers tune the game by. They are asked for again whenever the mediator tells of a change:
// by each player at a moment of the next seconds, since all hear of it at once.
class ConfigManager final : public BaseManager<ConfigManager> {
 public:
  static inline const Event<> EVENT_CONFIG_RECEIVED;
  static constexpr float FETCH_DELAY = 5;  // seconds, the longest

  void SendGetConfigRequest();
  void SendGetStatConfigRequest();
  // Fetches the catalogues that a new configuration has outdated.
  void GetInitDataIfNeeded();

  static bool IsLogRecordEnabled() { return sIsLogRecordEnabled; }  // from any thread

  void Hear(Ears& on) override;

 private:
  void HandleConfig(const GetConfigResponse& response);
  void HandlePlayerPowerConfig(const Ref<PlayerPowerConfig>& received);
  void InvokeSoon(void (ConfigManager::*fetch)());

  static inline std::atomic<bool> sIsLogRecordEnabled{false};
};
