/*
 * Reads rewards from JSON and checks what their getters derive: single cards, card progress,
 * product type, currencies, heroes and cosmetics, plus the totals of a league's season. The
 * fixture fills the shared catalogue that item, offer and box ids are looked up in, and Own adds
 * to the shared user's inventory. Getters work their answer out from that state at the time of the
 * call, so the same reward gives other results after Own or after a change of level. A test must
 * therefore change the state first and then call the getter again.
 */
#include "model/collection/item_types.h"
#include "model/leagues/types.h"
#include "model/rewards/records.h"
#include "model/rewards/rewards.h"
#include "model/shop/product_types.h"
#include "model/shop/types.h"
#include "tests/support/catalogue_test.h"

namespace {

class RewardTest : public CatalogueTest {
 protected:
  // Item 1 is a hero's card and item 3 the hero; 2 and 4 are an accessory's.
  RewardTest() {
    Add<Item>(R"({"id":1,"type":77,"rarity":5,"hero":{"id":100}})");
    Add<Item>(R"({"id":2,"type":78,"rarity":1,"accessory":{"id":200,"requiredCardCount":4}})");
    Add<Item>(R"({"id":3,"type":75,"rarity":5,"hero":{"id":100}})");
    Add<Item>(R"({"id":4,"type":76,"rarity":1,"accessory":{"id":200,"requiredCardCount":4}})");
    // A second hero of lower rarity, with no rows among the hero levels below; the sorting test
    // needs it beside hero 100.
    Add<Item>(R"({"id":5,"type":77,"rarity":1,"hero":{"id":101}})");
    // The three costs add up to 35, which is the maxCardCount expected for hero 100. Only the last
    // row carries strength, agility and flair, so an average power can be checked at level 3
    // alone.
    for (const char* json :
         {R"({"heroId":100,"level":1,"requiredCardCount":5})",
          R"({"heroId":100,"level":2,"requiredCardCount":10})",
          R"({"heroId":100,"level":3,"requiredCardCount":20,"strength":9,"agility":11,"flair":12})"})
      known.characters->heroLevels.push_back(FromJson<HeroLevel>(json));
  }

  static Ref<Reward> Read(const char* json) { return FromJson<Reward>(json); }
  // Appends to the inventory of known.user, so it needs a user and can't follow a line that sets
  // known.user to null. The new entry is the last one, which a test may rely on to reach it
  // through back().
  static void Own(const char* json) {
    known.user->inventory->inventoryItems.push_back(FromJson<InventoryItem>(json));
  }
};

TEST_F(RewardTest, CardsOfOneItemFormAGroup) {
  // The accessory stands first in the JSON, yet the hero's cards are expected before it. Both
  // entries of item 1 feed one group, duplicates included: 2 + 1 gives three cards with the
  // indexes 0 to 2, and the accessory's group starts at 0 again.
  Ref<Reward> reward = Read(R"({"inventoryItems":[{"id":11,"itemId":2,"count":1},
      {"id":10,"itemId":1,"count":2},{"id":10,"itemId":1,"count":1,"isDuplicateItem":true}]})");
  std::vector<Card> cards = reward->GetCards();
  ASSERT_EQ(cards.size(), 4U);
  for (int i = 0; i < 3; i++) {
    EXPECT_EQ(cards[i].hero->id, 100);
    EXPECT_EQ(cards[i].index, i);
    EXPECT_EQ(cards[i].level, 1);
  }
  EXPECT_EQ(cards[3].accessory->id, 200);
  EXPECT_EQ(cards[3].index, 0);
}

