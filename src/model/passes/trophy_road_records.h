#pragma once

#include "model/passes/records.h"

struct TrophyBadgeType;

// The ladder of rewards and badges by the most trophies that a player has ever had.

struct TrophyRoadBadge : Record {
  RECORD(TrophyRoadBadge)
  FIELD(int, id)  // a TrophyBadgeType
  FIELD(int, trophy)

  const TrophyBadgeType* GetBadgeType() const;
};

struct TrophyRoadPoint : Record {
  RECORD(TrophyRoadPoint)
  FIELD(int, id)
  FIELD(int, rewardTrophy)
};

struct TrophyRoadReward : RoadReward {
  RECORD(TrophyRoadReward)
  FIELD(Ref<TrophyRoadPoint>, trophyRoadPoint)

  int GetTrophy() const { return trophyRoadPoint ? trophyRoadPoint->rewardTrophy : 0; }
  bool IsReached() const;  // at the player's best
  bool IsClaimable() const { return IsReached() && !isCollected; }
};
