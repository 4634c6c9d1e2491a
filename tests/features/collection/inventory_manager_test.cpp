#include "features/collection/inventory_manager.h"

#include "core/tools/texts.h"
#include "features/shop/shop_fragment.h"
#include "model/account/settings_records.h"
#include "model/collection/requests.h"
#include "model/known.h"
#include "model/rewards/rewards.h"
#include "model/shop/requests.h"
#include "model/shop/types.h"
#include "model/start/config_records.h"
#include "net/mediator_socket_manager.h"
#include "net/servers.h"
#include "tests/features/collection/collection_test.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"

namespace {

struct InventoryManagerTest : CollectionTest {
  EventEar& ear = EventEar::Listen({
      {InventoryManager::EVENT_HERO_CLAIMED, "claimed"},
      {InventoryManager::EVENT_HERO_UPGRADED, "upgraded"},
      {InventoryManager::EVENT_ACCESSORY_EQUIPPED, "accessory"},
      {InventoryManager::EVENT_BALL_EQUIPPED, "ball"},
      {InventoryManager::EVENT_RESOURCES_UPDATED, "resources"},
      {InventoryManager::EVENT_PRODUCT_REWARDED, "rewarded"},
      {InventoryManager::EVENT_SHOW_REWARDS_STARTED, "started"},
      {InventoryManager::EVENT_SHOW_REWARDS_FINISHED, "finished"},
  });
  std::string GetEquipped() {
    std::string ids;
    for (const Ref<InventoryItem>& entry : Mine().inventoryItems) {
      if (entry->isEquipped) ids += std::to_string(entry->id) + " ";
    }
    return ids;
  }
  std::string GetBalances() {
    return std::to_string(Mine().gem) + " " + std::to_string(Mine().coin) + " " + std::to_string(Mine().cash);
  }
  void Buy(float price, PriceType priceType, const std::string& answer) {
    auto request = std::make_shared<BuyRequest>();
    request->price = price;
    request->priceType = priceType;
    SendApiRequest(request);
    Answer("shop/buy", answer);
  }
};

TEST_F(InventoryManagerTest, OneOfEachKindIsWorn) {
  auto& standard = *Inventories().GetDefaultBallInventoryItem();
  EXPECT_TRUE(standard.isEquipped);
  Inventories().SendEquipInventoryItemRequest(105, ItemType::BALL);
  Pass();
  EXPECT_EQ(GetEquipped(), "101 105 ");
  EXPECT_FALSE(standard.isEquipped);
  EXPECT_EQ(std::get<0>(ear.GetLast<Ref<InventoryItem>>())->id, 105);
  Inventories().SendEquipInventoryItemRequest(-20, ItemType::BALL);
  Inventories().EquipAccessoriesAutomaticallyIfNeeded(AccessoryType::GLASSES);
  Inventories().EquipAccessoriesAutomaticallyIfNeeded(AccessoryType::COLLAR);
  Pass();
  EXPECT_EQ(GetEquipped(), "101 104 ");
  EXPECT_TRUE(standard.isEquipped);
  EXPECT_EQ(ear.Take(), "ball ball accessory ");
}

TEST_F(InventoryManagerTest, CardsMakeAHeroAndRaiseIt) {
  Characters().SendClaimHeroRequest(Characters().GetHeroListItem(2), false);
  Answer("hero/open",
         R"("gem": 80, "coin": 50, "cash": 5, "inventoryItem": {"id": 106, "itemId": 12, "level": 1})");
  EXPECT_TRUE(Characters().IsHeroClaimed(2));
  EXPECT_FALSE(Mine().GetInventoryItemById(103)) << "the cards are spent";
  EXPECT_EQ(GetBalances(), "80 50 5");

  // The inventory has come anew since the screen listed the hero. An entry without a level is at the first.
  Ref<HeroListItem> shown = Characters().GetHeroListItem(1);
  Receive(
      R"({"id": 70, "inventoryItems": [{"id": 101, "itemId": 11, "isEquipped": true},
                                        {"id": 102, "itemId": 21, "count": 9}]})");
  static int sSent;
  sSent = 0;
  MediatorSocketManager::sOnUnsent = [] { sSent++; };
  Characters().SendUpgradeHeroRequest(shown);
  Answer("hero/levelUp", R"("gem": 80, "coin": 20, "cash": 5)");
  EXPECT_EQ(Mine().GetHero(1)->level, 2);
  EXPECT_EQ(shown->GetLevel(), 2);
  EXPECT_EQ(sSent, 1) << "others see the level of a hero that is worn";
  EXPECT_EQ(Mine().GetInventoryItemById(102)->count, 1);
  EXPECT_EQ(ear.Take(), "claimed resources resources upgraded resources ");
}

TEST_F(InventoryManagerTest, WhoCannotPayIsShownTheShop) {
  BaseController::CreatePrefab("SceneRoot", nullptr)->FindChild("Activity")->AddComponent<BaseActivity>();
  Buy(10, PriceType::CASH, R"("isPurchased": false)");
  EXPECT_EQ(GetBalances(), "100 50 5");
  EXPECT_EQ(ear.Take(), "");
  Pass(0.5f);
  ASSERT_TRUE(Get<AlertDialog>());
  Tap(Get<AlertDialog>()->Find<Node>("PositiveButton"));
  EXPECT_TRUE(Get<ShopFragment>());
}

TEST_F(InventoryManagerTest, AThingIsThePlayersAtOnceACurrencyWhenItHasBeenSeen) {
  Buy(12.9f, PriceType::COIN, R"("isPurchased": true, "gem": 999, "rewards": [
      {"itemId": 51, "inventoryItems": [{"id": 1, "itemId": 51, "count": 30}]},
      {"itemId": 61, "inventoryItems": [{"id": 107, "itemId": 61, "count": 1}]},
      {"itemId": 4711},
      {"itemId": 32, "inventoryItems": [{"id": 108, "itemId": 32}]},
      {"itemId": 41, "inventoryItems": [{"id": 105, "itemId": 41, "isDuplicateItem": true, "count": 1,
                                        "duplicatePrice": 7, "duplicatePriceType": 1}]}])");
  EXPECT_EQ(GetBalances(), "130 45 5");
  EXPECT_TRUE(Mine().GetInventoryItemById(107));
  EXPECT_EQ(GetUserSettings()->emojiSlotSettings2->center, 61);
  EXPECT_TRUE(Mine().GetInventoryItemById(108)->isEquipped) << "the only collar";
  EXPECT_EQ(ear.Take(),
            "resources started rewarded resources rewarded rewarded rewarded resources rewarded finished "
            "accessory ");
}

TEST_F(InventoryManagerTest, AFreePurchaseCostsNothing) {
  Buy(3, PriceType::REWARDED_AD, R"("isPurchased": true, "rewards": [])");
  EXPECT_EQ(GetBalances(), "100 50 5");
  EXPECT_EQ(ear.Take(), "");
}

}  // namespace
