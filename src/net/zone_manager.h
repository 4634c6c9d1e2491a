#pragma once

#include <vector>

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

struct GetZonesResponseData;
struct NewZoneActivatedData;
struct ZoneDeactivatedData;

// The places where game servers stand, the best for this player first: by distance, and by ping once that is
// measured. The mediator tells which there are.
class ZoneManager final : public BaseManager<ZoneManager>, public MediatorSocketListener {
 public:
  static inline const Event<Ref<Zone>> EVENT_NEW_ZONE_ACTIVATED;  // once it is measured
  static inline const Event<Ref<Zone>> EVENT_ZONE_DEACTIVATED;

  const std::vector<Ref<Zone>>& GetAllZones() const { return mZones; }
  Ref<Zone> GetZoneById(int zoneId) const;

  void Hear(Ears& on) override;
  void OnMediatorSocketConnect() override;

 private:
  void HandleZones(const GetZonesResponseData& data);
  void HandleActivated(const NewZoneActivatedData& data);
  void HandleDeactivated(const ZoneDeactivatedData& data);
  void HandleMeasured();
  void SortZones();

  std::vector<Ref<Zone>> mZones;
  bool mIsZonePingMeasurementDone = false;
};