TEST_F(RewardTest, ACardRewardTellsHowFarTheHeroIs) {
  Ref<Reward> reward = Read(R"({"inventoryItems":[{"id":10,"itemId":1,"count":2},
      {"id":10,"itemId":1,"count":3,"isDuplicateItem":true,"duplicatePrice":7,"duplicatePriceType":1}]})");
  // The inventory is taken to hold the reward already: of the 6 cards owned, the 2 that aren't
  // duplicates are subtracted, which leaves 4 as the count before. The 3 duplicates don't enter
  // this sum.
  Own(R"({"id":10,"itemId":1,"count":6})");
  CardReward card = reward->GetCardRewards().at(0);
  EXPECT_EQ(card.currentCardCount, 4);
  EXPECT_EQ(card.rewardedCardCount, 2);
  // While the hero itself isn't owned, the card asks for the 5 cards of level 1. The 4 + 2 cards
  // would cover that, but isUpgradable stays false as long as the hero isn't claimed.
  EXPECT_EQ(card.requiredCardCount, 5);
  EXPECT_EQ(card.maxCardCount, 35);
  EXPECT_FALSE(card.isClaimed || card.isUpgradable || card.isMaxCardCount);
  EXPECT_TRUE(card.isDuplicated);
  EXPECT_EQ(card.duplicatedCardCount, 3);
  // For cards the price is the total over the duplicates, 3 times 7.
  EXPECT_EQ(card.duplicatePrice, 21);
  EXPECT_EQ(card.duplicatePriceType, PriceType::COIN);

  // Item 3 is the hero, and owning it is what sets isClaimed. The entry names no level and counts
  // as level 1, so the requirement moves on to level 2 with 10 cards. Upgradable means that a
  // higher level exists, not that the cards suffice: 4 + 2 is still below 10.
  Own(R"({"id":30,"itemId":3,"count":1})");
  card = reward->GetCardRewards().at(0);
  EXPECT_TRUE(card.isClaimed && card.isUpgradable);
  EXPECT_EQ(card.level, 1);
  EXPECT_EQ(card.requiredCardCount, 10);
  EXPECT_EQ(reward->GetCards().at(0).level, 1);

  // Relies on Own having put the hero last. Level 3 is the last row for this hero, so there is no
  // next requirement and the count falls to 0.
  known.user->inventory->inventoryItems.back()->level = 3;
  card = reward->GetCardRewards().at(0);
  EXPECT_FALSE(card.isUpgradable);
  EXPECT_EQ(card.requiredCardCount, 0);
  EXPECT_EQ(reward->GetCards().at(0).level, 3);
}

TEST_F(RewardTest, DuplicatesAloneSayThatThePlayerHasAll) {
  Ref<Reward> reward = Read(R"({"inventoryItems":[{"id":11,"itemId":2,"count":2,"isDuplicateItem":true}]})");
  CardReward card = reward->GetCardRewards().at(0);
  // With nothing but duplicates in the reward and no such item in the inventory, the player counts
  // as having all cards. Once the inventory has an entry, its number decides: 3 of 4 isn't the
  // maximum, and as no card was rewarded nothing is subtracted from the 3.
  EXPECT_TRUE(card.isMaxCardCount);
  EXPECT_EQ(card.rewardedCardCount, 0);
  EXPECT_EQ(card.maxCardCount, 4);
  Own(R"({"id":11,"itemId":2,"count":3})");
  card = reward->GetCardRewards().at(0);
  EXPECT_FALSE(card.isMaxCardCount);
  EXPECT_EQ(card.currentCardCount, 3);
}

TEST_F(RewardTest, CardRewardsRunFromCommonHeroesToAccessories) {
  // The input order is accessory, hero of rarity 5, hero of rarity 1. Kind is compared before
  // rarity: the accessory also has rarity 1 but still comes last.
  Ref<Reward> reward =
      Read(R"({"inventoryItems":[{"id":11,"itemId":2,"count":1},{"id":10,"itemId":1,"count":1},
      {"id":12,"itemId":5,"count":1}]})");
  std::vector<CardReward> cards = reward->GetCardRewards();
  ASSERT_EQ(cards.size(), 3U);
  EXPECT_EQ(cards[0].hero->id, 101);
  EXPECT_EQ(cards[1].hero->id, 100);
  EXPECT_EQ(cards[2].accessory->id, 200);
  // Card rewards must also be listed while no user is known, so the getter may not rely on an
  // inventory being there.
  known.user = nullptr;
  EXPECT_EQ(reward->GetCardRewards().size(), 3U);
}

