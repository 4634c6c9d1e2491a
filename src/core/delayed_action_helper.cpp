/*
 * Keeps actions to be run once after a delay or again and again, and runs those that are due
 * whenever Execute is called. Nothing runs between those calls, so times are only as exact as
 * their spacing.
 */
#include "core/delayed_action_helper.h"

#include "engine/clock.h"
#include "engine/log.h"

void DelayedActionHelper::InvokeDelayedAction(float delayTime, Action action, bool isCancelPreviousTrigger) {
  if (isCancelPreviousTrigger) CancelDelayedAction(action);
  mDelayedActions.push_back({std::move(action), Clock::GetTime() + delayTime});
}

void DelayedActionHelper::CancelDelayedAction(const Action& action) {
  std::erase_if(mDelayedActions, [&](const DelayedAction& entry) { return entry.action == action; });
}

void DelayedActionHelper::InvokeRepeatingAction(float repeatTime, Action action, bool isTriggerImmediately) {
  CancelRepeatingAction(action);
  // Copied and not moved, because the action may still be called below.
  mRepeatingActions.push_back({action, Clock::GetTime(), repeatTime});
  if (isTriggerImmediately) action();
}

void DelayedActionHelper::CancelRepeatingAction(const Action& action) {
  std::erase_if(mRepeatingActions, [&](const RepeatingAction& entry) { return entry.action == action; });
}

void DelayedActionHelper::Execute() {
  double now = Clock::GetTime();
  if (!mDelayedActions.empty()) {
    // Due actions are collected first, so that they can add or cancel entries while they run.
    std::vector<Action> due;
    std::erase_if(mDelayedActions, [&](DelayedAction& entry) {
      if (now < entry.executeTime) return false;
      due.push_back(std::move(entry.action));
      return true;
    });
    for (const Action& action : due) Guarded("a delayed action", action);
  }
  if (!mRepeatingActions.empty()) {
    std::vector<Action> due;
    for (RepeatingAction& entry : mRepeatingActions) {
      if (now < entry.lastExecuteTime + entry.repeatTime) continue;
      // Counts from now, so missed turns are not made up: due at 11.0 but run at 11.4 with a
      // repeat time of 1, it is next due at 12.4.
      entry.lastExecuteTime = now;
      due.push_back(entry.action);
    }
    for (const Action& action : due) Guarded("a repeating action", action);
  }
}
