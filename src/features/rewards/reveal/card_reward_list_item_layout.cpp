/*
 * Counts one card reward into a progress bar or, without one, offers a watched ad that can bring
 * it. Refresh draws the row by whether it has a reward, PlayIncreaseAnim gives it its moment, and
 * CountOn calls itself through a delay until the reward is counted. A tap on the offer shows an ad
 * and then sends a request; its answer puts a card into the same row, which is drawn and played
 * again.
 */
#include "features/rewards/reveal/card_reward_list_item_layout.h"

#include <algorithm>
#include <cmath>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/tools/layout_extension.h"
#include "core/tools/string_key.h"
#include "features/ads/ad_manager.h"
#include "features/rewards/pictures/rarity_palette.h"
#include "model/rewards/records.h"
#include "model/rewards/responses.h"
#include "model/shop/requests.h"
#include "net/servers.h"
#include "ui/fx.h"

REGISTER(CardRewardListItemLayout, RewardRow);

CardRewardListItemLayout& CardRewardListItemLayout::Create(Node& parent,
                                                           const std::optional<CardReward>& cardReward) {
  auto& row = CreatePrefab<CardRewardListItemLayout>(&parent);
  // Must be in place before PrepareUi, where Refresh picks the row's form by it.
  row.mCardReward = cardReward;
  return row;
}

void CardRewardListItemLayout::Hear(Ears& on) {
  RewardRow::Hear(on);
  on(&CardRewardListItemLayout::HandleWatched);
  on(&CardRewardListItemLayout::HandleFailed);
}

void CardRewardListItemLayout::SetListeners() {
  RewardRow::SetListeners();
  vWatchAndEarn->SetOnClickAction({this, &CardRewardListItemLayout::Watch});
}

void CardRewardListItemLayout::PrepareUi() {
  RewardRow::PrepareUi();
  Refresh();
}

void CardRewardListItemLayout::Refresh() {
  for (Node* node : {&tvUpgradable->GetNode(), &tvClaimable->GetNode(), &tvCompleted->GetNode()})
    node->SetActive(false);
  trCardContent->SetActive(mCardReward.has_value());
  vWatchAndEarn->SetVisible(!mCardReward);
  // Scale 0 keeps the offer out of sight until PlayIncreaseAnim pops it up.
  if (!mCardReward) return vWatchAndEarn->GetNode().SetScale(0);

  const CardReward& reward = *mCardReward;
  SetDuplicate(reward);
  cardLayout->SetData(*reward.card, reward.rewardedCardCount + reward.duplicatedCardCount, true);
  imgProgressFill->SetSprite(GetSpriteFromAtlas(
      std::string("pack_reward_progress_fill_") + GetRarityColorName(reward.rarity), AtlasType::UI));
  imgUp->SetAlpha(0);
  if (!IsFull()) return SetProgressValue(reward.currentCardCount);
  progressBar->SetPercentage(100);
  progressBar->SetText(
      ToColored(GetString(reward.hero ? StringKey::GLOBAL_MAX : StringKey::SHOP_FRAGMENT_CLAIMED)));
}

// The catalogue may lack the level that follows.
bool CardRewardListItemLayout::IsFull() const {
  // Taking a required count of 0 as full also keeps SetProgressValue from giving the bar a maximum
  // of 0.
  return mCardReward->isMaxCardCount || mCardReward->requiredCardCount == 0;
}

std::string CardRewardListItemLayout::ToColored(const std::string& text) const {
  return std::string("<color=") + RarityPalette::CARD_COUNT.Get(mCardReward->rarity) + ">" + text +
         "</color>";
}

void CardRewardListItemLayout::SetProgressValue(int value) {
  if (IsFull()) return;
  const int required = mCardReward->requiredCardCount;
  const std::string own = std::to_string(value) + "/";
  // The bar stops at its end while the text keeps the true number: 12 of 10 fills the bar and
  // reads 12/10, all in the rarity's colour, while 7 of 10 colours only the 10.
  progressBar->SetValues(float(std::min(value, required)), float(required));
  progressBar->SetText((value < required ? own : ToColored(own)) + ToColored(std::to_string(required)));
  // Counting calls this every 0.1 seconds, as long as a punch lasts, so the last one is ended and
  // its scale undone before the next.
  Tween::Kill(progressBar->GetNode());
  progressBar->GetNode().SetScale(1);
  Tween::PunchScale(progressBar->GetNode(), {0.1f, 0.1f}, 0.1f);
}

// ---- Its moment

