#pragma once

#include "features/rewards/reveal/reveal_dialog.h"
#include "model/rewards/rewards.h"

struct PackSlot;

// A pack of cards. Its list counts them, and has room for one more, for an ad.
class CardPackRewardDialog final : public RevealDialog {
 public:
  static inline const Event<> EVENT_TUTORIAL_CARD_PACK_SLOT_CLAIMED;  // the first pack that a player won

  CardPackRewardDialog() : RevealDialog({.rise = 800, .isHurried = true}) {}

  // The slot that the pack was in; null for others.
  static void Show(BaseActivity& activity, const CardPackReward& cardPackReward,
                   const Ref<PackSlot>& cardPackSlot, int dialogQueueGroup);
  // Cards that come without a pack.
  static void Show(BaseActivity& activity, const std::vector<CardReward>& cardRewards, int dialogQueueGroup);

 private:
  int GetRewardCount() const override { return int(mCardPackReward.cards.size()); }
  int GetRowCount() const override { return int(mCardPackReward.cardRewards.size()) + mIsShowWatchAndEarn; }
  Node& CreateReward(Node& parent, int index) override;
  RewardRow& CreateRow(Node& content, int index) override;
  void Claim() override;

  CardPackReward mCardPackReward;
  bool mIsFirstSlotPacket = false, mIsShowWatchAndEarn = false;
};
