#pragma once

#include <optional>

#include "model/record.h"

struct User;

// The league ladder, its seasons and the players' leaderboards.

struct LeagueSeasonReward : Record {
  RECORD(LeagueSeasonReward)
  FIELD(int, id)
  FIELD(int, count)
  FIELD(std::optional<int>, itemId)
  FIELD(std::optional<int>, offerId)
};

struct League : Record {
  RECORD(League)
  FIELD(int, id)  // a LeagueType
  FIELD(int, priority)
  FIELD(int, minTrophy)
  FIELD(int, maxTrophy)
  FIELD(bool, isSubLeague)
  FIELD(List<Ref<LeagueSeasonReward>>, leagueSeasonRewards)
};

struct Season : Record {
  RECORD(Season)
  FIELD(int, id)
  FIELD(int, decreaseTrophyRatio)  // percent of the ranked trophies that its end takes
  FIELD(int64_t, endDate)          // Unix seconds
  FIELD(int, seasonKey)            // grows from season to season
  FIELD(bool, isActive)
};

struct UserSeason : Record {
  RECORD(UserSeason)
  FIELD(Ref<Season>, season)
};

struct UserLeague : Record {
  RECORD(UserLeague)
  FIELD(int, id)
  FIELD(Ref<League>, league)
};

struct UserLeaderboard : Record {
  RECORD(UserLeaderboard)
  FIELD(int, id)
  FIELD(int, rank)         // 1 is the top
  FIELD(Text, regionRank)  // in digits; empty when the player has none
  FIELD(Ref<User>, user)
};

struct GoalLeaderboard : Record {
  RECORD(GoalLeaderboard)
  FIELD(int, id)
  FIELD(int, goalRank)
  FIELD(int, assistRank)
  FIELD(Text, regionGoalRank)  // in digits; empty when the player has none
  FIELD(Text, regionAssistRank)
  FIELD(Ref<User>, user)
};
