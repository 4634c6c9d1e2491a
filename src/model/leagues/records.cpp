#include "model/leagues/records.h"

#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/leagues/types.h"
#include "model/record_table.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"

RECORD_TABLE(LeagueSeasonReward, League, Season, UserSeason, UserLeague, UserLeaderboard, GoalLeaderboard)

const LeagueType* League::GetLeagueType() const { return LeagueType::GetById(id); }
const LeagueType* League::GetMainLeagueType() const { return GetLeagueType()->GetMainLeagueType(); }
std::string League::GetName() const { return GetLeagueType()->GetName(); }
std::string League::GetIconName(bool isHighRes) const { return GetLeagueType()->GetIcon(isHighRes); }
std::string League::GetNameColor() const { return GetMainLeagueType()->nameColor; }
int League::GetSubLeagueIndex() const { return GetLeagueType()->subLeagueIndex; }

template <class Test>
static int CountRewards(const League& league, Test test) {
  int count = 0;
  for (const Ref<LeagueSeasonReward>& reward : league.leagueSeasonRewards) {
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
