#pragma once

#include <vector>

#include "engine/canvas.h"
#include "features/leagues/league_panel.h"
#include "ui/base_fragment.h"
#include "ui/widgets/snap_list.h"

// The ladder: five worlds that fade into each other under the finger. It opens at the player's own.
class LeagueFragment final : public BaseFragment {
 public:
  void BindViews() override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void OnTransitionEffects(float position);
  void HideProgressBars();

  Child<SnapList> list{this, "List"};
  Child<View> btnRewards{this, "RewardsButton"};
  std::vector<Handle<LeaguePanel>> mPanels;  // along the ladder, like the next
  std::vector<Handle<GroupFader>> mGrounds;
};
