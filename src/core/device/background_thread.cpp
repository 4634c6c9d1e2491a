#include "core/device/background_thread.h"

#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "core/device/logger.h"
#include "engine/log.h"
#include "model/hooks.h"

REGISTER_MANAGER(BackgroundThread);

namespace {

struct DelayedBackgroundAction {
  Action action;
  double executeTime;  // by ModelHooks::sUptime, which goes on while the phone sleeps

  bool IsDue() const { return executeTime <= ModelHooks::sUptime(); }
};

std::mutex sWorkerLock;
std::condition_variable sWake;
std::thread sWorker;
bool sIsRunning = false;  // these three under the lock
std::deque<Action> sWaitingActions;
std::vector<DelayedBackgroundAction> sDelayedActions;  // in the order they were added

// Waits for something to do and takes it; false when the worker is to end. One at a time: what is cancelled
// while another action runs doesn't run any more.
bool Take(Action& next) {
  std::unique_lock lock(sWorkerLock);
  while (sIsRunning) {
    if (!sWaitingActions.empty()) {
      next = std::move(sWaitingActions.front());
      sWaitingActions.pop_front();
      return true;
    }
    double wakeTime = ModelHooks::sUptime() + 3600;
    for (auto entry = sDelayedActions.begin(); entry != sDelayedActions.end(); ++entry) {
      if (entry->IsDue()) {
        next = std::move(entry->action);
        sDelayedActions.erase(entry);
        return true;
      }
      wakeTime = std::min(wakeTime, entry->executeTime);
    }
    sWake.wait_for(lock, std::chrono::duration<double>(wakeTime - ModelHooks::sUptime()));
  }
  return false;
}

void Work() {
  for (Action action; Take(action); action = nullptr) Guarded("an action in the background", action);
}

// Adds by `add` under the lock, or runs the action here when there is no worker or this is it.
template <class F>
void HandOver(const Action& action, F&& add) {
  {
    std::lock_guard lock(sWorkerLock);
    if (sIsRunning && std::this_thread::get_id() != sWorker.get_id()) {
      add();
      sWake.notify_one();
      return;
    }
  }
  action();
}

}  // namespace

void BackgroundThread::Invoke(Action action) {
  HandOver(action, [&] { sWaitingActions.push_back(action); });
}

void BackgroundThread::InvokeDelayed(float delayTime, Action action) {
  HandOver(action, [&] { sDelayedActions.push_back({action, ModelHooks::sUptime() + delayTime}); });
}

bool BackgroundThread::CancelInvokeDelayed(const Action& action) {
  std::lock_guard lock(sWorkerLock);
  bool wasDue = false;
  std::erase_if(sDelayedActions, [&](const DelayedBackgroundAction& entry) {
    if (entry.action != action) return false;
    wasDue = wasDue || entry.IsDue();
    return true;
  });
  return wasDue;
}

void BackgroundThread::OnAwake() {
  BaseManager::OnAwake();
  L::E("BackgroundThread.Start");
  std::lock_guard lock(sWorkerLock);
  sIsRunning = true;
  sWorker = std::thread(Work);
}

void BackgroundThread::OnDestroyed() {
  BaseManager::OnDestroyed();
  L::E("BackgroundThread.Stop");
  {
    std::lock_guard lock(sWorkerLock);
    sIsRunning = false;
    sWaitingActions.clear();
    sDelayedActions.clear();
  }
  sWake.notify_one();
  sWorker.join();
}
