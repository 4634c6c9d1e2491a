#pragma once

#include "features/rewards/reveal/reveal_dialog.h"
#include "model/rewards/rewards.h"

struct Reward;

// A pack of balls, or a single one.
class BallRewardDialog final : public RevealDialog {
 public:
  BallRewardDialog() : RevealDialog({.rise = 600}) {}

  static void Show(BaseActivity& activity, const Ref<Reward>& reward, int dialogQueueGroup);

 private:
  int GetRewardCount() const override { return int(mBallRewards.size()); }
  Node& CreateReward(Node& parent, int index) override;
  RewardRow& CreateRow(Node& content, int index) override;

  std::vector<BallReward> mBallRewards;
};
