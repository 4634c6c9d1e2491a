/*
 * Keeps the badges and rewards of the trophy road in known and answers questions about them by
 * trophy count. Badges come from the local cache first and are replaced there and in known when a
 * response brings them; rewards come from responses and are sorted on arrival. After a match
 * FindNewBadge writes its result into the match data, where the show event reads it, so the
 * rewards event has to come first.
 */
#include "features/passes/trophy_road_manager.h"

#include <algorithm>

#include "common/find_or_null.h"
#include "core/controller/ears.h"
#include "core/device/local_cached_data_manager.h"
#include "features/match/end/match_end_manager.h"
#include "features/passes/trophy_road_badge_up_dialog.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/leagues/responses.h"
#include "model/rooms/match_messages.h"
#include "model/start/responses.h"
#include "ui/activity_type.h"
#include "ui/base_activity.h"

REGISTER_MANAGER(TrophyRoadManager);

void TrophyRoadManager::AssignObjects() {
  BaseManager::AssignObjects();
  // Gives the road its badges before a response has arrived.
  known.trophyRoadBadges = LocalCachedDataManager::GetInstance()->GetTrophyRoadBadges();
}

void TrophyRoadManager::Hear(Ears& on) {
  on([this](const GetInitDataResponse& response) {
    // A null list leaves what is known untouched, so cached badges outlive a response without
    // them.
    if (!response.trophyRoadBadges.IsNull()) TakeBadges(response.trophyRoadBadges);
    if (!response.trophyRoadRewards.IsNull()) TakeRewards(response.trophyRoadRewards);
  });
  on([this](const GetTrophyRoadBadgesResponse& response) { TakeBadges(response.trophyRoadBadges); });
  on([this](const GetTrophyRoadRewardsResponse& response) { TakeRewards(response.trophyRoadRewards); });
  on(MatchEndManager::EVENT_REWARDS_GIVEN, &TrophyRoadManager::FindNewBadge);
  on(MatchEndManager::EVENT_SHOW_CHANGES, [](const Ref<RankedMatchEndData>& match) {
    // During a match nothing opens, and the flag on the match data stays as it is.
    if (match->isNeedToShowTrophyRoadBadgeUpDialog && !IsCurrentActivity(ActivityType::GAME))
      TrophyRoadBadgeUpDialog::Show(*GetCurrentActivity(), match->newTrophyRoadBadge);
  });
}

void TrophyRoadManager::TakeBadges(const List<Ref<TrophyRoadBadge>>& badges) {
  known.trophyRoadBadges = badges;
  LocalCachedDataManager::GetInstance()->SetTrophyRoadBadges(badges);
}

void TrophyRoadManager::TakeRewards(const List<Ref<TrophyRoadReward>>& rewards) {
  known.trophyRoadRewards = rewards;
  // Looking up the previous and the next reward relies on rising trophies. The stable sort keeps
  // rewards with equal trophies in the order they came.
  std::ranges::stable_sort(known.trophyRoadRewards, {},
                           [](const auto& reward) { return reward->GetTrophy(); });
}

// ---- Badges

Ref<TrophyRoadBadge> TrophyRoadManager::GetTrophyRoadBadgeByTrophy(int trophy) const {
  // The last badge within reach wins, so the list has to rise by trophies. With badges at 100, 300
  // and 600, a count of 450 gives the one at 300.
  Ref<TrophyRoadBadge> reached;
  for (const Ref<TrophyRoadBadge>& badge : known.trophyRoadBadges) {
    if (badge->trophy <= trophy) reached = badge;
  }
  return reached;
}

Ref<TrophyRoadBadge> TrophyRoadManager::GetMyCurrentTrophyRoadBadge() const {
  return GetUser() ? GetTrophyRoadBadgeByTrophy(GetUser()->maxTrophyRoadTrophy) : nullptr;
}

void TrophyRoadManager::FindNewBadge(const Ref<RankedMatchEndData>& match) {
  // With badges at 400 and 500, a best of 490, 480 now and 30 won, this gives 510 and so the badge
  // at 500, which is new. With 5 won it is 485, the best of 490 counts, and nothing is shown. The
  // user's figures must not include this match yet.
  const int trophy = GetUser()->trophyRoadTrophy + match->rewardTrophy;
  match->newTrophyRoadBadge = GetTrophyRoadBadgeByTrophy(std::max(GetUser()->maxTrophyRoadTrophy, trophy));
  match->isNeedToShowTrophyRoadBadgeUpDialog =
      match->newTrophyRoadBadge && match->newTrophyRoadBadge != GetMyCurrentTrophyRoadBadge();
}

// ---- Rewards

Ref<TrophyRoadReward> TrophyRoadManager::GetTrophyRoadRewardById(int id) const {
  return FindOrNull(known.trophyRoadRewards, id, [](const auto& reward) { return reward->id; });
}

Ref<TrophyRoadReward> TrophyRoadManager::GetTrophyRoadPreviousReward(int trophy) const {
  // For rewards at 100, 200 and 300, a count of 200 gives the one at 200 here and the one at 300
  // from GetTrophyRoadNextReward.
  Ref<TrophyRoadReward> previous;
  for (const Ref<TrophyRoadReward>& reward : known.trophyRoadRewards) {
    if (reward->GetTrophy() <= trophy) previous = reward;
  }
  return previous;
}

Ref<TrophyRoadReward> TrophyRoadManager::GetTrophyRoadNextReward(int trophy) const {
  return FindOrNull(known.trophyRoadRewards,
                    [=](const auto& reward) { return reward->GetTrophy() > trophy; });
}

int TrophyRoadManager::GetTrophyRoadClaimableItemCount() const {
  return int(std::ranges::count_if(known.trophyRoadRewards,
                                   [](const auto& reward) { return reward->IsClaimable(); }));
}
