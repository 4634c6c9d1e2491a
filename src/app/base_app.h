#pragma once

#include "core/base_controller.h"

// What the application object does besides creating the managers: it keeps the listeners of the backend's
// answers, and hands the back key to whom it is meant for.
class BaseApp : public BaseController {
 public:
  ControllerKind GetKind() const final { return ControllerKind::APP; }

  void OnAwake() override;
  void OnApplicationForeground() override;
  void OnApplicationBackground() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void HandleBackPress();

  ApiListenerList mApiListeners;
};
