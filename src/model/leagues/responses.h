#pragma once

#include "model/response.h"

struct League;
struct Pass;
struct PassProduct;
struct PassRoadPoint;
struct Season;
struct TrophyRoadBadge;
struct TrophyRoadReward;
struct UserPass;

// The leagues, the season pass and the trophy road.

struct GetActiveSeasonResponse : BaseResponse {
  RECORD(GetActiveSeasonResponse)
  FIELD(Ref<Season>, season)
};

struct GetLeaguesResponse : BaseResponse {
  RECORD(GetLeaguesResponse)
  FIELD(List<Ref<League>>, leagues)
};

struct GetPassResponse : BaseResponse {
  RECORD(GetPassResponse)
  FIELD(List<Ref<Pass>>, passes)
  FIELD(List<Ref<PassRoadPoint>>, passRoadPoints)
  FIELD(Ref<UserPass>, userPass)
  FIELD(Ref<PassProduct>, passProduct)
};

struct GetTrophyRoadBadgesResponse : BaseResponse {
  RECORD(GetTrophyRoadBadgesResponse)
  FIELD(List<Ref<TrophyRoadBadge>>, trophyRoadBadges)
};

struct GetTrophyRoadRewardsResponse : BaseResponse {
  RECORD(GetTrophyRoadRewardsResponse)
  FIELD(List<Ref<TrophyRoadReward>>, trophyRoadRewards)
};
