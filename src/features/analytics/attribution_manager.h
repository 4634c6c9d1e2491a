#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

struct AdInfo;

// Tells the service that knows which campaign has brought a player what has become of them: the matches they have played,
// and what their ads have earned. It starts on the main screen of a phone, in the countries that the configuration names.
class AttributionManager final : public BaseManager<AttributionManager>, public LifecycleListener {
 public:
  void SendAdRevenue(const AdInfo& ad) const;
  void SendInGameAdRevenue(const AdInfo& ad) const;
  void SendMatchFinishedEvent(int matchCount) const;  // of all that the player has finished

  void Hear(Ears& on) override;
  void OnAControllerStart(BaseController& baseController) override;

 private:
  void InitIfNeeded();

  bool mIsInitialized = false;
};
