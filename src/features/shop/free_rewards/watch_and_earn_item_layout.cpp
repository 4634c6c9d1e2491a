#include "features/shop/free_rewards/watch_and_earn_item_layout.h"

#include "features/rewards/pictures/reward_item_layout.h"
#include "features/shop/free_rewards/watch_and_earn_manager.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "ui/widgets/view_disabler.h"

REGISTER(WatchAndEarnItemLayout, BaseController);

void WatchAndEarnItemLayout::SetData(const Ref<WatchAndEarnReward>& reward, const UserWatchAndEarn& user,
                                     int index, bool isLast) {
  mReward = reward;
  mIndex = index;
  mCurrentIndex = user.rewardIndex;
  mWatched = index == user.rewardIndex ? user.spentPrice : 0;
  mIsLast = isLast;
  Post({this, &WatchAndEarnItemLayout::Refresh});
}

void WatchAndEarnItemLayout::SetListeners() {
  BaseListItemLayout::SetListeners();
  vContent->SetOnClickAction([] { WatchAndEarnManager::GetInstance()->WatchAdForReward(); });
}

void WatchAndEarnItemLayout::Refresh() {
  const bool isCollected = mIndex < mCurrentIndex, isCurrent = mIndex == mCurrentIndex;
  const ProductType* type = mReward->GetProductType();
  Find<RewardItemLayout>("Content/Offer/Reward")
      .SetData(mReward->GetOffer(), mReward->GetItem(), type ? type : ProductType::NONE, mReward->count);
  imgCard->SetSpriteName(isCollected ? "card_green" : isCurrent ? "card_purp" : "card_black");
  trRim->SetActive(isCurrent);
  trCollected->SetActive(isCollected);
  trClaim->SetActive(!isCollected);
  plPrice->SetRewardedAdPrice(mWatched, mReward->price);
  vContent->SetEnable(isCurrent);
  RefreshMarker();
  // The tile has its pictures in the next frame only.
  InvokeActionInNextFrame(
      [this] {
        auto& disabler = trOffer->EnsureComponent<ViewDisabler>();
        disabler.SetEnabled(false);
        disabler.SetEnabled(mIndex > mCurrentIndex);
      },
      true);
}

void WatchAndEarnItemLayout::RefreshMarker() {
  const bool isCollected = mIndex < mCurrentIndex, isReached = mIndex <= mCurrentIndex;
  trFill->SetActive(isReached);
  trTick->SetActive(isCollected);
  trStar->SetActive(isReached && !isCollected);
  tvNumber->SetVisible(!isReached);
  tvNumber->SetText(std::to_string(mIndex + 1));
  trLineLeft->SetActive(mIndex > 0);
  trLineLeftFill->SetActive(isReached);
  trLineRight->SetActive(!mIsLast);
  trLineRightFill->SetActive(isCollected);
}
