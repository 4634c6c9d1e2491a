/*
 * A pack's cards come out one by one as faces, and a list then counts them by card reward. The two
 * ways to show it queue a dialog with a function that fills in its data; loose cards go straight
 * to the list.
 */
#include "features/rewards/reveal/card_pack_reward_dialog.h"

#include "features/rewards/reveal/card_reward_list_item_layout.h"
#include "model/shop/records.h"

REGISTER(CardPackRewardDialog, RevealDialog);

void CardPackRewardDialog::Show(BaseActivity& activity, const CardPackReward& cardPackReward,
                                const Ref<PackSlot>& cardPackSlot, int dialogQueueGroup) {
  if (cardPackReward.cards.empty()) return;
  // The rewards are captured by copy, since the queue may run this after the caller's references
  // are gone.
  Queue<CardPackRewardDialog>(activity, dialogQueueGroup, [=](CardPackRewardDialog& dialog) {
    dialog.SetPack(*cardPackReward.productType->packType);
    dialog.mCardPackReward = cardPackReward;
    dialog.mIsFirstSlotPacket = cardPackSlot && cardPackSlot->isFirstSlotPacket;
    // Without a slot this is true too, so such a pack also gets the ad's row.
    dialog.mIsShowWatchAndEarn = !dialog.mIsFirstSlotPacket;
  });
}

void CardPackRewardDialog::Show(BaseActivity& activity, const std::vector<CardReward>& cardRewards,
                                int dialogQueueGroup) {
  if (cardRewards.empty()) return;
  Queue<CardPackRewardDialog>(activity, dialogQueueGroup, [=](CardPackRewardDialog& dialog) {
    dialog.mCardPackReward.cardRewards = cardRewards;
    dialog.BeginWithList();
  });
}

Node& CardPackRewardDialog::CreateReward(Node& parent, int index) {
  return CardLayout::Create(parent, mCardPackReward.cards[size_t(index)], false).GetNode();
}

// The last may be for one more card.
RewardRow& CardPackRewardDialog::CreateRow(Node& content, int index) {
  const std::vector<CardReward>& rewards = mCardPackReward.cardRewards;
  // With three card rewards, index 3 equals the size and gets no reward.
  const bool isForAd = index == int(rewards.size());
  return CardRewardListItemLayout::Create(content,
                                          isForAd ? std::nullopt : std::optional(rewards[size_t(index)]));
}

void CardPackRewardDialog::Claim() {
  RevealDialog::Claim();
  if (mIsFirstSlotPacket) SendEvent(EVENT_TUTORIAL_CARD_PACK_SLOT_CLAIMED);
}
