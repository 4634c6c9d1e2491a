#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"

// Puts a banner, and on some screens a rectangle too, beside what the player looks at: the table in the .cpp file has a
// row for each screen. Dialogs, full-screen ads and the versus page have none.
class BannerAdManager final : public BaseManager<BannerAdManager>,
                              public LifecycleListener,
                              public GameListener {
 public:
  // The first comes before each change, the second when there is a banner again: see BannerRoom.
  static inline const Event<> EVENT_BANNER_AD_HIDDEN, EVENT_BANNER_AD_SHOWED;

  void Refresh();

  void Hear(Ears& on) override;
  void OnAControllerStart(BaseController& baseController) override;
  void OnAControllerDestroy(BaseController& baseController) override;
  void OnApplicationBackground() override;
  void OnApplicationForeground() override;
  void OnGameMatchStarting() override;

 private:
  const BaseController* GetScreenInFront() const;  // null where there are no ads
  static void RefreshForController(const BaseController* controller);
  void RefreshSoon() { InvokeActionInNextFrame({this, &BannerAdManager::Refresh}, true); }

  int mActiveDialogCount = 0;
};
