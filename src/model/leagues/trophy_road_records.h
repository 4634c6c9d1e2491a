#pragma once

#include <optional>

#include "model/record.h"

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

struct TrophyRoadReward : Record {
  RECORD(TrophyRoadReward)
  FIELD(int, id)
  FIELD(int, count)
  FIELD(bool, isCollected)
  FIELD(Ref<TrophyRoadPoint>, trophyRoadPoint)
  FIELD(std::optional<int>, itemId)
  FIELD(std::optional<int>, offerId)
};