void CardRewardListItemLayout::PlayIncreaseAnim() {
  if (!mCardReward) {
    AudioManager::Play(AudioType::CARD_COUNTER);
    Tween::Scale(vWatchAndEarn->GetNode(), 1, 0.25f).Ease(Ease::OUT_BACK);
    return FinishSoon();
  }
  if (mCardReward->rewardedCardCount == 0) {
    AudioManager::Play(AudioType::CLAIM);
    ShowDuplicate();
    return FinishSoon();
  }
  mCountedCards = 0;
  InvokeDelayedAction(0.1f, {this, &CardRewardListItemLayout::CountOn});
}

// Ten steps at most, or nearly so.
void CardRewardListItemLayout::CountOn() {
  // 40 cards give steps of 4, so ten of them. 25 give 2.5, which lrint rounds to the even 2 by
  // default, so thirteen. 4 cards round to 0, and without the raise to 1 the counting would not
  // end.
  const int all = mCardReward->rewardedCardCount, step = std::max(1, int(std::lrint(float(all) / 10)));
  mCountedCards = std::min(all, mCountedCards + step);
  AudioManager::Play(AudioType::CARD_COUNTER);
  SetProgressValue(mCardReward->currentCardCount + mCountedCards);
  if (mCountedCards < all) return InvokeDelayedAction(0.1f, {this, &CardRewardListItemLayout::CountOn});
  ShowWhatIsReached(true);
  FinishSoon();
}

void CardRewardListItemLayout::FinishIncreaseAnimImmediately() {
  // The dialog's Skip calls this on rows that are counted, counting or not yet begun, so it sets
  // the final values instead of going on from mCountedCards.
  CancelDelayedAction({this, &CardRewardListItemLayout::CountOn});
  if (!mCardReward) {
    Tween::Kill(vWatchAndEarn->GetNode());
    return vWatchAndEarn->GetNode().SetScale(1);
  }
  const CardReward& reward = *mCardReward;
  if (reward.rewardedCardCount > 0) {
    SetProgressValue(reward.currentCardCount + reward.rewardedCardCount);
    return ShowWhatIsReached(reward.isClaimed);
  }
  ShowDuplicate();
  tvClaimable->SetVisible(!reward.isClaimed);
  tvUpgradable->SetVisible(reward.isClaimed && reward.isUpgradable);
}

void CardRewardListItemLayout::ShowWhatIsReached(bool isCompletable) {
  const CardReward& reward = *mCardReward;
  const int count = reward.currentCardCount + reward.rewardedCardCount;
  const bool isEnough = !IsFull() && count >= reward.requiredCardCount;
  // With 8 cards before, 4 rewarded, 10 required and a maximum of 12, the count is 12: enough, and
  // complete if the caller allows it. Completed then hides the other two labels.
  const bool isCompleted = isCompletable && count == reward.maxCardCount;
  if (isEnough) Tween::Alpha(*imgUp, 1, 0.1f);
  tvCompleted->SetVisible(isCompleted);
  tvUpgradable->SetVisible(!isCompleted && isEnough && reward.isClaimed);
  tvClaimable->SetVisible(!isCompleted && isEnough && !reward.isClaimed);
  if (reward.isDuplicated) ShowDuplicate();
}

// ---- One more card

void CardRewardListItemLayout::Watch() {
  if (mCardReward || mRequest) return;
  // The ad may outlast the row, so the handle is tested, and the request goes out even without a
  // row. It is kept before it is sent, so that the answer can be matched.
  auto ask = [row = Handle<CardRewardListItemLayout>(this)] {
    auto request = std::make_shared<CardPackWatchAndEarnRequest>();
    if (row) row->mRequest = request;
    SendApiRequest(request);
  };
  AdManager::GetInstance()->ShowRewarded(ask, AdTag::CARD_PACK_WATCH_AND_EARN);
}

// The player has it already: InventoryManager hears first.
void CardRewardListItemLayout::HandleWatched(const CardPackWatchAndEarnRequest& request,
                                             const CardPackWatchAndEarnResponse& response) {
  // Answers to another row's request may arrive here too. Holding the request keeps its address
  // from being reused, so comparing addresses is enough.
  if (mRequest.get() != &request) return;
  mRequest = nullptr;
  std::vector<CardReward> cards;
  if (!response.rewards.empty()) cards = response.rewards.front()->GetCardRewards();
  if (cards.empty()) return;
  AudioManager::Play(AudioType::CLAIM);
  mCardReward = cards.front();
  Refresh();
  PlayIncreaseAnim();
}

void CardRewardListItemLayout::HandleFailed(const Failed<CardPackWatchAndEarnRequest>& failure) {
  if (mRequest.get() != &failure.request) return;
  mRequest = nullptr;
  // Else the card may have come, and there is no second one.
  if (!failure.response.IsOutcomeKnown()) vWatchAndEarn->SetVisible(false);
}
