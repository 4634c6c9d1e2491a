// The rewards on the match-end screen: they come up one by one, some are doubled by a booster, and an ad raises them.
#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/tools/number_extension.h"
#include "core/tools/string_key.h"
#include "features/ads/ad_manager.h"
#include "features/match/end/match_end_dialog.h"
#include "features/match/end/match_end_manager.h"
#include "features/rewards/booster_manager.h"
#include "model/account/user_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/rooms/match_messages.h"
#include "model/shop/records.h"
#include "ui/fx.h"
#include "ui/toast.h"

namespace {

const int MATCHES_WITHOUT_ADS = 3;  // new players see no offer before
const Vec2 PUNCH{0.2f, 0.2f};

// Trophies can be lost, so they get a plus only above zero: 8 gives "+8", 0 gives "0" and -5 keeps
// its own minus. Other rewards get the plus even at 0.
std::string ToGain(int amount, bool isTrophy) {
  return (isTrophy && amount <= 0 ? "" : "+") + ToShortenedString(amount);
}

}  // namespace

// ShowReward goes through the entries by index, so their order is the order on the screen. The
// pack has to stay first: the second round, over what an ad would raise, starts at entry 1.
MatchEndDialog::MatchEndDialog()
    : mRewards{{nullptr,
                ItemType::NONE,
                {this, "Rewards/CardPack"},
                {this, "Rewards/CardPack/Text"},
                {this, "Rewards/CardPack/Boost"}},
               {&RankedMatchEndData::rewardGem,
                ItemType::NONE,
                {this, "Rewards/Gem"},
                {this, "Rewards/Gem/Text"},
                {this, "Rewards/Gem/Boost"}},
               {&RankedMatchEndData::rewardTrophy,
                ItemType::BOOSTER_TROPHY_2X,
                {this, "Rewards/Trophy"},
                {this, "Rewards/Trophy/Text"},
                {this, "Rewards/Trophy/Boost"}},
               {&RankedMatchEndData::rewardExperience,
                ItemType::BOOSTER_EXP_2X,
                {this, "Rewards/Exp"},
                {this, "Rewards/Exp/Text"},
                {this, "Rewards/Exp/Boost"}},
               {&RankedMatchEndData::rewardVexoPass,
                ItemType::BOOSTER_PASS_2X,
                {this, "Rewards/Pass"},
                {this, "Rewards/Pass/Text"},
                {this, "Rewards/Pass/Boost"}},
               {&RankedMatchEndData::rewardCoin,
                ItemType::NONE,
                {this, "Rewards/Coin"},
                {this, "Rewards/Coin/Text"},
                {this, "Rewards/Coin/Boost"}}} {}

void MatchEndDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(MatchEndManager::EVENT_BOOST_REWARDS_RECEIVED,
     [this](const Ref<RankedMatchEndData>& now, const Ref<RankedMatchEndData>& before) {
       // Compared by identity: the manager raises the very object that this dialog holds, so
       // GetAmount already returns the new amounts here, and the old ones come only from the copy.
       if (now == mRankedMatchEndData) HandleBoost(*now, *before);
     });
  on(MatchEndManager::EVENT_BOOST_FAILED, [this](const Ref<RankedMatchEndData>& match) {
    if (match == mRankedMatchEndData && !mIsClosing) ShowWatchAdButtonIfNeeded();
  });
}

// Needs a ranked match: mRankedMatchEndData is dereferenced without a check, so PrepareRewards
// returns early when it is null.
int MatchEndDialog::GetAmount(const RewardTile& reward) const {
  if (!reward.amount) return mRankedMatchEndData->packetSlot ? 1 : 0;
  return (*mRankedMatchEndData).*reward.amount;
}

// A booster's share is added before the player's eyes. A loss isn't doubled.
void MatchEndDialog::PrepareRewards() {
  btnWatchAdButton->SetVisible(false);
  trRewards->SetActive(mRankedMatchEndData && !mIsFFA);
  if (!mRankedMatchEndData) return;
  for (RewardTile& reward : mRewards) {
    const int amount = GetAmount(reward);
    // A loss is shown too; only a zero hides its tile. The scale of 0 keeps a tile unseen until
    // ShowReward pops it in.
    reward.tile->SetActive(amount != 0);
    reward.tile->SetScale(0);
    // A tile without a stamp keeps isBoosted false, which is what lets ShowBoost dereference the
    // stamp.
    if (reward.boost) {
      reward.boost->SetActive(false);
      reward.isBoosted = BoosterManager::GetInstance()->IsBoosterExists(reward.booster);
    }
    // The amount already contains the booster's share, so half of it is shown until ShowBoost puts
    // in the whole: 20 starts as "+10". A loss of 5 shows as -5 from the start.
    const int shown = reward.isBoosted && amount > 0 ? amount / 2 : amount;
    const bool isTrophy = reward.amount == &RankedMatchEndData::rewardTrophy;
    reward.text->SetText(reward.amount ? ToGain(shown, isTrophy) : std::to_string(shown));
  }
}

