#include "features/collection/characters/card_state.h"

#include <gtest/gtest.h>

#include "features/collection/character_manager.h"
#include "features/collection/inventory/emoji_row.h"
#include "features/samples/sample_collection.h"
#include "features/samples/sample_world.h"
#include "model/collection/item_records.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "tests/support/screen_test.h"

namespace {

struct CardStateTest : ScreenTest {
  CardStateTest() {
    FillWorldWithSamples();
    FillSampleCollection();
  }
  static std::string Describe(const CardState& state) {
    std::string bar = state.barText.empty() ? std::to_string(state.count) + "/" + std::to_string(state.needed)
                                            : state.barText;
    return std::string(state.barColor) + " " + bar;
  }
};

using enum CardAction;

TEST_F(CardStateTest, AHeroHasOneButtonAndABar) {
  struct Hero {
    int index;
    std::function<void(HeroListItem&)> change;
    CardAction action;
    const char* bar;
  } heroes[] = {
      {0, {}, MAX_LEVEL, "green MAX"},
      {1, {}, GET_CARDS, "yellow 14/20"},
      {2, {}, UPGRADE, "yellow 60/30"},
      {3, {}, CLAIM_FREE, "yellow 5/5"},
      {3, [](auto& hero) { GetHeroLevel(hero.hero->id, 1)->upgradePrice = 50; }, CLAIM, "yellow 5/5"},
      {4, {}, BUY, "red Exclusive"},
      {4, [](auto& hero) { hero.isLocked = true; }, LOCKED, "red Exclusive"},
      {5, {}, LOCKED, "yellow 1/5"},
      {5, [](auto& hero) { hero.isLocked = false; }, GET_CARDS, "yellow 1/5"},
      {5, [](auto& hero) { hero.isPassItem = true; }, ACTIVATE_PASS, "yellow 1/5"},
      {5, [](auto& hero) { hero.isPassItem = hero.isClaimable = true; }, CLAIM_FREE, "yellow 1/5"},
  };
  for (const auto& [index, change, action, bar] : heroes) {
    Ref<HeroListItem> item = CharacterManager::GetInstance()->GetHeroListItems()[size_t(index)];
    if (change) change(*item);
    CardState state = GetCardState(*item);
    EXPECT_EQ(state.action, action) << index << " " << bar;
    EXPECT_EQ(Describe(state), bar);
  }
}

TEST_F(CardStateTest, SoHasAnAccessory) {
  struct Accessory {
    int index;
    std::function<void(AccessoryListItem&)> change;
    CardAction action;
    const char* bar;
    bool isPassPremium = false;
  } collars[] = {
      {0, {}, UNEQUIP, "green Yours"},
      {0, [](auto& collar) { collar.isEquipped = false; }, EQUIP, "green Yours"},
      {1, {}, CLAIM, "yellow 10/10"},
      {2, {}, LOCKED, "yellow 2/10"},
      {2, [](auto& collar) { collar.isPassItem = true; }, ACTIVATE_PASS, "yellow 2/10"},
      {2, [](auto& collar) { collar.isPassItem = true; }, OPEN_PASS, "yellow 2/10", true},
  };
  for (const auto& [index, change, action, bar, isPassPremium] : collars) {
    Ref<AccessoryListItem> item = CharacterManager::GetInstance()->GetCollarListItems()[size_t(index)];
    if (change) change(*item);
    CardState state = GetCardState(*item, isPassPremium);
    EXPECT_EQ(state.action, action) << index << " " << bar;
    EXPECT_EQ(Describe(state), bar);
  }
}

TEST_F(CardStateTest, AnEmojiIsHadForAdsOrForItsPrice) {
  Node& list = Node::Create("List");
  for (int ads : {0, 3}) {
    auto emoji = std::make_shared<GoalEmoji>();
    emoji->storeItem = std::make_shared<StoreItem>();
    if (ads > 0) emoji->storeItem->adsRequiredToClaim = ads;
    EmojiRow& row = EmojiRow::Create(list, emoji);
    Loop::Frame(0);
    row.ShowOffer(true, true);
    EXPECT_EQ(row.GetBuyButton().GetNode().IsActive(), ads == 0);
    EXPECT_EQ(row.GetWatchAdButton().GetNode().IsActive(), ads > 0);
  }
}

}  // namespace
