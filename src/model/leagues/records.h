#pragma once

#include <optional>
#include <string>

#include "model/catalogue.h"
#include "model/record.h"

struct CheckSeasonResponse;
struct Item;
struct LeagueType;
struct Offer;
struct User;

// The league ladder, its seasons and the players' leaderboards.

struct LeagueSeasonReward : Record {
  RECORD(LeagueSeasonReward)
  FIELD(int, id)
  FIELD(int, count)
  FIELD(std::optional<int>, itemId)
  FIELD(std::optional<int>, offerId)

  Ref<Item> GetItem() const { return mItem.Get(itemId); }
  Ref<Offer> GetOffer() const { return mOffer.Get(offerId); }

 private:
  CatalogueEntry<Item> mItem;
  CatalogueEntry<Offer> mOffer;
};

struct League : Record {
  RECORD(League)
  FIELD(int, id)  // a LeagueType
  FIELD(int, priority)
  FIELD(int, minTrophy)
  FIELD(int, maxTrophy)
  FIELD(bool, isSubLeague)
  FIELD(List<Ref<LeagueSeasonReward>>, leagueSeasonRewards)

  const LeagueType* GetLeagueType() const;
  const LeagueType* GetMainLeagueType() const;
  std::string GetName() const;
  std::string GetIconName(bool isHighRes) const;
  std::string GetNameColor() const;  // "#RRGGBB"
  int GetSubLeagueIndex() const;     // 1 to 3; 0 without one

  // What the end of a season brings.
  int GetGemRewardCount() const;
  int GetCoinRewardCount() const;
  int GetCardPackRewardCount() const;
};

// Whether it is one of the ladder.
bool IsLeague(const Ref<League>& league);

// Whose league isn't in the catalogue has none.
template <>
Ref<League> FindInCatalogue(int id);

struct Season : Record {
  RECORD(Season)
  FIELD(int, id)
  FIELD(int, decreaseTrophyRatio)  // percent of the ranked trophies that its end takes
  FIELD(int64_t, endDate)          // Unix seconds
  FIELD(int, seasonKey)            // grows from season to season
  FIELD(bool, isActive)

  int GetRemainingTimeInDays() const;  // whole ones: 0 on the last day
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

// The end of a season, as its dialog shows it.
struct SeasonOverData {
  Ref<League> oldLeague;
  Ref<League> newLeague;
  int oldTrophy = 0;
  int newTrophy = 0;
  Ref<CheckSeasonResponse> checkSeasonResponse;

  // What the answer brings of each; of packs all, of the others the first.
  int GetCoinRewardCount() const;
  int GetGemRewardCount() const;
  int GetPackRewardCount() const;
};

int ReadRank(const Text& digits);  // -1 for none

struct UserLeaderboard : Record {
  RECORD(UserLeaderboard)
  FIELD(int, id)
  FIELD(int, rank)         // 1 is the top
  FIELD(Text, regionRank)  // in digits; empty when the player has none
  FIELD(Ref<User>, user)

  int GetRank(bool isLocal) const;  // in the player's country or the world; -1 without one
};

struct GoalLeaderboard : Record {
  RECORD(GoalLeaderboard)
  FIELD(int, id)
  FIELD(int, goalRank)
  FIELD(int, assistRank)
  FIELD(Text, regionGoalRank)  // in digits; empty when the player has none
  FIELD(Text, regionAssistRank)
  FIELD(Ref<User>, user)

  int GetRank(bool isLocal) const;  // by goals, as above
};
