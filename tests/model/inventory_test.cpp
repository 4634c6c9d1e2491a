#include "model/collection/responses.h"
#include "model/collection/skin_records.h"
#include "model/rewards/records.h"
#include "model/rewards/responses.h"
#include "model/shop/product_types.h"
#include "tests/support/catalogue_test.h"

namespace {

class InventoryTest : public CatalogueTest {
 protected:
  InventoryTest() {
    AddItem(1, ItemType::HERO);
    AddItem(2, ItemType::ACCESSORY);
    AddItem(3, ItemType::BALL);
    AddItem(4, ItemType::SKIN);
    AddItem(5, ItemType::BOOSTER_EXP_2X);
    AddItem(6, ItemType::GEM);
    AddItem(7, ItemType::EMOJI);
  }

  static Ref<InventoryItem> Entry(const char* json) { return FromJson<InventoryItem>(json); }
  static std::vector<int> Ids(const Inventory::Entries& entries) {
    std::vector<int> ids;
    for (const auto& entry : entries) ids.push_back(entry->id);
    return ids;
  }
  std::vector<int> Ids() const { return Ids(mInventory.inventoryItems); }

  Inventory mInventory;
};

TEST_F(InventoryTest, MergesWhatIsNew) {
  auto merge = [&](const char* json) { mInventory.MergeInventoryItems({Entry(json)}); };
  merge(R"({"id":50,"itemId":5,"count":3})");
  merge(R"({"id":51,"itemId":5,"count":1,"isCanExpire":true,"expireDate":100})");
  merge(R"({"id":10,"itemId":1,"count":1,"level":1})");
  merge(R"({"id":60,"itemId":99,"count":1})");
  EXPECT_EQ(Ids(), (std::vector{50, 51, 10, 60}));

  merge(R"({"id":50,"itemId":5,"count":2})");
  EXPECT_EQ(mInventory.inventoryItems[0]->count, 5);
  merge(R"({"id":50,"itemId":5,"count":2,"isDuplicateItem":true})");
  EXPECT_EQ(mInventory.inventoryItems[0]->count, 5);
  merge(R"({"id":51,"itemId":5,"count":1,"expireDate":200})");
  EXPECT_EQ(mInventory.inventoryItems[1]->count, 1);
  EXPECT_EQ(mInventory.inventoryItems[1]->expireDate, 200);
  merge(R"({"id":70,"itemId":6,"count":100})");
  merge(R"({"id":10,"itemId":1,"count":1,"level":2})");
  EXPECT_EQ(Ids(), (std::vector{50, 51, 60, 10}));
  EXPECT_EQ(mInventory.inventoryItems.back()->level, 2);
}

TEST_F(InventoryTest, TakesBalancesAndEntriesOfAnswers) {
  mInventory.gem = 100;
  mInventory.MergeInventory(*FromJson<UpgradeHeroResponse>(R"({"gem":5,"coin":6,"cash":7})"));
  EXPECT_EQ(mInventory.gem, 5);
  EXPECT_EQ(mInventory.coin, 6);
  EXPECT_EQ(mInventory.cash, 7);
  mInventory.MergeInventory(BuySkinResponse());
  EXPECT_TRUE(mInventory.inventoryItems.empty());
  Ref<BuySkinResponse> purchase = FromJson<BuySkinResponse>(R"({"inventoryItem":{"id":14,"itemId":4}})");
  mInventory.MergeInventory(*purchase);
  EXPECT_EQ(Ids(), std::vector{14});
  EXPECT_NE(mInventory.inventoryItems[0], purchase->inventoryItem);
  mInventory.MergeInventory(*FromJson<CardPackWatchAndEarnResponse>(
      R"({"rewards":[{"inventoryItems":[{"id":8,"itemId":3}]},{"inventoryItems":[{"id":9,"itemId":7}]}]})"));
  EXPECT_EQ(Ids(), (std::vector{14, 8, 9}));

  mInventory.RemoveInventoryItemById(14);
  mInventory.RemoveInventoryItemById(14);
  EXPECT_EQ(Ids(), (std::vector{8, 9}));
}

TEST_F(InventoryTest, TheLargestNumbersStayNumbers) {
  const int most = std::numeric_limits<int>::max();
  mInventory.gem = most - 1;
  mInventory.AddTo(&Inventory::gem, 5);
  EXPECT_EQ(mInventory.gem, most);
  auto entry = FromJson<InventoryItem>(R"({"id":50,"itemId":5,"count":2147483000})");
  mInventory.MergeInventoryItems({entry});
  mInventory.MergeInventoryItems({entry});
  EXPECT_EQ(mInventory.inventoryItems[0]->count, most);
}

TEST_F(InventoryTest, CreditsDuplicates) {
  Ref<Reward> reward = FromJson<Reward>(R"({"inventoryItems":[
      {"isDuplicateItem":true,"duplicatePrice":10,"count":3,"duplicatePriceType":1},
      {"isDuplicateItem":true,"duplicatePrice":5,"count":1,"duplicatePriceType":1}]})");
  mInventory.MergeDuplicatePrices(*reward);
  EXPECT_EQ(mInventory.coin, 35);
  reward->inventoryItems[0]->duplicatePriceType = ItemType::CASH;
  EXPECT_EQ(reward->GetDuplicatePriceType(), PriceType::CASH);
  mInventory.MergeDuplicatePrices(*reward);
  EXPECT_EQ(mInventory.cash, 35);
  reward->inventoryItems[0]->duplicatePriceType = ItemType::BALL;
  mInventory.MergeDuplicatePrices(*reward);
  EXPECT_EQ(mInventory.gem, 0);

  reward->inventoryItems[0]->duplicatePriceType = ItemType::COIN;
  reward->inventoryItems[0]->duplicatePrice = reward->inventoryItems[0]->count = 2'000'000'000;
  mInventory.MergeDuplicatePrices(*reward);
  EXPECT_EQ(mInventory.coin, std::numeric_limits<int>::max());
}

