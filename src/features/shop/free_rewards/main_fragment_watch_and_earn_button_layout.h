#pragma once

#include "engine/shine.h"
#include "ui/widgets/main_button.h"

// The way to the ladder of presents: it shakes now and then while there is one to earn, and is grey until the ladder begins
// anew. Whoever reaches its level sees it come after the match.
class MainFragmentWatchAndEarnButtonLayout final : public MainButton {
 public:
  static constexpr int ICON_ANIMATION_INTERVAL = 5;  // seconds

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Refresh();
  void AnimateIcon();
  void HandleRewardsFinished();

  Child<Node> trIcon{this, "Icon"};
  Child<Shine> shIcon{this, "Icon"};
  bool mIsWaitingForEntrance = false;
};
