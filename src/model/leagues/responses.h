#pragma once

#include "model/response.h"

struct GoalLeaderboard;
struct League;
struct Pass;
struct PassProduct;
struct PassRoadPoint;
struct Season;
struct TrophyRoadBadge;
struct TrophyRoadReward;
struct UserLeaderboard;
struct UserPass;

// The leagues and the boards of players and goals, the season pass and the trophy road.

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

struct GetUserLeaderboardResponse : BaseResponse {
  RECORD(GetUserLeaderboardResponse)
  FIELD(List<Ref<UserLeaderboard>>, leaderboards)
  FIELD(Ref<UserLeaderboard>, leaderboard)  // the player's own row
};

struct GetGoalLeaderboardResponse : BaseResponse {
  RECORD(GetGoalLeaderboardResponse)
  FIELD(List<Ref<GoalLeaderboard>>, goalLeaderboards)
  FIELD(Ref<GoalLeaderboard>, goalLeaderboard)  // the player's own row
};