TEST_F(InventoryTest, ShowsOthersWhatIsEquippedButNotTheBall) {
  mInventory.inventoryItems = {Entry(R"({"id":11,"itemId":1,"isEquipped":true,"level":4})"),
                               Entry(R"({"id":12,"itemId":2,"isEquipped":true})"),
                               Entry(R"({"id":13,"itemId":3,"isEquipped":true})"),
                               Entry(R"({"id":14,"itemId":4,"property":"{}"})")};
  std::vector<Ref<Item>> items = mInventory.GetItemsForMediator();
  ASSERT_EQ(items.size(), 2U);
  EXPECT_EQ(items[0]->id, 1);
  EXPECT_EQ(items[0]->level, 4);
  EXPECT_EQ(items[1]->id, 2);
  EXPECT_EQ(mInventory.GetEquippedItems().size(), 3U);
  EXPECT_EQ(mInventory.GetEquippedBallInventoryItem()->id, 13);
}

TEST_F(InventoryTest, TheDefaultBallIsListedWhereItIsAskedFor) {
  AddItem(-20, ItemType::BALL);
  const Ref<InventoryItem> ball = Entry(R"({"id":-20,"itemId":-20})");
  known.defaultInventoryItems = {ball};
  EXPECT_EQ(Ids(mInventory.GetInventoryItemsByItemType(ItemType::BALL)), std::vector{-20});
  mInventory.inventoryItems = {Entry(R"({"id":13,"itemId":3})"), Entry(R"({"id":9,"itemId":99})")};
  EXPECT_EQ(Ids(mInventory.GetInventoryItemsByItemType(ItemType::BALL)), (std::vector{13, -20}));
  EXPECT_EQ(Ids(mInventory.GetAllBalls(true)), (std::vector{-20, 13}));
  EXPECT_EQ(Ids(mInventory.GetAllBalls(false)), std::vector{13});
  EXPECT_EQ(mInventory.GetItemsByType(ItemType::BALL).size(), 1U);
  EXPECT_EQ(mInventory.GetInventoryItemById(-20), ball);
  EXPECT_EQ(mInventory.GetInventoryItemById(9)->GetItemType(), ItemType::NONE);
  EXPECT_FALSE(mInventory.GetInventoryItemById(10));
  EXPECT_FALSE(mInventory.GetEquippedBallInventoryItem());
}

TEST_F(InventoryTest, ReadsTheDesignsOfItsSkins) {
  mInventory.inventoryItems = {Entry(R"({"id":8,"itemId":4,"property":"{\"avatar\":\"A\"}"})"),
                               Entry(R"({"id":9,"itemId":4})")};
  std::vector<Ref<Skin>> skins = mInventory.GetAllSkins();
  ASSERT_EQ(skins.size(), 1U);
  EXPECT_EQ(skins[0]->avatar, "A");
  EXPECT_EQ(skins[0]->inventoryItemId, 8);
}

TEST_F(InventoryTest, AnEmojiFamilyIsBoughtWhenNoneIsMissing) {
  AddItem(8, ItemType::EMOJI);
  known.items.GetById(7)->properties = R"({"emojiType":1})";
  known.items.GetById(8)->properties = R"({"emojiType":2})";
  EXPECT_FALSE(mInventory.IsAllEmojisBought(EmojiType::ANGRY));
  mInventory.inventoryItems = {Entry(R"({"id":17,"itemId":7})")};
  EXPECT_TRUE(mInventory.IsAllEmojisBought(EmojiType::ANGRY));
  EXPECT_FALSE(mInventory.IsAllEmojisBought(EmojiType::COOL));
}

TEST_F(InventoryTest, AnItemKnowsItsProduct) {
  for (auto [type, product] : {std::pair(ItemType::GEM, ProductType::GEM),
                               {ItemType::NO_ADS, ProductType::REMOVE_ADS},
                               {ItemType::HERO_CARD, ProductType::HERO_CARD},
                               {ItemType::SKIN, ProductType::NONE},
                               {ItemType::NONE, ProductType::NONE}}) {
    Item item;
    item.type = type;
    EXPECT_EQ(item.GetProductType(), product) << int(type);
  }
}

}  // namespace
