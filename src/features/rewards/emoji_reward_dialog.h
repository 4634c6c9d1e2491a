/*
 * Reveals emojis from a pack or a box, with one shared way into the queue. Each Show names its own
 * class to ShowIn, which drops an empty list and copies a filled one into the new dialog. The
 * reveal then reads that list by index.
 */
#pragma once

#include "features/rewards/reveal_dialog.h"
#include "model/rewards/rewards.h"

// A pack of emojis, or a single one.
class EmojiRewardDialog : public RevealDialog {
 public:
  EmojiRewardDialog() : EmojiRewardDialog(700) {}

  static void Show(BaseActivity& activity, const std::vector<EmojiReward>& emojiRewards, int dialogQueueGroup) {
    ShowIn<EmojiRewardDialog>(activity, emojiRewards, dialogQueueGroup);
  }

  void PrepareUi() override;

 protected:
  explicit EmojiRewardDialog(float rise) : RevealDialog({.rise = rise}) {}

  template <class T>
  static void ShowIn(BaseActivity& activity, const std::vector<EmojiReward>& emojiRewards, int dialogQueueGroup) {
    if (emojiRewards.empty()) return;
    // T must be this class or derive from it. The private list can be set here because the lambda
    // belongs to a member of EmojiRewardDialog.
    Queue<T>(activity, dialogQueueGroup, [=](T& dialog) { dialog.mEmojiRewards = emojiRewards; });
  }

 private:
  int GetRewardCount() const override { return int(mEmojiRewards.size()); }
  Node& CreateReward(Node& parent, int index) override;
  void FillList(Node& content) override;

  std::vector<EmojiReward> mEmojiRewards;
};

// The emojis of a family, in a box.
class EmojiBoxRewardDialog final : public EmojiRewardDialog {
 public:
  EmojiBoxRewardDialog() : EmojiRewardDialog(400) {}

  static void Show(BaseActivity& activity, const std::vector<EmojiReward>& emojiRewards, int dialogQueueGroup) {
    ShowIn<EmojiBoxRewardDialog>(activity, emojiRewards, dialogQueueGroup);
  }
};
