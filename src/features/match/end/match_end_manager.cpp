#include "features/match/end/match_end_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "features/account/login_manager.h"
#include "features/account/user_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/leagues/league_up_dialog.h"
#include "features/leagues/level_up_dialog.h"
#include "features/main_screen/main_fragment_attractors_layout.h"
#include "features/passes/pass_manager.h"
#include "features/passes/trophy_road_badge_up_dialog.h"
#include "features/passes/trophy_road_manager.h"
#include "features/shop/pack_slots/pack_slot_manager.h"
#include "model/account/messages.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/leagues/records.h"
#include "model/passes/trophy_road_records.h"
#include "model/rewards/records.h"
#include "model/rooms/match_messages.h"
#include "model/shop/requests.h"
#include "model/shop/responses.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"

REGISTER_MANAGER(MatchEndManager);

namespace {

// Still to come: each queues its dialog in group 0.
void ShowKeepStreakDialog() { L::E("KeepStreakDialog is still to come"); }

size_t CountRewards(const Ref<LevelUpReward>& levelReward) {
  return levelReward ? levelReward->rewards.size() : 0;
}

}  // namespace

void MatchEndManager::Hear(Ears& on) {
  on(MainFragmentAttractorsLayout::EVENT_ALL_ANIMATIONS_FINISHED, &MatchEndManager::HandleFlightsFinished);
  on(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED, &MatchEndManager::HandleSignedIn);
  on(&MatchEndManager::HandleBoost);
  on(&MatchEndManager::HandleProfile);
  on([this](const Failed<BoostMatchEndRewardsByAdRequest>&) { HandleBoostFailed(); });
}

void MatchEndManager::OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                                           const Ref<ScoresData>&) {
  GiveRewards();  // of the match before, if they were never shown
  mRankedMatchEndData = rankedMatchEndData;
  mIsWaiting = true;
}

void MatchEndManager::OnAControllerStart(BaseController& baseController) {
  if (BaseActivity::TypeOf(baseController) == ActivityType::GAME) GiveRewards();
}

void MatchEndManager::HandleSignedIn() {
  mIsWaiting = false;
  mBoostedMatch = nullptr;
  mLater.clear();
}

void MatchEndManager::InvokeAfterRewards(const std::function<void()>& action) {
  mIsWaiting ? mLater.push_back(action) : action();
}

// ---- They become the player's

void MatchEndManager::HandleFlightsFinished() { mIsWaiting ? GiveRewards() : FinishRewards(); }

void MatchEndManager::GiveRewards() {
  if (!std::exchange(mIsWaiting, false)) return;
  if (InventoryManager::IsThere()) {
    FindNewBadge(*mRankedMatchEndData);
    AddToUser(*mRankedMatchEndData);
    ShowChanges(mRankedMatchEndData);
  }
  for (const auto& action : std::exchange(mLater, {})) action();
}

void MatchEndManager::FindNewBadge(RankedMatchEndData& data) {
  const TrophyRoadManager& road = *TrophyRoadManager::GetInstance();
  const int trophy = GetUser()->trophyRoadTrophy + data.rewardTrophy;
  data.newTrophyRoadBadge = road.GetTrophyRoadBadgeByTrophy(std::max(GetUser()->maxTrophyRoadTrophy, trophy));
  data.isNeedToShowTrophyRoadBadgeUpDialog =
      data.newTrophyRoadBadge && data.newTrophyRoadBadge != road.GetMyCurrentTrophyRoadBadge();
}

