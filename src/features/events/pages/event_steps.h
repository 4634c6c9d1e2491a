#pragma once

#include "model/events/records.h"

// How far the player is in an event of steps.
struct EventSteps {
  enum class State {
    TAKEN,      // done, and its present fetched
    CLAIMABLE,  // done
    CURRENT,    // under way
    AHEAD,
  };

  List<Ref<GameEventStep>> steps;
  List<int> collected;  // the ids of rewards
  int doneCount = 0;
  int openFrom = 0, openTo = 0;  // the steps between can be fetched, unless they are
  int current = -1;              // the step under way; -1 where one count goes on through all of them
  int progress = 0;              // of that step, or of that count

  // One step opens when the time since the last one is over.
  static EventSteps OfDays(const DailyEvent& event, const UserDailyEvent& user, const List<int>& collected);
  // One after the other, each with a count of its own.
  static EventSteps OfTasks(const DifferentTargetEvent& event, const UserDifferentTargetEvent& user,
                            const List<int>& collected);
  // One count reaches them all. The user's record is that of a hero or of a single target.
  template <class UserEvent>
  static EventSteps OfCount(const List<Ref<GameEventStep>>& steps, const UserEvent& user,
                            const List<int>& collected) {
    const int reached = user.currentStepIndex + 1;
    return {steps, collected, reached, 0, reached, -1, user.progress};
  }

  int GetCount() const { return int(steps.size()); }
  State GetState(int index) const;
  bool IsAnyClaimable() const;
  bool IsEnd() const { return doneCount >= GetCount(); }
  void Collect(int stepId);

  // How far the bar of a count reaches, in columns from the middle of the first one. It runs between the steps' signs, for
  // which `sign` of a column is kept: so a step that is nearly reached doesn't look like one that is.
  float GetColumn(float sign) const;

 private:
  bool IsCollected(const GameEventStep& step) const;
};
