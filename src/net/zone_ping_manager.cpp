/*
 * Sends a fixed number of pings to each target, calls back as the targets are done and passes the
 * pings of zones on to the mediator. Measure does the counting for zones and asset servers alike:
 * the callbacks of one target share its results, and those of all targets share one counter. The
 * report takes its zones from ZoneManager, not from the list that was measured.
 */
#include "net/zone_ping_manager.h"

#include "model/account/messages.h"
#include "model/rooms/records.h"
#include "model/start/config_records.h"
#include "net/ping_manager.h"
#include "net/servers.h"
#include "net/zone_manager.h"

REGISTER_MANAGER(ZonePingManager);

namespace {

constexpr int UNKNOWN_PING = 999;  // what the mediator takes for a place out of reach

// Pings each target `count` times and gives it the results. `whenMeasured` hears how many targets are done.
template <class Target, class F>
void Measure(const std::vector<Ref<Target>>& targets, Text Target::* address, int count, F whenMeasured) {
  auto finished = std::make_shared<size_t>(0);
  for (const Ref<Target>& target : targets) {
    auto results = std::make_shared<std::vector<int>>();
    for (int i = 0; i < count; i++) {
      PingManager::GetInstance()->SendPing((*target).*address, [=](int time) {
        results->push_back(time);
        // A target is done with its last answer, so SendPing has to call back for every ping, or
        // the count never becomes complete.
        if (int(results->size()) < count) return;
        target->SetPings(*results);
        whenMeasured(++*finished);
      });
    }
  }
}

template <class Target>
std::string ListToJson(const std::vector<Ref<Target>>& targets) {
  std::string json;
  for (const Ref<Target>& target : targets) json += (json.empty() ? "" : ",") + ToJson(*target);
  return "[" + json + "]";
}

}  // namespace

void ZonePingManager::StartZonePingMeasurement(const std::vector<Ref<Zone>>& zones, Action completeAction) {
  L::E("ZonePingManager zone measurement started");
  // The lambda holds its own copy of the list, since the caller may sort or change its list before
  // the answers are in. With 5 zones it acts at 2 and at 5, with 2 zones once.
  Measure(zones, &Zone::machineIp, SEND_PING_COUNT_FOR_ZONE, [=, this](size_t finished) {
    if (finished == zones.size()) {
      L::E("ZonePingManager zone measurement finished: ", ListToJson(zones));
    } else if (finished != 2) {
      return;
    }
    completeAction();
    SendSetPlayerZonePingResultsData();
  });
}

void ZonePingManager::StartAssetServerPingMeasurement(const std::vector<Ref<AssetServer>>& assetServers,
                                                      Action completeAction) {
  L::E("PingManager asset server measurement started");
  Measure(assetServers, &AssetServer::ip, SEND_PING_COUNT_FOR_ASSET_SERVER, [=](size_t finished) {
    if (finished != assetServers.size()) return;
    L::E("PingManager asset server measurement finished: ", ListToJson(assetServers));
    completeAction();
  });
}

void ZonePingManager::SendSetPlayerZonePingResultsData() {
  SetPlayerZonePingResultsData data;
  data.zonePings.clear();
  for (const Ref<Zone>& zone : ZoneManager::GetInstance()->GetAllZones()) {
    // The early report may hold zones without a ping yet; they go out as 999.
    data.zonePings[zone->id] = zone->avgPing == -1 ? UNKNOWN_PING : zone->avgPing;
  }
  SendMediatorSocketData(data);
}
