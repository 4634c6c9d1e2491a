#include "features/match/end/match_end_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "features/account/user_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/match/end/match_end_dialog.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/rewards/records.h"
#include "model/rooms/match_messages.h"
#include "ui/dialog_queue_manager.h"

REGISTER_MANAGER(MatchEndManager);

namespace {

// Still to come: each queues its dialog in group 0.
void ShowLeagueUpDialog(const Ref<League>& newLeague) { L::E("LeagueUpDialog is still to come"); }
void ShowLevelUpDialog(const Ref<RankedMatchEndData>& match) { L::E("LevelUpDialog is still to come"); }
void ShowKeepStreakDialog() { L::E("KeepStreakDialog is still to come"); }

}  // namespace

void MatchEndManager::Hear(Ears& on) { on(MatchEndDialog::EVENT_CLOSED, &MatchEndManager::HandleClosed); }

void MatchEndManager::OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                                           const Ref<ScoresData>&) {
  mRankedMatchEndData = rankedMatchEndData;
}

// Only ranked matches have rewards.
void MatchEndManager::HandleClosed(const Ref<RankedMatchEndData>& data) {
  if (!data) return;
  ApplyRewards(*data);
  ShowChanges(data);
}

void MatchEndManager::ApplyRewards(const RankedMatchEndData& data) {
  Inventory& inventory = *GetInventory();
  inventory.gem += data.rewardGem;
  inventory.coin += data.rewardCoin;
  UserManager::GetInstance()->UpdateUser([&](User& user) {
    user.rankedTrophy += data.rewardTrophy;
    user.trophyRoadTrophy += data.rewardTrophy;
    user.maxTrophyRoadTrophy = std::max(user.maxTrophyRoadTrophy, user.trophyRoadTrophy);
    user.totalExperience = data.totalExperience;
    user.currentLevelExperience = data.currentLevelExperience;
    user.nextLevelExperience = data.nextLevelExperience;
    user.leagueId = data.newLeagueId;
    user.level = data.newLevel;
  });
}

void MatchEndManager::ShowChanges(const Ref<RankedMatchEndData>& match) {
  const RankedMatchEndData& data = *match;
  if (data.IsLeagueChanged()) ShowLeagueUpDialog(data.GetNewLeague());
  if (data.IsLevelChanged()) ShowLevelUpDialog(match);
  if (data.levelReward &&
      !std::ranges::all_of(data.levelReward->rewards, [](const auto& r) { return r->isClaimDialogShown; })) {
    for (const Ref<Reward>& reward : data.levelReward->rewards)
      InventoryManager::GetInstance()->ShowRewardDialog(0, reward);
  }
  if (data.isShowKeepStreakDialog) ShowKeepStreakDialog();
  DialogQueueManager& queue = *DialogQueueManager::GetInstance();
  if (data.dailyLeagueUpdatedMultiplierIndex)
    queue.AddAction(
        *this, [] { SendEvent(EVENT_SHOW_DAILY_LEAGUE_MULTIPLIER); }, 2, 0);
  queue.AddAction(*this, {this, &MatchEndManager::FinishRewards}, 0, 0);
}

void MatchEndManager::FinishRewards() {
  SendEvent(EVENT_REWARDS_FINISHED);
  UserManager::GetInstance()->ShowLoginDialogIfNeeded();
}
