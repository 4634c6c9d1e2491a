#pragma once

#include <optional>

#include "model/record.h"

struct Pass;
enum class PassType : int;
enum class PriceType : int;

// The season pass: a road of points, each with a reward on the free and on the premium track. Dates are Unix
// seconds.

struct PassRoadPoint : Record {
  RECORD(PassRoadPoint)
  FIELD(int, id)
  FIELD(int, createDate)
  FIELD(int, rewardExperience)  // opens the point's rewards
  FIELD(int, index)
};

struct PassRoadReward : Record {
  RECORD(PassRoadReward)
  FIELD(int, id)
  FIELD(int, count)
  FIELD(bool, isCollected)
  FIELD(int, passRoadPointId)
  FIELD(std::optional<int>, itemId)
  FIELD(std::optional<int>, offerId)
  Pass* pass = nullptr;  // the track that holds it, set when passes arrive
};

// One track.
struct Pass : Record {
  RECORD(Pass)
  FIELD(int, id)
  FIELD(int, endDate)
  FIELD(bool, isEndless)
  FIELD(Text, dialogPrefabKey)
  FIELD(PassType, type)
  FIELD(List<Ref<PassRoadReward>>, passRoadRewards)  // one a point, in their order
};

struct UserPass : Record {
  RECORD(UserPass)
  FIELD(int, experience)
  FIELD(int, passId)  // the free or the premium pass
};

// The premium pass on sale.
struct PassProduct : Record {
  RECORD(PassProduct)
  FIELD(int, id)
  FIELD(PriceType, priceType)
  FIELD(float, price)
  FIELD(Text, analyticsKey)
  FIELD(Text, priceVariants)
};

struct PlayerWinStreak : Record {
  RECORD(PlayerWinStreak)
  FIELD(int, id)
  FIELD(int, winStreak)
};

struct UserWeeklyReward : Record {
  RECORD(UserWeeklyReward)
  FIELD(int, id)
  FIELD(int, lastWonRewardDate)
  FIELD(int, lastWonRewardDay)
  FIELD(int, lastWonRewardWeek)
  FIELD(bool, isGetNextReward)
};
