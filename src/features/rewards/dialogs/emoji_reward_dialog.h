/*
 * Reveals emojis out of a pack or a box through the hooks of RevealDialog. The two classes share
 * the list and the way an emoji is drawn, and differ in their rise and in what Show sets up.
 */
#pragma once

#include "features/rewards/reveal/reveal_dialog.h"
#include "model/rewards/rewards.h"

// A pack of emojis, or a single one.
class EmojiRewardDialog : public RevealDialog {
 public:
  EmojiRewardDialog() : EmojiRewardDialog(700) {}

  static void Show(BaseActivity& activity, const std::vector<EmojiReward>& emojiRewards,
                   int dialogQueueGroup);

 protected:
  explicit EmojiRewardDialog(float rise) : RevealDialog({.rise = rise}) {}

  // Protected, because the fill function of EmojiBoxRewardDialog sets it too. It must be filled
  // before the count is asked for.
  std::vector<EmojiReward> mEmojiRewards;

 private:
  int GetRewardCount() const override { return int(mEmojiRewards.size()); }
  Node& CreateReward(Node& parent, int index) override;
  RewardRow& CreateRow(Node& content, int index) override;
};

// The emojis of a family, in a box.
class EmojiBoxRewardDialog final : public EmojiRewardDialog {
 public:
  EmojiBoxRewardDialog() : EmojiRewardDialog(400) {}

  static void Show(BaseActivity& activity, const std::vector<EmojiReward>& emojiRewards,
                   int dialogQueueGroup);
};
