#pragma once

#include "core/controller/base_manager.h"

// The game's one worker thread: for what takes long, and for timers that go on while the app is in the background. While
// the phone sleeps the thread does, too: what has become due then runs some time after it wakes. An action that throws is
// reported and the worker goes on. While there is no worker, and on the worker itself, an action runs at once on the calling
// thread, whatever its delay.
class BackgroundThread final : public BaseManager<BackgroundThread> {
 public:
  static void Invoke(Action action);
  static void InvokeDelayed(float delayTime, Action action);  // seconds
  static bool CancelInvokeDelayed(const Action& action);      // true: it was due, and would have run by now

  void OnAwake() override;
  void OnDestroyed() override;
};
