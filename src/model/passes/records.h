#pragma once

#include <optional>

#include "model/catalogue.h"
#include "model/record.h"

struct Item;
struct Offer;
struct ProductType;
enum class PassType : int;
enum class PriceType : int;

// A present on a road.
struct RoadReward : Record {
  RECORD(RoadReward)
  FIELD(int, id)
  FIELD(int, count)
  FIELD(bool, isCollected)
  FIELD(std::optional<int>, itemId)
  FIELD(std::optional<int>, offerId)

  Ref<Item> GetItem() const { return mItem.Get(itemId); }
  Ref<Offer> GetOffer() const { return mOffer.Get(offerId); }
  const ProductType* GetProductType() const;  // the item's, if it has one

 private:
  CatalogueEntry<Item> mItem;
  CatalogueEntry<Offer> mOffer;
};

// The season pass: a road of points, each with a reward on the free and on the premium track. Dates are Unix
// seconds.

struct PassRoadPoint : Record {
  RECORD(PassRoadPoint)
  FIELD(int, id)
  FIELD(int, createDate)
  FIELD(int, rewardExperience)  // opens the point's rewards
  FIELD(int, index)
};

struct PassRoadReward : RoadReward {
  RECORD(PassRoadReward)
  FIELD(int, passRoadPointId)
  PassType passType{};  // of the track that holds it, set when passes arrive
};

// One track.
struct Pass : Record {
  RECORD(Pass)
  FIELD(int, id)
  FIELD(int, endDate)
  FIELD(bool, isEndless)
  FIELD(Text, dialogPrefabKey)  // the template of what its offer shows
  FIELD(PassType, type)
  FIELD(List<Ref<PassRoadReward>>, passRoadRewards)  // one a point, in their order

  std::string GetRemainingTime() const;  // at least an hour
};

struct UserPass : Record {
  RECORD(UserPass)
  FIELD(int, experience)
  FIELD(int, passId)  // the free or the premium pass

  Ref<Pass> GetPass() const { return FindInCatalogue<Pass>(passId); }
  PassType GetPassType() const;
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
