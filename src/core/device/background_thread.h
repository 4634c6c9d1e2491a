#pragma once

#include "core/controller/base_manager.h"

// The game's one worker thread: for what takes long, and for timers in wall-clock time, which go on while the
// app is in the background. An action that throws is reported and the worker goes on. While there is no
// worker, and on the worker itself, an action runs at once on the calling thread, whatever its delay.
class BackgroundThread final : public BaseManager<BackgroundThread> {
 public:
  static void Invoke(Action action);
  static void InvokeDelayed(float delayTime, Action action);  // seconds
  static void CancelInvokeDelayed(const Action& action);

  void OnAwake() override;
  void OnDestroyed() override;
};
