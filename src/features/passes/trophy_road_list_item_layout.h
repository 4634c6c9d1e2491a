/*
 * Declares the list row that ties one TrophyRoadReward to its nodes; drawing and collecting both
 * work from the reward that SetData stored.
 */
#pragma once

#include "features/passes/road_reward_view.h"
#include "model/passes/trophy_road_records.h"
#include "ui/base_list_item_layout.h"
#include "ui/widgets/text_view.h"

// A step of the trophy road. Some bring a badge, too, which stands on the road itself.
class TrophyRoadListItemLayout final : public BaseListItemLayout {
 public:
  // Has to come before any drawing or tap, as both dereference the stored reward.
  void SetData(const Ref<TrophyRoadReward>& reward);

  void Hear(Ears& on) override;
  void SetListeners() override;

 private:
  void RefreshLayout();
  // Null gives the layout without a badge.
  void ShowBadge(const TrophyRoadBadge* badge);
  void SendCollectTrophyRewardRequest();

  Child<RoadRewardView> vReward{this, "Reward"};
  Child<Node> trRewardBgBottomArrow{this, "Reward/BottomArrow"};
  Child<Node> trTrophyCount{this, "TrophyCount"};
  Child<TextView> tvTrophyCount{this, "TrophyCount/Text"}, tvBadgeName{this, "BadgeName"};
  Child<Image> imgBadgeIcon{this, "BadgeIcon"};
  Child<Node> trEmptyDivider{this, "EmptyDivider"}, trFilledDivider{this, "FilledDivider"};

  Ref<TrophyRoadReward> mTrophyRoadReward;
};
