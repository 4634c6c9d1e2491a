#include "features/shop/free_rewards/watch_and_earn_dialog.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/tools/date_utils.h"
#include "core/tools/string_key.h"
#include "features/shop/free_rewards/watch_and_earn_manager.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"

REGISTER(WatchAndEarnDialog, BaseDialog);

void WatchAndEarnDialog::Show(BaseActivity& activity) {
  DialogQueueManager::GetInstance()->AddDialog<WatchAndEarnDialog>(activity);
}

void WatchAndEarnDialog::Hear(Ears& on) {
  BaseDialog::Hear(on);
  on(WatchAndEarnManager::EVENT_USER_WATCH_AND_EARN_CHANGED, &WatchAndEarnDialog::TakeLadder);
  on(WatchAndEarnManager::EVENT_AD_WATCHED, &WatchAndEarnDialog::CountAd);
}

void WatchAndEarnDialog::PrepareUi() {
  BaseDialog::PrepareUi();
  SetCancelable(true);
  rvSteps->SetAdapter(mAdapter);
  TakeLadder();
  // It begins with the last step that is done.
  if (const auto& user = known.userWatchAndEarn) rvSteps->JumpToDataIndex(std::max(0, user->rewardIndex - 1));
}

void WatchAndEarnDialog::TakeLadder() {
  mRewards = WatchAndEarnManager::GetInstance()->GetCurrentRewards();
  rvSteps->NotifyDataSetChanged();
  InvokeRepeatingAction(1, {this, &WatchAndEarnDialog::RefreshRestartTime}, true);
}

// At once. The servers' count takes its place; one that never reaches them doesn't add up.
void WatchAndEarnDialog::CountAd() {
  UserWatchAndEarn& user = *known.userWatchAndEarn;
  if (!user.IsClaimable(int(mRewards.size()))) return;
  user.spentPrice = std::min(user.spentPrice + 1, mRewards[size_t(user.rewardIndex)]->price);
  rvSteps->NotifyDataSetChanged();
}

void WatchAndEarnDialog::RefreshRestartTime() {
  const auto& user = known.userWatchAndEarn;
  const bool isRunning = user && user->GetRestartDuration() > 0;
  trRestartTime->SetActive(isRunning);
  if (isRunning)
    tvRestartTime->SetString(StringKey::WATCH_AND_EARN_DIALOG_RESTART_TIME,
                             DateUtils::GetRemainingTimeStringByDuration(user->GetRestartDuration()));
}

void WatchAndEarnDialog::Adapter::BindView(Cell& cell, int dataIndex) {
  const auto& user = known.userWatchAndEarn;
  if (user)
    static_cast<WatchAndEarnItemLayout&>(cell).SetData(mItems[size_t(dataIndex)], *user, dataIndex,
                                                       dataIndex == GetCount() - 1);
}
