#pragma once

#include "ui/activity_type.h"
#include "ui/base_activity.h"

// The screen of a match, whichever room it belongs to.
class GameActivity final : public BaseActivity {
 public:
  const ActivityType* GetActivityType() const override { return ActivityType::GAME; }

  static inline const int EVENT_RANKED_MATCH_STARTED = GetNewEventId();

  void OnStart() override;
  void OnDestroyed() override;
  bool OnBackPress() override;
  void OnAControllerAwake(BaseController& baseController) override;
  void OnAControllerDestroy(BaseController& baseController) override;
  void OnGameMeJoined(const Ref<Match>& match) override;

 private:
  void CountFragments(const BaseController& controller, int change);

  Child<Node> trActivityBg{this, "ActivityBg"};  // hides the match behind pages
  int mFragmentCount = 0;
};
