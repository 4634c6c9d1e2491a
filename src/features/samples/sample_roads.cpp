/*
 * Fills the trophy road and the season pass with steps that take their presents in turn from one
 * table. AddPresents registers an item and an offer for each row under the same id, and MakeReward
 * then points a step at one of the two. The catalogue must come before the presents, which borrow
 * heroes and accessories from it, and the presents before the roads, which refer to them by id.
 * Both roads reach the program as responses from the backend.
 */
#include "features/samples/sample_roads.h"

#include "core/controller/telling.h"
#include "core/tools/date_utils.h"
#include "features/samples/sample_rewards.h"
#include "features/samples/sample_world.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/known.h"
#include "model/leagues/requests.h"
#include "model/leagues/responses.h"
#include "model/leagues/types.h"
#include "model/passes/trophy_road_records.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/types.h"

namespace {

// STEP is the distance between two steps on both roads, and ids from FIRST_ID on belong to the
// presents, in the order of the table.
const int STEP = 50, FIRST_ID = 7000;

// A row is either an item or an offer: where offer is not NONE, the item type is NONE and the
// reward leads to the offer. Rows may be added freely, since ids and the turn follow from position
// and size.
const struct {
  ItemType item;
  const char* key;
  int count;
  OfferType offer = OfferType::NONE;
} PRESENTS[] = {
    {ItemType::COIN, "coin", 300},
    {ItemType::GEM, "gem", 15},
    {ItemType::NONE, "", 1, OfferType::CHARACTER_PACK_REGULAR},
    {ItemType::GOAL_CELEBRATION, "gc_fireworks", 1},
    {ItemType::BALL, "ball_comet", 1},
    {ItemType::EMOJI, "emoji_cool_1", 1},
    {ItemType::NONE, "", 2, OfferType::CHARACTER_PACK_LARGE},
    {ItemType::HERO, "hero_sola", 1},
    {ItemType::HERO_CARD, "hero_knox", 8},
    {ItemType::NONE, "", 1, OfferType::BALL_PACK_RARE},
    {ItemType::GOAL_EXPLOSION, "ge_fire", 1},
    {ItemType::NONE, "", 1, OfferType::BOOSTER_TROPHY_2X},
    {ItemType::SCORE_BANNER, "sb_fire", 1},
    {ItemType::ACCESSORY, "glasses_round", 1},
    {ItemType::NONE, "", 1, OfferType::CHARACTER_PACK_MEGA},
    {ItemType::GOAL_EMOJI, "goal_emoji_roar", 1},
    {ItemType::CASH, "cash", 10},
    {ItemType::NONE, "", 1, OfferType::ACCESSORY_PACK_SMALL},
    {ItemType::BALL_TRAIL, "bt_fire", 1},
    {ItemType::NONE, "", 1, OfferType::EMOJI_PACK_COOL},
    {ItemType::NO_ADS, "remove_ads", 1},
    {ItemType::COIN, "coin", 12500},
};

void AddPresents() {
  int id = FIRST_ID;
  for (const auto& [type, key, count, offerType] : PRESENTS) {
    auto item = std::make_shared<Item>();
    item->id = id;
    item->type = type;
    item->key = key;
    item->rarity = RarityType::RARE;
    item->isPrefab = type == ItemType::GOAL_EMOJI;
    // An item with the same key in the catalogue lends its hero or accessory. A hero's card will
    // do as well, since card and hero share one Hero object; "glasses_round" finds its accessory
    // through the card.
    for (const Ref<Item>& other : known.items.GetAll()) {
      if (other->key != item->key) continue;
      item->hero = other->hero;
      item->accessory = other->accessory;
    }
    known.items.AddUnlisted(item);
    auto offer = std::make_shared<Offer>();
    // Item and offer take the same number, so the id may only be raised here, after both have used
    // it.
    offer->id = id++;
    offer->type = offerType;
    offer->offerItems = {std::make_shared<OfferItem>()};
    offer->offerItems.front()->duration = 3600;
    known.offers.AddUnlisted(offer);
  }
}

// The table starts over after its 22 rows: present 24 is row 2, an offer, so offerId becomes 7002
// and itemId stays unset. The template serves both roads, whose rewards are different types with
// the same fields.
template <class Reward>
Ref<Reward> MakeReward(int id, int present, bool isCollected) {
  const int index = present % int(std::size(PRESENTS));
  auto reward = std::make_shared<Reward>();
  reward->id = id;
  reward->count = PRESENTS[index].count;
  reward->isCollected = isCollected;
  (PRESENTS[index].offer == OfferType::NONE ? reward->itemId : reward->offerId) = FIRST_ID + index;
  return reward;
}

void FillTrophyRoad(const SampleRoads& roads) {
  GetUser()->trophyRoadTrophy = roads.trophy;
  GetUser()->maxTrophyRoadTrophy = roads.maxTrophy;
  auto badges = std::make_shared<GetTrophyRoadBadgesResponse>();
  for (const TrophyBadgeType* type : TrophyBadgeType::ALL) {
    badges->trophyRoadBadges.push_back(std::make_shared<TrophyRoadBadge>());
    badges->trophyRoadBadges.back()->id = type->id;
    // Badges lie three steps apart: id 1 at 0 trophies, id 2 at 150, id 3 at 300.
    badges->trophyRoadBadges.back()->trophy = 3 * STEP * (type->id - 1);
  }
  HearFromBackend<GetTrophyRoadBadgesRequest>(badges);
  auto rewards = std::make_shared<GetTrophyRoadRewardsResponse>();
  // A step counts as fetched only if the one after it is reached as well, which leaves the last
  // reached present waiting. With a maximum of 1440, the step at 1350 is fetched, as 1400 is
  // reached, but the one at 1400 is not, as 1450 is still ahead. The highest trophy count decides,
  // not the present one.
  for (int i = 0; i < roads.steps; i++) {
    auto reward =
        MakeReward<TrophyRoadReward>(i + 1, i, roads.isFetched && STEP * (i + 2) <= roads.maxTrophy);
    reward->trophyRoadPoint = std::make_shared<TrophyRoadPoint>();
    reward->trophyRoadPoint->rewardTrophy = STEP * (i + 1);
    rewards->trophyRoadRewards.push_back(reward);
  }
  HearFromBackend<GetTrophyRoadRewardsRequest>(rewards);
}

void FillPass(const SampleRoads& roads) {
  auto response = std::make_shared<GetPassResponse>();
  response->userPass = std::make_shared<UserPass>();
  response->userPass->experience = roads.passPoints;
  // These are the ids that the two passes get below.
  response->userPass->passId = roads.isPassPremium ? 2 : 1;
  response->passProduct = std::make_shared<PassProduct>();
  response->passProduct->priceType = PriceType::GEM;
  response->passProduct->price = 490;
  for (PassType type : {PassType::FREE, PassType::PREMIUM}) {
    const bool isFree = type == PassType::FREE;
    auto pass = std::make_shared<Pass>();
    pass->id = isFree ? 1 : 2;
    pass->type = type;
    // 12 days, 4 hours and one minute from now; the extra minute keeps the time left from dropping
    // below 12 days and 4 hours at once.
    pass->endDate = int(DateUtils::GetEpochTimeSec()) + (12 * 24 + 4) * 3600 + 60;
    pass->dialogPrefabKey = "PassOffer";
    for (int i = 0; i < roads.steps; i++) {
      // Step i lies at 50 * i points, so this again asks for the step after it. With 385 points
      // the one at 300 is fetched and the one at 350 waits. Premium presents stay unfetched unless
      // the player has that pass.
      const bool isCollected =
          roads.isFetched && (isFree || roads.isPassPremium) && STEP * (i + 1) <= roads.passPoints;
      // Reward ids start at 1000 for the free pass and 2000 for the premium one, so they stay
      // apart up to 1000 steps. Premium is two presents ahead, so that the two sides of a step
      // differ.
      pass->passRoadRewards.push_back(
          MakeReward<PassRoadReward>(1000 * pass->id + i, isFree ? i : i + 2, isCollected));
      // Both passes refer to the same points, whose ids are given out from 1 below.
      pass->passRoadRewards.back()->passRoadPointId = i + 1;
    }
    response->passes.push_back(pass);
  }
  for (int i = 0; i < roads.steps; i++) {
    auto point = std::make_shared<PassRoadPoint>();
    point->id = point->index = i + 1;
    // The first point needs nothing, unlike the trophy road, whose first step is at 50.
    point->rewardExperience = STEP * i;
    response->passRoadPoints.push_back(point);
  }
  HearFromBackend<GetPassRequest>(response);
}

}  // namespace

void FillSampleRoads(const SampleRoads& roads) {
  FillSampleCatalogue();
  AddPresents();
  FillTrophyRoad(roads);
  FillPass(roads);
}