TEST_F(RewardTest, TheProductFollowsFromWhatTheRewardNames) {
  AddItem(20, ItemType::BALL, RarityType::LEGENDARY);
  AddItem(21, ItemType::BALL, RarityType::UNCOMMON);
  AddItem(22, ItemType::EMOJI);
  AddItem(23, ItemType::GEM);
  Add<Offer>(R"({"id":1,"type":100})");
  Add<Offer>(R"({"id":2,"type":150})");
  Add<Box>(R"({"id":3,"type":103})");
  // The offer's own type decides first: offer 1 stays a character pack although it holds a ball.
  // Type 150 has no product, so the item inside is asked, where a legendary ball gives a pack and
  // an uncommon one gives NONE. Offer 9 isn't in the catalogue, and the reward's own itemId takes
  // over. NONE and null differ: NONE comes from a known offer without a product, null from a
  // reward that leads to none of these.
  const std::pair<const char*, const ProductType*> cases[] = {
      {R"({"offerId":1,"inventoryItems":[{"itemId":20}]})", ProductType::CHARACTER_PACK_COMMON},
      {R"({"offerId":2,"inventoryItems":[{"itemId":20}]})", ProductType::BALL_PACK_LEGENDARY},
      {R"({"offerId":2,"inventoryItems":[{"itemId":21}]})", ProductType::NONE},
      {R"({"offerId":2,"inventoryItems":[{"itemId":22}]})", ProductType::EMOJI_PACK},
      {R"({"offerId":2})", ProductType::NONE},
      {R"({"offerId":9,"itemId":23})", ProductType::GEM},
      {R"({"boxId":3})", ProductType::BOX_EPIC},
      {R"({"passId":1,"inventoryItems":[{"itemId":20}]})", nullptr},
      {"{}", nullptr},
  };
  for (const auto& [json, product] : cases) EXPECT_EQ(Read(json)->GetProductType(), product) << json;
}

TEST_F(RewardTest, OffersKnowTheirProductAndEmojis) {
  // Product and emoji are found separately: 222 and 700 share the animated emoji but differ in
  // product. A type without either gives the NONE objects, not null.
  const struct {
    int type;
    const ProductType* product;
    const EmojiType* emoji;
  } cases[] = {
      {102, ProductType::CHARACTER_PACK_LEGENDARY, EmojiType::NONE},
      {206, ProductType::EMOJI_PACK, EmojiType::PEPE},
      {222, ProductType::EMOJI_BOX, EmojiType::ANIMATED_PEPE},
      {223, ProductType::EMOJI_BOX, EmojiType::ANIMATED_FUNNY},
      {700, ProductType::EMOJI_PACK, EmojiType::ANIMATED_PEPE},
      {1200, ProductType::BALL_TRAIL, EmojiType::NONE},
      {150, ProductType::NONE, EmojiType::NONE},
  };
  for (const auto& [type, product, emoji] : cases) {
    Offer offer;
    offer.type = OfferType(type);
    EXPECT_EQ(offer.GetProductType(), product) << type;
    EXPECT_EQ(offer.GetEmojiType(), emoji) << type;
  }
}

