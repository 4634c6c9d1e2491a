#pragma once

#include <vector>

#include "core/controller/base_manager.h"

// The places where game servers stand, the best for this player first: by distance, and by ping once that is
// measured. The mediator tells which there are.
class ZoneManager final : public BaseManager<ZoneManager> {
 public:
  static const int EVENT_NEW_ZONE_ACTIVATED;  // with the Ref<Zone>, once it is measured
  static const int EVENT_ZONE_DEACTIVATED;    // with the Ref<Zone> that is gone

  const std::vector<Ref<Zone>>& GetAllZones() const { return mZones; }
  Ref<Zone> GetZoneById(int zoneId) const;

  void OnMediatorSocketConnect() override;
  void OnMediatorSocketDataReceive(const MediatorSocketDataType* dataType,
                                   const Ref<BaseMediatorSocketData>& baseData) override;

 private:
  void SetZones(const std::vector<Ref<Zone>>& zones);
  void Activate(const Ref<Zone>& zone);
  void Deactivate(int zoneId);
  void HandleMeasured();
  void SortZones();

  std::vector<Ref<Zone>> mZones;
  bool mIsZonePingMeasurementDone = false;
};