void MatchEndManager::AddToUser(const RankedMatchEndData& data) {
  Inventory& inventory = *GetInventory();
  inventory.AddTo(&Inventory::gem, data.rewardGem);
  inventory.AddTo(&Inventory::coin, data.rewardCoin);
  PassManager::GetInstance()->AddExperience(data.rewardVexoPass);
  if (data.packetSlot && !data.isSlotFull)
    PackSlotManager::GetInstance()->AddCardPackSlotFromMatchEndReward(data.packetSlot);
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

// The first of them may be the player's already.
void MatchEndManager::GiveLevelRewards(const Ref<LevelUpReward>& levelReward, size_t givenCount) {
  for (size_t i = givenCount; i < CountRewards(levelReward); i++)
    InventoryManager::GetInstance()->ShowRewardDialog(0, levelReward->rewards[i]);
}

void MatchEndManager::ShowChanges(const Ref<RankedMatchEndData>& match) {
  const RankedMatchEndData& data = *match;
  const bool isOverMatch = IsCurrentActivity(ActivityType::GAME);
  if (data.IsLeagueChanged() && data.GetNewLeague() && !isOverMatch)
    LeagueUpDialog::Show(*GetCurrentActivity(), data.GetNewLeague());
  if (data.IsLevelChanged() && !isOverMatch) LevelUpDialog::Show(*GetCurrentActivity(), match);
  if (data.levelReward &&
      !std::ranges::all_of(data.levelReward->rewards, [](const auto& r) { return r->isClaimDialogShown; }))
    GiveLevelRewards(data.levelReward);
  DialogQueueManager& queue = *DialogQueueManager::GetInstance();
  if (!isOverMatch) {
    if (data.isNeedToShowTrophyRoadBadgeUpDialog)
      TrophyRoadBadgeUpDialog::Show(*GetCurrentActivity(), data.newTrophyRoadBadge);
    if (data.isShowKeepStreakDialog) ShowKeepStreakDialog();
    if (data.dailyLeagueUpdatedMultiplierIndex)
      queue.AddAction(
          *this, [] { SendEvent(EVENT_SHOW_DAILY_LEAGUE_MULTIPLIER); }, 2, 0);
  }
  queue.AddAction(*this, {this, &MatchEndManager::FinishRewards}, 0, 0);
}

void MatchEndManager::FinishRewards() {
  SendEvent(EVENT_REWARDS_FINISHED);
  if (!IsCurrentActivity(ActivityType::GAME)) UserManager::GetInstance()->ShowLoginDialogIfNeeded();
}

// ---- More of them for an ad

void MatchEndManager::BoostRewards(const Ref<RankedMatchEndData>& match) {
  mBoostedMatch = match;
  SendApiRequest(std::make_shared<BoostMatchEndRewardsByAdRequest>(), false, false);
}

void MatchEndManager::HandleBoost(const BoostMatchEndRewardsByAdResponse& boost) {
  const Ref<RankedMatchEndData> match = std::exchange(mBoostedMatch, nullptr);
  if (!match || !InventoryManager::IsThere()) return;
  const Ref<RankedMatchEndData> before = Clone(*match);
  match->rewardTrophy += boost.rewardTrophy;
  match->rewardExperience += boost.rewardExp;
  match->rewardCoin += boost.rewardCoin;
  match->rewardGem += boost.rewardGem;
  match->rewardVexoPass += boost.rewardPassExp;
  match->newLeagueId = boost.leagueId;
  match->newLevel = boost.level;
  match->totalExperience = boost.totalExperience;
  match->currentLevelExperience = boost.currentLevelExperience;
  match->nextLevelExperience = boost.nextLevelExperience;
  if (boost.levelReward)
    match->levelReward = boost.levelReward;  // with those that the match itself has brought

  const bool isGiven = match != GetWaitingRewards();
  if (isGiven) AddBoostToUser(boost, CountRewards(before->levelReward));
  const User& user = *GetUser();
  UpdatePlayerData data;
  data.trophy = user.rankedTrophy + (isGiven ? 0 : match->rewardTrophy);
  data.leagueId = isGiven ? user.leagueId : match->newLeagueId;
  data.level = isGiven ? user.level : match->newLevel;
  data.totalExperience = isGiven ? user.totalExperience : match->totalExperience;
  SendMediatorSocketData(data);
  SendEvent(EVENT_BOOST_REWARDS_RECEIVED, match, before);
}

// Before the failure of a boost is told, the player has been fetched. Who has more experience than the match brought
// has the boost, too: it comes with all that was fetched.
void MatchEndManager::HandleProfile(const GetProfileResponse& response) {
  const bool isBoosted = mBoostedMatch && response.user && response.user->IsMe() &&
                         response.user->totalExperience > mBoostedMatch->totalExperience;
  if (isBoosted) mBoostedMatch = nullptr;
}

void MatchEndManager::HandleBoostFailed() {
  if (const Ref<RankedMatchEndData> match = std::exchange(mBoostedMatch, nullptr))
    SendEvent(EVENT_BOOST_FAILED, match);
}

void MatchEndManager::AddBoostToUser(const BoostMatchEndRewardsByAdResponse& boost, size_t givenCount) {
  Inventory& inventory = *GetInventory();
  inventory.AddTo(&Inventory::gem, boost.rewardGem);
  inventory.AddTo(&Inventory::coin, boost.rewardCoin);
  PassManager::GetInstance()->AddExperience(boost.rewardPassExp);
  UserManager::GetInstance()->UpdateUser([&](User& user) {
    user.rankedTrophy += boost.rewardTrophy;
    user.trophyRoadTrophy += boost.rewardTrophy;
    user.maxTrophyRoadTrophy = std::max(user.maxTrophyRoadTrophy, user.trophyRoadTrophy);
    if (boost.totalExperience < user.totalExperience) return;  // another match has ended since
    user.totalExperience = boost.totalExperience;
    user.currentLevelExperience = boost.currentLevelExperience;
    user.nextLevelExperience = boost.nextLevelExperience;
    user.leagueId = boost.leagueId;
    user.level = boost.level;
  });
  GiveLevelRewards(boost.levelReward, givenCount);
}
