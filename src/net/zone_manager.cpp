/*
 * Keeps the list of zones in order of preference and sends an event when a single zone comes or
 * goes. Each connect to the mediator asks for the whole list; the answer replaces mZones, which is
 * sorted by distance at once and by ping as well when ZonePingManager calls HandleMeasured. Zones
 * that the mediator adds or takes away later change the same list.
 */
#include "net/zone_manager.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "model/account/messages.h"
#include "model/mediator_socket_types.h"
#include "model/rooms/records.h"
#include "net/servers.h"
#include "net/zone_ping_manager.h"

REGISTER_MANAGER(ZoneManager);

Ref<Zone> ZoneManager::GetZoneById(int zoneId) const { return FindOrNull(mZones, zoneId, &Zone::id); }

void ZoneManager::Hear(Ears& on) {
  on(&ZoneManager::HandleZones);
  on(&ZoneManager::HandleActivated);
  on(&ZoneManager::HandleDeactivated);
}

void ZoneManager::OnMediatorSocketConnect() {
  SendMediatorSocketData(MediatorSocketDataType::GET_ZONES_REQUEST);
}

void ZoneManager::HandleZones(const GetZonesResponseData& data) {
  mZones = data.zones;
  std::erase(mZones, nullptr);
  // No completion would ever come for an empty list, so no measurement is started.
  if (mZones.empty()) return;
  mIsZonePingMeasurementDone = false;
  SortZones();
  ZonePingManager::GetInstance()->StartZonePingMeasurement(mZones, {this, &ZoneManager::HandleMeasured});
}

void ZoneManager::HandleActivated(const NewZoneActivatedData& data) {
  const Ref<Zone>& zone = data.zone;
  // A zone that is already listed isn't added again, and no second event goes out for it.
  if (!zone || GetZoneById(zone->id)) return;
  mZones.push_back(zone);
  mIsZonePingMeasurementDone = false;
  ZonePingManager::GetInstance()->StartZonePingMeasurement({zone}, [this, zone] {
    // Sorted before the event, so that listeners find the zone in its place.
    HandleMeasured();
    SendEvent(EVENT_NEW_ZONE_ACTIVATED, zone);
  });
}

void ZoneManager::HandleDeactivated(const ZoneDeactivatedData& data) {
  Ref<Zone> zone = GetZoneById(data.zoneId);
  if (!zone) return;
  std::erase(mZones, zone);
  SendEvent(EVENT_ZONE_DEACTIVATED, zone);
}

void ZoneManager::HandleMeasured() {
  mIsZonePingMeasurementDone = true;
  SortZones();
}

void ZoneManager::SortZones() {
  std::stable_sort(mZones.begin(), mZones.end(), [](const Ref<Zone>& a, const Ref<Zone>& b) {
    return a->GetDistance() < b->GetDistance();
  });
  if (!mIsZonePingMeasurementDone) return;
  // Zones without a ping keep the places that their distance gave them.
  std::vector<Ref<Zone>> measured;
  std::copy_if(mZones.begin(), mZones.end(), std::back_inserter(measured),
               [](const Ref<Zone>& zone) { return zone->avgPing != -1; });
  std::stable_sort(measured.begin(), measured.end(),
                   [](const Ref<Zone>& a, const Ref<Zone>& b) { return a->avgPing < b->avgPing; });
  // Refills only the places of measured zones. Distance order A, B, C with pings 80, -1, 30
  // becomes C, B, A: measured holds C, A, and B stays second.
  auto next = measured.begin();
  for (Ref<Zone>& zone : mZones) {
    if (zone->avgPing != -1) zone = *next++;
  }
}
