#pragma once

#include "features/passes/reward_road.h"
#include "features/passes/trophy_road_list_item_layout.h"
#include "ui/base_fragment.h"

// The trophy road at the player's place: one bar for the best day, one for today.
class TrophyRoadFragment final : public BaseFragment {
 public:
  void Hear(Ears& on) override;
  void PrepareUi() override;

 private:
  Child<RewardRoad> rvRewards{this, "Rewards"};
  Child<Node> trProgressBar1{this, "ProgressBar1"}, trProgressBar2{this, "ProgressBar2"};
  Child<Node> trCurrentTrophy{this, "CurrentTrophy"}, trLine{this, "CurrentTrophy/Line"};
  Child<TextView> tvCurrentTrophy{this, "CurrentTrophy/Text"};

  List<Ref<TrophyRoadReward>> mTrophyRoadRewards;
  ListAdapter<TrophyRoadListItemLayout, Ref<TrophyRoadReward>> mAdapter{mTrophyRoadRewards, 530};
};
