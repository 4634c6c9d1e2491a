/*
 * Collects actions from any thread in two lists and runs them on the thread that called
 * AssignObjects. One lock guards both lists and sIsOpen, so nothing is taken in before
 * AssignObjects or after OnDestroyed. Drain runs all pending actions, then at most one of the
 * delayed ones.
 */
#include "core/device/main_thread.h"

#include <atomic>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/clock.h"
#include "engine/log.h"

REGISTER_MANAGER(MainThread);

namespace {

struct QueuedAction {
  Action action;
  float delay;
};

// Outlives the manager, since other threads may hand over while the game ends.
std::atomic<std::thread::id> sMainThread{};
std::mutex sMainThreadLock;
bool sIsOpen = false;  // these three under the lock
std::vector<Action> sPendingActions;
std::deque<QueuedAction> sQueuedActions;
std::atomic<bool> sIsPendingActionExists{false},
    sIsQueuedActionExists{false};  // spare an idle drain the lock

}  // namespace

// A default id belongs to no running thread, so this is false everywhere until AssignObjects, and
// again after OnDestroyed.
bool MainThread::IsCurrent() { return std::this_thread::get_id() == sMainThread; }

void MainThread::Invoke(Action action) {
  if (IsCurrent()) {
    action();
  } else {
    InvokeInNextFrame(std::move(action));
  }
}

void MainThread::InvokeInNextFrame(Action action) {
  std::lock_guard lock(sMainThreadLock);
  if (!sIsOpen) return;
  sPendingActions.push_back(std::move(action));
  sIsPendingActionExists = true;
}

void MainThread::InvokeQueued(Action action, float delay) {
  std::lock_guard lock(sMainThreadLock);
  if (!sIsOpen) return;
  sQueuedActions.push_back({std::move(action), delay});
  sIsQueuedActionExists = true;
}

void MainThread::AssignObjects() {
  BaseManager::AssignObjects();
  sMainThread = std::this_thread::get_id();
  std::lock_guard lock(sMainThreadLock);
  sIsOpen = true;
}

void MainThread::OnDestroyed() {
  BaseManager::OnDestroyed();
  sMainThread = std::thread::id();
  // Declared before the lock and so destroyed after its release: a destructor that hands over
  // another action would otherwise wait for a lock its own thread holds.
  std::vector<Action> pending;  // what they hold is let go outside the lock
  std::deque<QueuedAction> queued;
  std::lock_guard lock(sMainThreadLock);
  sIsOpen = sIsPendingActionExists = sIsQueuedActionExists = false;
  pending.swap(sPendingActions);
  queued.swap(sQueuedActions);
}

void MainThread::OnFixedUpdate() {
  BaseManager::OnFixedUpdate();
  Drain();
}

void MainThread::OnUpdate() {
  BaseManager::OnUpdate();
  Drain();
}

void MainThread::OnLateUpdate() {
  BaseManager::OnLateUpdate();
  Drain();
}

void MainThread::Drain() {
  if (sIsPendingActionExists) {
    {
      std::lock_guard lock(sMainThreadLock);
      mBatch.swap(sPendingActions);
      sIsPendingActionExists = false;
    }
    // Run without the lock, so that an action may hand over more; those wait in the other list for
    // the next drain.
    for (const Action& action : mBatch) Guarded("an action on the main thread", action);
    mBatch.clear();
  }
  if (sIsQueuedActionExists) DrainQueued();
}

void MainThread::DrainQueued() {
  Action action;
  {
    std::lock_guard lock(sMainThreadLock);
    // Only the front is looked at, so a long delay holds back all behind it. With a delay of 0.5
    // and the last run at 10, it waits at 10.5 and runs at 10.6.
    if (sQueuedActions.front().delay >= Clock::GetTime() - mLastQueuedActionInvokeTime) return;
    action = std::move(sQueuedActions.front().action);
    sQueuedActions.pop_front();
    sIsQueuedActionExists = !sQueuedActions.empty();
  }
  mLastQueuedActionInvokeTime = Clock::GetTime();
  Guarded("a queued action on the main thread", action);
}
