/*
 * Answers what a league is called, how it looks and what its season rewards add up to. Names,
 * icons and colours come from the LeagueType found by the league's id at each call, while the
 * reward counts are summed from the league's own list.
 */
#include "model/league_records.h"

#include "model/item_records.h"
#include "model/item_types.h"
#include "model/product_types.h"
#include "model/progression_types.h"
#include "model/record_table.h"
#include "model/shop_records.h"
#include "model/user_records.h"

RECORD_TABLE(LeagueSeasonReward, League, Season, UserSeason, UserLeague, UserLeaderboard, GoalLeaderboard)

const LeagueType* League::GetLeagueType() const { return LeagueType::GetById(id); }
const LeagueType* League::GetMainLeagueType() const { return GetLeagueType()->GetMainLeagueType(); }
std::string League::GetName() const { return GetLeagueType()->GetName(); }
std::string League::GetIconName(bool isHighRes) const { return GetLeagueType()->GetIcon(isHighRes); }
std::string League::GetNameColor() const { return GetMainLeagueType()->nameColor; }
int League::GetSubLeagueIndex() const { return GetLeagueType()->subLeagueIndex; }

// Sums the counts of the rewards that pass the test, not the number of entries: two gem rewards of
// 50 and 25 give 75.
template <class Test>
static int CountRewards(const League& league, Test test) {
  int count = 0;
  for (const Ref<LeagueSeasonReward>& reward : league.leagueSeasonRewards) {
    if (test(*reward)) count += reward->count;
  }
  return count;
}

static auto IsItem(ItemType type) {
  // The type is captured by value, since the parameter is gone when the test runs.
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
