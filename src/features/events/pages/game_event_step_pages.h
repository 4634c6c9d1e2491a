#pragma once

#include "features/events/pages/game_event_steps_content_layout.h"

// The pages of events whose steps come one after the other.

// A present for each day.
class GameEventDailyContentLayout final : public GameEventStepsContentLayout {
 public:
  GameEventDailyContentLayout() : GameEventStepsContentLayout("GameEventDayItem") {}

  void Hear(Ears& on) override;

 private:
  void SendDetailsRequest() override;
  void SendClaimRewardRequest(int stepId) override;
  void Describe(const GameEventStep& step, int index, EventStepItem& item) const override;
  void RefreshRemainingTime() override;

  Ref<DailyEvent> mDailyEvent;
  Ref<UserDailyEvent> mUserDailyEvent;
};

// Tasks of any kind, each with a count of its own.
class GameEventDifferentTargetContentLayout final : public GameEventStepsContentLayout {
 public:
  GameEventDifferentTargetContentLayout() : GameEventStepsContentLayout("GameEventTaskItem") {}

  void Hear(Ears& on) override;

 private:
  void SendDetailsRequest() override;
  void SendClaimRewardRequest(int stepId) override;
  void Describe(const GameEventStep& step, int index, EventStepItem& item) const override;
};
