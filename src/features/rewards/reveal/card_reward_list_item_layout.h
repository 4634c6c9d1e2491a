#pragma once

#include "features/rewards/reveal/card_face.h"
#include "features/rewards/reward_row.h"
#include "model/rewards/rewards.h"
#include "ui/widgets/progress_bar.h"

struct CardPackWatchAndEarnRequest;
struct CardPackWatchAndEarnResponse;

// The cards that a pack holds of one hero or accessory. They are counted into the bar of those that the player has;
// an arrow says that there are enough.
//
// Without cards it is the place of one more, which a watched ad brings. Nobody waits for that one.
class CardRewardListItemLayout final : public RewardRow {
 public:
  static CardRewardListItemLayout& Create(Node& parent, const std::optional<CardReward>& cardReward);

  void PlayIncreaseAnim() override;
  void FinishIncreaseAnimImmediately() override;

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void Refresh();
  bool IsFull() const;
  std::string ToColored(const std::string& text) const;
  void SetProgressValue(int value);
  void CountOn();
  void ShowWhatIsReached(bool isCompletable);
  void Watch();
  void HandleWatched(const CardPackWatchAndEarnRequest& request,
                     const CardPackWatchAndEarnResponse& response);
  void HandleFailed(const Failed<CardPackWatchAndEarnRequest>& failure);

  Child<Node> trCardContent{this, "CardContent"};
  Child<CardLayout> cardLayout{this, "CardLayout"};
  Child<ProgressBar> progressBar{this, "ProgressBar"};
  Child<Image> imgProgressFill{this, "ProgressBar/Fill"}, imgUp{this, "Up"};
  Child<TextView> tvUpgradable{this, "Upgradable"}, tvClaimable{this, "Claimable"},
      tvCompleted{this, "Completed"};
  Child<View> vWatchAndEarn{this, "WatchAndEarn"};

  std::optional<CardReward> mCardReward;
  int mCountedCards = 0;
  Ref<CardPackWatchAndEarnRequest> mRequest;  // on its way
};
