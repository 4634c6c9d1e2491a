#pragma once

#include "core/controller/base_utility_controller.h"
#include "core/controller/event.h"

class Ears;
template <class Request>
struct Failed;

// What can listen: managers, screens, and parts of them that follow what happens. Activities, fragments and dialogs
// also announce what they go through, see LifecycleListener.
class BaseController : public BaseUtilityController {
 public:
  BaseController();
  ~BaseController() override;

  // Says what it listens to from its creation to its end: see ears.h.
  virtual void Hear(Ears& on) {}

  void OnAwake() override;
  void OnStart() override;
  void OnResume() override;
  void OnPause() override;
  void OnDestroyed() override;

 private:
  std::unique_ptr<Ears> mEars;  // null when it listens to nothing
};
