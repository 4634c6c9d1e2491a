#pragma once

#include "core/controller/base_manager.h"

// The way of every other thread to the game's. What is handed over runs in order at the next drain: there is
// one in each fixed step, frame update and late update. An action that throws costs the others nothing.
class MainThread final : public BaseManager<MainThread> {
 public:
  // On the main thread at once, from another at the next drain. Dropped while there is no dispatcher.
  static void Invoke(Action action);
  // Always at the next drain, which may still be in this frame.
  static void InvokeInNextFrame(Action action);
  // In order, one a drain, each more than `delay` seconds of game time after the last one ran.
  static void InvokeQueued(Action action, float delay);
  static bool IsCurrent();

  void AssignObjects() override;
  void OnFixedUpdate() override;
  void OnUpdate() override;
  void OnLateUpdate() override;
  void OnDestroyed() override;

 private:
  void Drain();
  void DrainQueued();

  std::vector<Action> mBatch;  // kept, so that handing over allocates nothing after a while
  double mLastQueuedActionInvokeTime = 0;
};
