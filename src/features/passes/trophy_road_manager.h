#pragma once

#include "core/controller/base_manager.h"
#include "model/passes/trophy_road_records.h"

struct RankedMatchEndData;

// The road of presents and badges by trophies. What is reached there is never lost again: it counts the most trophies
// that the player has ever had.
class TrophyRoadManager final : public BaseManager<TrophyRoadManager> {
 public:
  // The last one that so many trophies reach; null below the first.
  Ref<TrophyRoadBadge> GetTrophyRoadBadgeByTrophy(int trophy) const;
  Ref<TrophyRoadBadge> GetMyCurrentTrophyRoadBadge() const;

  Ref<TrophyRoadReward> GetTrophyRoadRewardById(int id) const;
  Ref<TrophyRoadReward> GetTrophyRoadPreviousReward(int trophy) const;  // the last one reached
  Ref<TrophyRoadReward> GetTrophyRoadNextReward(int trophy) const;      // null at the road's end
  int GetTrophyRoadClaimableItemCount() const;

  void Hear(Ears& on) override;
  void AssignObjects() override;

 private:
  void TakeBadges(const List<Ref<TrophyRoadBadge>>& badges);
  void TakeRewards(const List<Ref<TrophyRoadReward>>& rewards);
  void FindNewBadge(const Ref<RankedMatchEndData>& match);
};
