#include "features/collection/item_manager.h"
#include "model/collection/character.h"
#include "model/collection/hero_records.h"
#include "tests/features/collection/collection_test.h"

namespace {

struct CatalogueOfItemsTest : CollectionTest {
  static ItemManager& Items() { return *ItemManager::GetInstance(); }
  static std::string IdsOf(const ItemManager::Items& items) {
    std::string ids;
    for (const Ref<Item>& item : items) ids += std::to_string(item->id) + " ";
    return ids;
  }
};

TEST_F(CatalogueOfItemsTest, ItemsAreFoundByTheirIdTypeAndFamily) {
  EXPECT_EQ(known.items.GetById(41)->key, "ball_comet");
  EXPECT_EQ(known.items.GetById(-20)->key, "ball_default");
  EXPECT_FALSE(known.items.GetById(999));
  EXPECT_EQ(IdsOf(Items().GetItemsByType(ItemType::BALL)), "41 ");
  EXPECT_EQ(IdsOf(Items().GetItemsByType(ItemType::SCORE_BANNER)), "");
  EXPECT_EQ(IdsOf(known.items.GetByIds({11, -20, 12})), "12 11 ");
  EXPECT_EQ(IdsOf(Items().GetEmojisByType(EmojiType::ANGRY)), "61 ");

  // A newer catalogue: the families too. Of two items with one id the first is meant.
  Receive(INVENTORY, R"("items": [{"id": 5, "type": 12, "key": "a", "properties": "{\"emojiType\": 1}"},
                                  {"id": 5, "type": 12, "key": "b"}, {"id": -20, "type": 49, "key": "c"}])");
  EXPECT_EQ(IdsOf(Items().GetEmojisByType(EmojiType::ANGRY)), "5 ");
  EXPECT_EQ(known.items.GetById(5)->key, "a");
  EXPECT_EQ(known.items.GetById(-20)->key, "ball_default");
  EXPECT_FALSE(known.items.GetById(41));
}

TEST_F(CatalogueOfItemsTest, TheCollectionListsWhatThePlayerHasAndCouldHave) {
  std::string heroes;
  for (const Ref<HeroListItem>& item : Characters().GetHeroListItems()) {
    heroes += item->hero->key + " " + std::to_string(item->currentCardCount) + "/" +
              std::to_string(item->requiredCardCount) + (item->isClaimed ? " claimed" : "") +
              (item->isClaimable ? " claimable" : "") + (item->isLocked ? " locked" : "") +
              (item->isEquipped ? " equipped" : "") + (item->IsUpgradable() ? " upgradable" : "") + "\n";
  }
  EXPECT_EQ(heroes,
            "hero_default 8/8 claimed equipped upgradable\n"
            "hero_sola 0/0\n"
            "hero_axi 4/4 claimable locked\n");
  EXPECT_EQ(Characters().GetTutorialHeroListItem()->hero->id, 3);
  EXPECT_EQ(Characters().GetHeroAvgPower(1, 1), 10);
  EXPECT_EQ(GetHeroLevel(1, 1)->GetPowerStr(), "10");

  Mine().GetHero(1)->level = 3;
  Ref<HeroListItem> best = Characters().GetHeroListItem(1);
  EXPECT_TRUE(best->IsMaxLevel());
  EXPECT_FALSE(best->IsUpgradable());
  EXPECT_EQ(best->currentCardCount, 12) << "a full bar";
  EXPECT_EQ(best->requiredCardCount, 12);

  auto glasses = Characters().GetGlassesListItems();
  ASSERT_EQ(glasses.size(), 2U);
  EXPECT_TRUE(glasses[0]->isClaimed);
  EXPECT_EQ(glasses[0]->currentCardCount, 3);
  EXPECT_FALSE(glasses[1]->isClaimed);
  EXPECT_EQ(Characters().GetClaimedOrClaimableHeroCount(), 2);
}

TEST_F(CatalogueOfItemsTest, APlayerWithoutAHeroIsTheDefaultOne) {
  Ref<Character> mine = Mine().GetCharacter();
  EXPECT_EQ(mine->hero->id, 1);
  EXPECT_EQ(mine->GetLevel(), 1);
  EXPECT_FALSE(mine->glasses);
  Ref<Character> nobody = GetCharacterByItems({});
  EXPECT_EQ(nobody->hero->key, "hero_default");
  EXPECT_EQ(nobody->rarityType, RarityType::COMMON);

  auto theirs = FromJson<Item>(R"({"id": 12, "type": 75, "level": 1, "hero": {"id": 2}})");
  auto collar = FromJson<Item>(R"({"id": 32, "type": 76, "accessory": {"id": 2, "type": 1}})");
  Ref<Character> other = GetCharacterByItems({collar, theirs});
  EXPECT_EQ(other->hero->key, "hero_axi");
  EXPECT_EQ(other->GetCollarLeft(), "collar_red_l");
}

}  // namespace
