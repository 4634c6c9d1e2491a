#pragma once

#include "features/rewards/reveal/reveal_dialog.h"

struct Reward;

// A box of rewards, each of which has a dialog of its own after this one.
class BoxRewardDialog final : public RevealDialog {
 public:
  BoxRewardDialog() : RevealDialog({.rise = 320, .isHurried = true, .isClaimableWithList = true}) {}

  static void Show(BaseActivity& activity, const Ref<Reward>& reward, int dialogQueueGroup);

 private:
  int GetRewardCount() const override { return int(mRewards.size()); }
  Node& CreateReward(Node& parent, int index) override;
  RewardRow& CreateRow(Node& content, int index) override;

  std::vector<Ref<Reward>> mRewards;
};
