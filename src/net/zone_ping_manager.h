#pragma once

#include <vector>

#include "core/controller/base_manager.h"

struct Zone;

struct AssetServer;

// Measures the ways to the places where game servers stand, and to the asset servers.
class ZonePingManager final : public BaseManager<ZonePingManager> {
 public:
  static constexpr int SEND_PING_COUNT_FOR_ZONE = 3;
  static constexpr int SEND_PING_COUNT_FOR_ASSET_SERVER = 1;

  // Calls `completeAction` and reports to the mediator when all zones are measured; of more than two also once
  // the first two are, which are the nearest. No zones: never.
  void StartZonePingMeasurement(const std::vector<Ref<Zone>>& zones, Action completeAction);
  // When all servers are measured. No servers: never.
  void StartAssetServerPingMeasurement(const std::vector<Ref<AssetServer>>& assetServers,
                                       Action completeAction);

  // Tells the mediator how far the player is from each zone.
  void SendSetPlayerZonePingResultsData();
};