TEST_F(RewardTest, CurrenciesHeroesAndCosmetics) {
  AddItem(20, ItemType::BALL, RarityType::RARE);
  AddItem(21, ItemType::SCORE_BANNER);
  AddItem(23, ItemType::COIN);
  // The reward's itemId picks the currency, and the amount comes from the inventory entry with the
  // same itemId, so the ball's count of 1 isn't added to the 50.
  CurrencyReward currency = Read(R"({"itemId":23,"inventoryItems":[{"itemId":20,"count":1},
      {"itemId":23,"count":50}]})")
                                ->GetCurrencyReward();
  EXPECT_EQ(currency.productType, ProductType::COIN);
  EXPECT_EQ(currency.earnedCoin, 50);
  EXPECT_EQ(currency.GetCount(), 50);
  // A reward without a currency still returns a CurrencyReward; callers tell it by the null
  // productType.
  EXPECT_FALSE(Read("{}")->GetCurrencyReward().productType);

  HeroReward hero = Read(R"({"inventoryItems":[{"itemId":3,"level":3}]})")->GetHeroReward();
  EXPECT_EQ(hero.hero->id, 100);
  // (9 + 11 + 12) / 3 is 10.67, and the fraction is cut off, not rounded.
  EXPECT_EQ(hero.GetAvgPowerStr(), "10");
  // The duplicate read next carries no level of its own, so the 3 has to come from outside the
  // reward.
  Own(R"({"id":7,"itemId":3,"level":3})");
  EXPECT_EQ(Read(R"({"inventoryItems":[{"itemId":3,"isDuplicateItem":true}]})")->GetHeroReward().level, 3)
      << "it can't grow any more";

  Ref<Reward> reward = Read(R"({"inventoryItems":[{"id":8,"itemId":20,"count":2,"isDuplicateItem":true,
      "duplicatePrice":5},{"id":9,"itemId":21}]})");
  BallReward ball = reward->GetBallRewards().at(0);
  // The two ids are easily mixed up: id is the catalogue's item, inventoryItemId the entry in the
  // player's inventory.
  EXPECT_EQ(ball.ball.id, 20);
  EXPECT_EQ(ball.ball.inventoryItemId, 8);
  EXPECT_EQ(ball.ball.rarity, RarityType::RARE);
  EXPECT_TRUE(ball.ball.isBought && ball.isDuplicated);
  // Unlike the price of card rewards, this one isn't multiplied by the count of 2.
  EXPECT_EQ(ball.duplicatePrice, 5);
  EXPECT_EQ(reward->GetScoreBannerReward()->key, "item_21");
  // A missing single cosmetic is null, while missing emojis give an empty list.
  EXPECT_FALSE(reward->GetBallTrailReward());
  EXPECT_TRUE(reward->GetEmojiRewards().empty());
}

TEST_F(RewardTest, ALeagueCountsWhatItsSeasonBrings) {
  AddItem(20, ItemType::GEM);
  AddItem(21, ItemType::COIN);
  Add<Offer>(R"({"id":1,"type":101})");
  // Entries of the same currency are added up, 50 + 25 for the gems. The offer adds its count to
  // the card packs, and item 99, which isn't in the catalogue, is left out of every sum without an
  // error.
  Ref<League> league = FromJson<League>(R"({"id":9,"leagueSeasonRewards":[{"itemId":20,"count":50},
      {"itemId":20,"count":25},{"itemId":21,"count":500},{"offerId":1,"count":2},{"itemId":99,"count":9}]})");
  EXPECT_EQ(league->GetGemRewardCount(), 75);
  EXPECT_EQ(league->GetCoinRewardCount(), 500);
  EXPECT_EQ(league->GetCardPackRewardCount(), 2);
  EXPECT_EQ(league->GetIconName(false), "league_professional_128");
  EXPECT_EQ(league->GetNameColor(), "#FFEA7C");
  EXPECT_EQ(league->GetSubLeagueIndex(), 2);
  // Type and colour are worked out from the id on each call. An id that belongs to no league gives
  // NO_LEAGUE and white.
  league->id = 17;
  EXPECT_EQ(league->GetLeagueType(), LeagueType::NO_LEAGUE);
  EXPECT_EQ(league->GetNameColor(), "#FFFFFF");
  EXPECT_EQ(League().GetGemRewardCount(), 0);
}

}  // namespace
