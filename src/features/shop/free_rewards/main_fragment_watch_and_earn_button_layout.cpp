#include "features/shop/free_rewards/main_fragment_watch_and_earn_button_layout.h"

#include "core/controller/ears.h"
#include "features/match/end/match_end_manager.h"
#include "features/shop/free_rewards/watch_and_earn_dialog.h"
#include "features/shop/free_rewards/watch_and_earn_manager.h"
#include "model/known.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"

REGISTER(MainFragmentWatchAndEarnButtonLayout, MainButton);

void MainFragmentWatchAndEarnButtonLayout::Hear(Ears& on) {
  MainButton::Hear(on);
  on(WatchAndEarnManager::EVENT_USER_WATCH_AND_EARN_CHANGED, &MainFragmentWatchAndEarnButtonLayout::Refresh);
  on(MatchEndManager::EVENT_REWARDS_FINISHED, &MainFragmentWatchAndEarnButtonLayout::HandleRewardsFinished);
}

void MainFragmentWatchAndEarnButtonLayout::SetListeners() {
  MainButton::SetListeners();
  SetOnClickAction([this] { WatchAndEarnDialog::Show(*GetActivity()); });
}

void MainFragmentWatchAndEarnButtonLayout::PrepareUi() {
  MainButton::PrepareUi();
  const auto match = MatchEndManager::GetInstance()->GetWaitingRewards();
  mIsWaitingForEntrance = match && IsWatchAndEarnActivatedBy(*match);
  Refresh();
}

void MainFragmentWatchAndEarnButtonLayout::Refresh() {
  const WatchAndEarnManager& manager = *WatchAndEarnManager::GetInstance();
  Tween::Kill(*trIcon);
  trIcon->SetRotation(0);
  CancelRepeatingAction({this, &MainFragmentWatchAndEarnButtonLayout::AnimateIcon});
  SetVisible(known.userWatchAndEarn && !mIsWaitingForEntrance);
  if (!manager.IsClaimable()) return SetDisabledBg();
  SetEnabledBg();
  InvokeRepeatingAction(ICON_ANIMATION_INTERVAL, {this, &MainFragmentWatchAndEarnButtonLayout::AnimateIcon},
                        true);
}

void MainFragmentWatchAndEarnButtonLayout::AnimateIcon() {
  shIcon->PlayOnce();
  Tween::Kill(*trIcon);
  trIcon->SetRotation(0);
  Tween::ShakeRotation(*trIcon, 50, 1, 5, 20);
}

void MainFragmentWatchAndEarnButtonLayout::HandleRewardsFinished() {
  if (!std::exchange(mIsWaitingForEntrance, false)) return;
  auto enter = [this] {
    Refresh();
    if (known.userWatchAndEarn) Enter();
  };
  DialogQueueManager::GetInstance()->AddAction(*this, enter, MOMENT, 0);
}
