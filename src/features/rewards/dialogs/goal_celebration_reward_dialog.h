/*
 * Reveals goal celebrations through the hooks of RevealDialog. Show fills the list before the
 * reveal asks for its count, and the indexes passed to CreateReward and CreateRow must lie below
 * that count.
 */
#pragma once

#include "features/rewards/reveal/reveal_dialog.h"
#include "model/rewards/rewards.h"

struct Reward;

// A pack of goal celebrations, or a single one.
class GoalCelebrationRewardDialog final : public RevealDialog {
 public:
  GoalCelebrationRewardDialog() : RevealDialog({.rise = 600}) {}

  static void Show(BaseActivity& activity, const Ref<Reward>& reward, int dialogQueueGroup);

 private:
  int GetRewardCount() const override { return int(mGoalCelebrationRewards.size()); }
  Node& CreateReward(Node& parent, int index) override;
  RewardRow& CreateRow(Node& content, int index) override;

  std::vector<GoalCelebrationReward> mGoalCelebrationRewards;
};
