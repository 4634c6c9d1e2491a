#pragma once

#include <vector>

#include "engine/action.h"

// The timers of one controller, in game time: they run on the main thread, in the controller's frame update
// and when it is enabled again, so they wait while it is disabled or the clock stands still. One that is
// added while a pass runs is left to the next pass; one that is cancelled by another of the same pass still
// runs.
class DelayedActionHelper {
 public:
  void InvokeDelayedAction(float delayTime, Action action, bool isCancelPreviousTrigger);
  // For the next pass, or for ExecutePosts if that comes before.
  void Post(Action action);
  void CancelDelayedAction(const Action& action);
  // Replaces an equal one. Runs late rather than twice.
  void InvokeRepeatingAction(float repeatTime, Action action, bool isTriggerImmediately);
  void CancelRepeatingAction(const Action& action);
  void CancelAllDelayedActions() { mDelayedActions.clear(); }
  void Execute();
  void ExecutePosts();

 private:
  struct DelayedAction {
    Action action;
    double executeTime;
    bool isPost = false;
  };
  template <class F>
  void ExecuteDelayed(F&& isDue);

  struct RepeatingAction {
    Action action;
    double lastExecuteTime;
    float repeatTime;
  };
  std::vector<DelayedAction> mDelayedActions;
  std::vector<RepeatingAction> mRepeatingActions;
};
