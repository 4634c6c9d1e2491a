/*
 * Keeps the rewards of one ranked match pending behind mIsWaiting and books them into the user
 * record later. The end of a match raises the flag. The end of the main screen's flights, the
 * start of a game or the next ranked match lowers it through GiveRewards, which books, announces
 * the changes and then runs the actions parked in mLater. A boost takes a second path:
 * BoostRewards remembers the match, and HandleBoost adds the response to it and books that share
 * separately only if the match has been given already.
 */
#include "features/match/end/match_end_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "features/account/login_manager.h"
#include "features/account/user_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/leagues/league_manager.h"
#include "features/main_screen/main_fragment_attractors_layout.h"
#include "model/account/messages.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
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

// Gains are summed, while league, level and experience standings are overwritten, because the
// response carries them as totals. On a match with 8 trophies a boost of 8 makes 16; on an empty
// record the same call leaves just the boost.
void Add(const BoostMatchEndRewardsByAdResponse& boost, RankedMatchEndData& match) {
  match.rewardTrophy += boost.rewardTrophy;
  match.rewardExperience += boost.rewardExp;
  match.rewardCoin += boost.rewardCoin;
  match.rewardGem += boost.rewardGem;
  match.rewardVexoPass += boost.rewardPassExp;
  match.newLeagueId = boost.leagueId;
  match.newLevel = boost.level;
  match.totalExperience = boost.totalExperience;
  match.currentLevelExperience = boost.currentLevelExperience;
  match.nextLevelExperience = boost.nextLevelExperience;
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
  // GiveRewards reads this field and lowers the flag, so both are set only after the match before
  // has been dealt with.
  mRankedMatchEndData = rankedMatchEndData;
  mIsWaiting = true;
}

void MatchEndManager::OnAControllerStart(BaseController& baseController) {
  if (BaseActivity::TypeOf(baseController) == ActivityType::GAME) GiveRewards();
}

void MatchEndManager::HandleSignedIn() {
  // The parked actions are dropped, not run. The last match can still be read through
  // GetRankedMatchEndData, but GetWaitingRewards returns null from here on.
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
  // Lowered before anything is sent, so a repeated call returns here and listeners already find
  // nothing waiting.
  if (!std::exchange(mIsWaiting, false)) return;
  if (InventoryManager::IsThere()) {
    Give(mRankedMatchEndData);
    ShowChanges(mRankedMatchEndData);
  }
  // Runs even without an inventory. The list is emptied first, and an action that calls
  // InvokeAfterRewards is run at once instead of growing the list in mid-loop.
  for (const auto& action : std::exchange(mLater, {})) action();
}

void MatchEndManager::Give(const Ref<RankedMatchEndData>& rewards) {
  SendEvent(EVENT_REWARDS_GIVEN, rewards);
  UserManager::GetInstance()->UpdateUser([&](User& user) {
    user.rankedTrophy += rewards->rewardTrophy;
    user.trophyRoadTrophy += rewards->rewardTrophy;
    user.maxTrophyRoadTrophy = std::max(user.maxTrophyRoadTrophy, user.trophyRoadTrophy);
    // Trophies are differences and are always added, but experience and level are standings: with
    // 1200 on the user and 1150 in the rewards, only the trophies count.
    if (rewards->totalExperience < user.totalExperience) return;  // another match has ended since
    user.totalExperience = rewards->totalExperience;
    user.currentLevelExperience = rewards->currentLevelExperience;
    user.nextLevelExperience = rewards->nextLevelExperience;
    user.leagueId = rewards->newLeagueId;
    user.level = rewards->newLevel;
  });
}

void MatchEndManager::ShowChanges(const Ref<RankedMatchEndData>& match) {
  SendEvent(EVENT_SHOW_CHANGES, match);
  // Added after the event, so that the features have queued their dialogs before it.
  DialogQueueManager::GetInstance()->AddAction(*this, {this, &MatchEndManager::FinishRewards}, 0, 0);
}

void MatchEndManager::FinishRewards() {
  SendEvent(EVENT_REWARDS_FINISHED);
  if (!IsCurrentActivity(ActivityType::GAME)) UserManager::GetInstance()->ShowLoginDialogIfNeeded();
}

// ---- More of them for an ad

void MatchEndManager::BoostRewards(const Ref<RankedMatchEndData>& match) {
  // The response is added to whichever match is remembered here; a second call before it arrives
  // replaces the match.
  mBoostedMatch = match;
  SendApiRequest(std::make_shared<BoostMatchEndRewardsByAdRequest>());
}

void MatchEndManager::HandleBoost(const BoostMatchEndRewardsByAdResponse& boost) {
  const Ref<RankedMatchEndData> match = std::exchange(mBoostedMatch, nullptr);
  if (!match || !InventoryManager::IsThere()) return;
  if (!mLater.empty()) {  // it was fetched before the boost, which is counted here
    mLater.clear();
    SendApiRequest(std::make_shared<Quiet<GetInitDataRequest>>());
  }
  // Copied before Add changes the match in place, since listeners compare the two.
  const Ref<RankedMatchEndData> before = Clone(*match);
  Add(boost, *match);
  if (boost.levelReward)
    match->levelReward = boost.levelReward;  // with those that the match itself has brought

  // A match that still waits takes the boost along when it is given, so booking it here would
  // count it twice. With 8 trophies and a boost of 8, a waiting match gives 16 later; one already
  // given gets a separate record of 8.
  const bool isGiven = match != GetWaitingRewards();
  if (isGiven) {
    auto rewards = std::make_shared<RankedMatchEndData>();
    Add(boost, *rewards);
    Give(rewards);
    LeagueManager::GiveLevelRewards(boost.levelReward,
                                    before->levelReward ? before->levelReward->rewards.size() : 0);
  }
  const User& user = *GetUser();
  UpdatePlayerData data;
  // After Give the user includes the boost. Otherwise the waiting trophies are added on top: 300
  // on the user and 16 waiting are sent as 316.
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
  // Equal experience means that the boost is not in yet: after a match that ended at 1000, a
  // fetched 1000 keeps it pending and 1040 settles it. HandleBoostFailed then finds no match and
  // stays silent.
  const bool isBoosted = mBoostedMatch && response.user && response.user->IsMe() &&
                         response.user->totalExperience > mBoostedMatch->totalExperience;
  if (isBoosted) mBoostedMatch = nullptr;
}

// HandleProfile recognises a boost by its experience alone, so a match without any can't be judged
// and isn't reported as missing.
bool MatchEndManager::IsBoostMissing() const { return mBoostedMatch && mBoostedMatch->rewardExperience > 0; }

void MatchEndManager::HandleBoostFailed() {
  // Cleared before the event, so that a listener may ask for a boost again.
  if (const Ref<RankedMatchEndData> match = std::exchange(mBoostedMatch, nullptr))
    SendEvent(EVENT_BOOST_FAILED, match);
}
