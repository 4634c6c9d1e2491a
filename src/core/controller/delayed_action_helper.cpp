/*
 * Holds a controller's delayed, posted and repeating actions and runs those that are due when
 * Execute or ExecutePosts is called. Each pass first gathers the due actions in a list of its own
 * and then runs them guarded, since an action may add or cancel timers and so change the vectors.
 */
#include "core/controller/delayed_action_helper.h"

#include "engine/clock.h"
#include "engine/log.h"

void DelayedActionHelper::InvokeDelayedAction(float delayTime, Action action, bool isCancelPreviousTrigger) {
  // Must come before the push, or the new entry would be cancelled as well.
  if (isCancelPreviousTrigger) CancelDelayedAction(action);
  mDelayedActions.push_back({std::move(action), Clock::GetTime() + delayTime});
}

void DelayedActionHelper::Post(Action action) {
  mDelayedActions.push_back({std::move(action), Clock::GetTime(), true});
}

void DelayedActionHelper::CancelDelayedAction(const Action& action) {
  std::erase_if(mDelayedActions, [&](const DelayedAction& entry) { return entry.action == action; });
}

void DelayedActionHelper::InvokeRepeatingAction(float repeatTime, Action action, bool isTriggerImmediately) {
  CancelRepeatingAction(action);
  mRepeatingActions.push_back({action, Clock::GetTime(), repeatTime});
  // Unguarded, so an exception reaches the caller. The next run comes a full repeatTime later.
  if (isTriggerImmediately) action();
}

void DelayedActionHelper::CancelRepeatingAction(const Action& action) {
  std::erase_if(mRepeatingActions, [&](const RepeatingAction& entry) { return entry.action == action; });
}

template <class F>
void DelayedActionHelper::ExecuteDelayed(F&& isDue) {
  if (mDelayedActions.empty()) return;
  std::vector<Action> due;
  std::erase_if(mDelayedActions, [&](DelayedAction& entry) {
    if (!isDue(entry)) return false;
    due.push_back(std::move(entry.action));
    return true;
  });
  for (const Action& action : due) Guarded("a delayed action", action);
}

void DelayedActionHelper::ExecutePosts() {
  ExecuteDelayed([](const DelayedAction& entry) { return entry.isPost; });
}

void DelayedActionHelper::Execute() {
  double now = Clock::GetTime();
  ExecuteDelayed([now](const DelayedAction& entry) { return now >= entry.executeTime; });
  if (!mRepeatingActions.empty()) {
    std::vector<Action> due;
    for (RepeatingAction& entry : mRepeatingActions) {
      if (now < entry.lastExecuteTime + entry.repeatTime) continue;
      // Counts from now, not from the time it was due: with a repeatTime of 1 and a last run at
      // 10, a pass at 13.5 runs it once, and the next is due at 14.5.
      entry.lastExecuteTime = now;
      due.push_back(entry.action);
    }
    for (const Action& action : due) Guarded("a repeating action", action);
  }
}