// 0 to 5 bring up the tiles, 6 to 10 count what an ad would raise, 11 offers it. What isn't there takes no time.
void MatchEndDialog::ShowReward(int index) {
  // With six tiles the offer is step 11: 6 for the tiles and 5 for the count, which leaves out the
  // pack.
  const int TILES = int(std::size(mRewards)), OFFER = 2 * TILES - 1;
  const Ref<UserStatistics> statistics = GetUser() ? GetUser()->userStatistic : nullptr;
  const bool isNew = !statistics || statistics->totalMatch < MATCHES_WITHOUT_ADS;
  // New players are done after step 5. From the third match on the count and the offer follow.
  if (index > OFFER || (index >= TILES && isNew)) return FinishOpening();

  float seconds = 0.1f;
  if (index == OFFER) {
    // Raised during the count if at least one amount wasn't zero; without it there is nothing to
    // offer and the opening ends at once.
    if (!std::exchange(mIsWatchAdButtonEnabled, false)) return FinishOpening();
    ShowWatchAdButtonIfNeeded();
    seconds = 3;
  } else if (index >= TILES) {
    // Steps 6 to 10 map to entries 1 to 5, from gems to coins. An empty entry goes straight to the
    // next step without a delay.
    if (GetAmount(mRewards[index - TILES + 1]) == 0) return ShowReward(index + 1);
    AudioManager::Play(AudioType::CARD_COUNTER);
    mIsWatchAdButtonEnabled = true;
  } else {
    RewardTile& reward = mRewards[index];
    if (GetAmount(reward) == 0) return ShowReward(index + 1);
    AudioManager::Play(AudioType::CLAIM);
    Fx::PopIn(*reward.tile);
    // Runs beside the chain of steps and doesn't hold it up, so later tiles come up while this one
    // still waits for its stamp.
    if (reward.isBoosted) InvokeDelayedAction(1.5f, [this, &reward] { ShowBoost(reward); });
  }
  // Each step schedules the next one. With all tiles there, that makes 0.6 seconds for the tiles,
  // 0.5 for the count and 3 for the offer, so the opening ends after 4.1 seconds.
  InvokeDelayedAction(seconds, [this, index] { ShowReward(index + 1); });
}

// A stamp takes the number's place for a moment, and leaves all of it.
void MatchEndDialog::ShowBoost(RewardTile& reward) {
  // Called only for a boosted tile. The number shrinks away while the stamp drops in from five
  // times its size.
  Node& stamp = *reward.boost;
  Node& text = reward.text->GetNode();
  GroupFader& fader = *stamp.GetComponent<GroupFader>();
  Tween::Scale(text, 0, 0.2f).Ease(Ease::OUT_QUART);
  stamp.SetActive(true);
  Tween::Scale(stamp, 1, 0.25f).From(Vec2{5, 5}).Ease(Ease::OUT_QUART);
  Tween::Alpha(fader, 1, 0.25f).From(0.f).Ease(Ease::OUT_QUART);
  AudioManager::Play(AudioType::CARD_OPEN);
  InvokeDelayedAction(0.75f, [this, &reward, &stamp, &text] {
    AudioManager::Play(AudioType::CLAIM);
    Tween::Scale(stamp, 0, 0.2f).Ease(Ease::OUT_QUART);
    // Read again at this moment and not captured earlier, so that the text shows what the match
    // holds now.
    reward.text->SetText(ToGain(GetAmount(reward), reward.amount == &RankedMatchEndData::rewardTrophy));
    Tween::Scale(text, 1, 0.2f).Ease(Ease::OUT_BACK);
  });
}

// ---- The ad

void MatchEndDialog::ShowWatchAdButtonIfNeeded() {
  Node& button = btnWatchAdButton->GetNode();
  // Both a failed ad and a failed request lead here, so a button that is already up keeps its
  // pulse.
  if (button.IsActive()) return;
  button.SetActive(true);
  // The pulse is endless; one left over from an earlier showing would work on the same scale as
  // the new one.
  Tween::Kill(button);
  Tween::Scale(button, 1.1f, 0.5f).From(Vec2{1, 1}).Ease(Ease::OUT_BACK).Loops(Tween::ENDLESS, Tween::YOYO);
}

void MatchEndDialog::ShowBoostAd() {
  // Hidden at once, so that a second ad can't be started while this one is pending. It comes back
  // through offerAgain, or through EVENT_BOOST_FAILED when the ad was watched but the request
  // failed.
  btnWatchAdButton->SetVisible(false);
  // The player may have gone on before the ad has ended.
  auto boost = [match = mRankedMatchEndData] { MatchEndManager::GetInstance()->BoostRewards(match); };
  // Holds a handle that is checked first, because the dialog may be gone by then. The toast
  // appears either way.
  auto offerAgain = [dialog = Handle<MatchEndDialog>(*this)] {
    if (dialog && !dialog->mIsClosing) dialog->ShowWatchAdButtonIfNeeded();
    Toast::Show(GetString(StringKey::AD_MANAGER_NO_ADS_MESSAGE));
  };
  AdManager::GetInstance()->ShowRewarded(boost, offerAgain, AdTag::MATCH_END_BOOST_2X);
}

void MatchEndDialog::HandleBoost(const RankedMatchEndData& now, const RankedMatchEndData& before) {
  AudioManager::Play(AudioType::CLAIM);
  for (RewardTile& reward : mRewards) {
    // The pack has no amount to compare, and the null check must come first because the member
    // pointer is used right after it.
    if (!reward.amount || now.*reward.amount == before.*reward.amount) continue;
    PlayAttractorAnimation(*reward.text, before.*reward.amount, now.*reward.amount,
                           reward.amount == &RankedMatchEndData::rewardTrophy);
    // Brings a running animation to its end first, so that the punch starts from the tile's
    // resting scale.
    Tween::Complete(*reward.tile);
    Tween::PunchScale(*reward.tile, PUNCH, 0.2f);
  }
}

void MatchEndDialog::PlayAttractorAnimation(TextView& textView, int oldValue, int newValue, bool isTrophy) {
  // Fractions are cut off on the way, and the sign is worked out anew for each value: trophies
  // from -5 to 3 pass through "0" and end as "+3".
  auto show = [&textView, isTrophy](float value) { textView.SetText(ToGain(int(value), isTrophy)); };
  Tween::Number(textView, float(oldValue), float(newValue), 1, show).OnComplete([&textView] {
    textView.SetColor("#91FF00");
  });
}
