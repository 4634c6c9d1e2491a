#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

// Asks players who have stayed for a while what they think of the game: when the last match's dialogs are through, or when
// they come to the main screen. On a desk there is no store to tell.
class RateManager final : public BaseManager<RateManager>, public LifecycleListener {
 public:
  void ShowRateDialogIfNeeded();
  static bool IsRateDialogDue();

  void Hear(Ears& on) override;
  void OnAControllerStart(BaseController& baseController) override;
};
