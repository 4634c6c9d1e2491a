#pragma once

#include <memory>

#include "features/events/pages/event_steps.h"
#include "features/events/pages/game_event_base_content_layout.h"
#include "ui/recycler_view.h"

struct RoadReward;

// A column of a page's strip.
struct EventStepItem {
  Ref<RoadReward> reward;  // null: there is none yet
  EventSteps::State state;
  std::string title, progress;
  int64_t openDate = 0;  // counts down to it
  Action onTap;
};

// A page with a strip of steps, a present each. They come up one after the other, and the strip comes to rest where the
// player is. Where one count goes on through all steps, the strip has a bar and a marker behind them.
class GameEventStepsContentLayout : public GameEventBaseContentLayout {
 public:
  explicit GameEventStepsContentLayout(const char* itemTemplate);
  ~GameEventStepsContentLayout() override;

  void AssignObjects() override;

 protected:
  virtual void SendClaimRewardRequest(int stepId) = 0;
  virtual void Describe(const GameEventStep& step, int index, EventStepItem& item) const = 0;
  virtual void AddItems(std::vector<EventStepItem>& items) {}  // behind the steps
  bool IsAnythingClaimable() const override { return mSteps.IsAnyClaimable(); }

  void ShowSteps(const EventSteps& steps, bool isFinished);
  void PlaySteps();     // they come up anew
  void RefreshSteps();  // where they are

  EventSteps mSteps;

 private:
  class Strip;

  void RefreshBar();

  Child<RecyclerView> srStepList{this, "StepList"};
  OptionalChild<Node> trAllStepsDone{this, "AllStepsDone"};
  OptionalChild<TextView> tvDoneSteps{this, "DoneSteps"};
  OptionalChild<Node> trBar{this, "StepList/Content/ProgressBar"};
  OptionalChild<Node> trIndicator{this, "StepList/Content/ProgressIndicator"};
  OptionalChild<TextView> tvIndicator{this, "StepList/Content/ProgressIndicator/Text"};

  std::unique_ptr<Strip> mStrip;
};
