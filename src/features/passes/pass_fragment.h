#pragma once

#include "features/passes/pass_list_item_layout.h"
#include "features/passes/reward_road.h"
#include "ui/base_fragment.h"
#include "ui/widgets/progress_bar.h"

// The season pass: its road with the premium presents above and the free ones below.
class PassFragment final : public BaseFragment {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Refresh();
  int RefreshProgress();  // returns the last step reached; -1 before the first
  void RefreshOffer();

  Child<Node> trRemainingTime{this, "RemainingTime"};
  Child<TextView> tvRemainingTime{this, "RemainingTime/Text"};
  Child<TextView> tvHeaderNextStep{this, "Header/Progress/NextStep/Text"};
  Child<TextView> tvHeaderProgress{this, "Header/Progress/Text"};
  Child<ProgressBar> pbHeaderProgress{this, "Header/Progress/ProgressBar"};
  Child<RewardRoad> rvRewards{this, "Rewards"};
  Child<Node> trCurrentProgress{this, "Rewards/Content/CurrentProgress"};
  Child<TextView> tvOffer{this, "Offer/Text"};
  Child<View> btnActivate{this, "ActivateButton"};

  std::vector<PassListItem> mPassListItems;
  ListAdapter<PassListItemLayout, PassListItem> mAdapter{mPassListItems, 505};
};
