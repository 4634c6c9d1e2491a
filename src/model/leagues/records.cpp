/*
 * Works out what the screens need from leagues, seasons and leaderboards. A league finds its name
 * and looks through its LeagueType, and sums its rewards from its own list. The end of a season is
 * read from the server's answer instead, and ranks come from a number or from digits in a text.
 */
#include "model/leagues/records.h"

#include <charconv>

#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/hooks.h"
#include "model/known.h"
#include "model/leagues/types.h"
#include "model/record_table.h"
#include "model/rewards/records.h"
#include "model/rewards/responses.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"

RECORD_TABLE(LeagueSeasonReward, League, Season, UserSeason, UserLeague, UserLeaderboard, GoalLeaderboard)

const LeagueType* League::GetLeagueType() const { return LeagueType::GetById(id); }
const LeagueType* League::GetMainLeagueType() const { return GetLeagueType()->GetMainLeagueType(); }
std::string League::GetName() const { return GetLeagueType()->GetName(); }
std::string League::GetIconName(bool isHighRes) const { return GetLeagueType()->GetIcon(isHighRes); }
std::string League::GetNameColor() const { return GetMainLeagueType()->nameColor; }
int League::GetSubLeagueIndex() const { return GetLeagueType()->subLeagueIndex; }

// Null and NO_LEAGUE both count as none, so it also fits what FindInCatalogue falls back to.
bool IsLeague(const Ref<League>& league) {
  return league && league->GetLeagueType() != LeagueType::NO_LEAGUE;
}

template <class Test>
static int CountRewards(const League& league, Test test) {
  int count = 0;
  for (const Ref<LeagueSeasonReward>& reward : league.leagueSeasonRewards) {
    // Rewards for neither an item nor an offer that is found fail the tests and add nothing.
    if (test(*reward)) count += reward->count;
  }
  return count;
}

static auto IsItem(ItemType type) {
  return [type](const LeagueSeasonReward& reward) {
    Ref<Item> item = reward.GetItem();
    return item && item->type == type;
  };
}

int League::GetGemRewardCount() const { return CountRewards(*this, IsItem(ItemType::GEM)); }
int League::GetCoinRewardCount() const { return CountRewards(*this, IsItem(ItemType::COIN)); }
int League::GetCardPackRewardCount() const {
  return CountRewards(*this, [](const LeagueSeasonReward& reward) {
    Ref<Offer> offer = reward.GetOffer();
    return offer && offer->GetProductType()->IsPack();
  });
}

template <>
Ref<League> FindInCatalogue(int id) {
  Ref<League> league = known.leagues.GetById(id);
  // An unknown id gives the catalogue's entry for NO_LEAGUE.
  return league ? league : known.leagues.GetById(LeagueType::NO_LEAGUE->id);
}

// ---- Seasons

int Season::GetRemainingTimeInDays() const {
  constexpr int SECONDS_PER_DAY = 24 * 60 * 60;
  // The division drops the rest: 86399 seconds left give 0 days, 86400 give 1. Past the end it
  // stays 0 for less than a day, then turns negative.
  return int((endDate - ModelHooks::sNow()) / SECONDS_PER_DAY);
}

// Later items of the same reward aren't counted.
static int CountFirstItem(const Reward& reward) {
  return reward.inventoryItems.empty() ? 0 : reward.inventoryItems[0]->count;
}

// The first reward of the type decides: with coins of 100 and then 50 the result is 100. The
// callers need checkSeasonResponse to be set.
static int CountFirstReward(const CheckSeasonResponse& response, const ProductType* type) {
  for (const Ref<Reward>& reward : response.rewards) {
    if (reward->GetProductType() == type) return CountFirstItem(*reward);
  }
  return 0;
}

int SeasonOverData::GetCoinRewardCount() const {
  return CountFirstReward(*checkSeasonResponse, ProductType::COIN);
}
int SeasonOverData::GetGemRewardCount() const {
  return CountFirstReward(*checkSeasonResponse, ProductType::GEM);
}
int SeasonOverData::GetPackRewardCount() const {
  int count = 0;
  for (const Ref<Reward>& reward : checkSeasonResponse->rewards) {
    const ProductType* type = reward->GetProductType();
    // Packs are added up over all rewards, but each gives just its first item's count.
    if (type && type->IsPack()) count += CountFirstItem(*reward);
  }
  return count;
}

// ---- Boards

int ReadRank(const Text& digits) {
  // Stays -1 when from_chars finds no digits or a number too large for int, since it then leaves
  // the value alone. "12" gives 12.
  int rank = -1;
  const std::string& text = digits;
  std::from_chars(text.data(), text.data() + text.size(), rank);
  return rank;
}

int UserLeaderboard::GetRank(bool isLocal) const { return isLocal ? ReadRank(regionRank) : rank; }
// The assist ranks play no part in this.
int GoalLeaderboard::GetRank(bool isLocal) const { return isLocal ? ReadRank(regionGoalRank) : goalRank; }
