#include "features/rewards/booster_manager.h"
#include "model/account/settings_records.h"
#include "model/collection/requests.h"
#include "model/hooks.h"
#include "model/leagues/requests.h"
#include "model/rewards/rewards.h"
#include "net/mediator_socket_manager.h"
#include "tests/features/collection/collection_test.h"
#include "ui/base_dialog.h"

namespace {

struct RewardArrivalTest : CollectionTest {
  RewardArrivalTest() {
    Scenes::Load("GamePlayTestScene", SceneMode::SINGLE);
    Pass(0.1f);
    // The mediator isn't there, which nobody shall be told of.
    MediatorSocketManager::sOnUnsent = [] {};
    ear.Take();
  }
  EventEar& ear = EventEar::Listen({{InventoryManager::EVENT_RESOURCES_UPDATED, "resources"},
                                    {InventoryManager::EVENT_PRODUCT_REWARDED, "rewarded"},
                                    {InventoryManager::EVENT_SHOW_REWARDS_STARTED, "started"},
                                    {InventoryManager::EVENT_SHOW_REWARDS_FINISHED, "finished"},
                                    {BoosterManager::EVENT_EXP_BOOSTER_ADDED, "added"},
                                    {BoosterManager::EVENT_EXP_BOOSTER_REMOVED, "removed"}});
  int rewardCount = 0;
  std::string GetState() {
    std::string state = "coins " + std::to_string(Mine().coin) + " things ";
    for (const Ref<InventoryItem>& entry : Mine().inventoryItems)
      if (entry->id > 105) state += std::to_string(entry->id) + " ";
    return state;
  }
  // Events, balance and things before each dialog closes, and at the end.
  std::string Receive(const std::string& rewards) {
    auto request = std::make_shared<CollectTrophyRewardRequest>();
    request->trophyRoadRewardId = ++rewardCount;  // the same one again would be a second tap
    SendApiRequest(request);
    Answer("trophyRoadReward/collect", R"("gem": 1, "coin": 2, "cash": 3, "rewards": )" + rewards);
    Pass(0.1f);
    std::string diary;
    while (BaseDialog* dialog = Get<BaseDialog>()) {
      diary += ear.Take() + GetState() + "| " + dialog->GetClass().GetName() + ": ";
      dialog->Hide();
      Pass(0.1f);
    }
    return diary + ear.Take() + GetState();
  }
};

TEST_F(RewardArrivalTest, FromAnAnswerToItsEnd) {
  const char* cases[][3] = {
      {"nothing", "[]", "coins 50 things "},
      {"nothing that the catalogue knows, but a thing",
       R"([{"offerId": 4711, "inventoryItems": [{"id": 107, "itemId": 61, "count": 1}]},
           {"offerId": 2, "inventoryItems": [{"id": 108, "itemId": 4711, "count": 1}]}])",
       "started rewarded rewarded finished coins 50 things 107 108 "},
      {"a ball that I had, then coins, then a pack without anything in it",
       R"([{"offerId": 1, "inventoryItems": [{"id": 105, "itemId": 41, "count": 1, "isDuplicateItem": true,
                                             "duplicatePrice": 7, "duplicatePriceType": 1}]},
           {"itemId": 52, "inventoryItems": [{"id": 1, "itemId": 52, "count": 30}]},
           {"offerId": 1, "inventoryItems": []}])",
       "started resources rewarded rewarded rewarded coins 57 things 107 108 | BallRewardDialog: coins 57 "
       "things 107 108 | CurrencyRewardDialog: resources finished coins 87 things 107 108 "},
      {"a box with coins and glasses, and no ads twice",
       R"([{"boxId": 1, "boxRewards": [{"itemId": 52, "inventoryItems": [{"id": 1, "itemId": 52, "count": 5}]},
                                      {"itemId": 33, "inventoryItems": [{"id": 109, "itemId": 33, "count": 1}]}]},
           {"itemId": 71, "inventoryItems": [{"id": 110, "itemId": 71, "count": 1}]},
           {"itemId": 71, "inventoryItems": [{"id": 110, "itemId": 71, "count": 1}]}])",
       "started rewarded rewarded rewarded rewarded rewarded coins 87 things 107 108 109 110 | "
       "BoxRewardDialog: coins 87 things 107 108 109 110 | CurrencyRewardDialog: resources coins 92 things "
       "107 108 109 110 | AccessoryRewardDialog: coins 92 things 107 108 109 110 | RemoveAdsRewardDialog: "
       "finished coins 92 things 107 108 109 110 "},
  };
  for (const auto& [what, rewards, diary] : cases) EXPECT_EQ(Receive(rewards), diary) << what;
}

TEST_F(RewardArrivalTest, TotalsThatComeMeanwhileHoldWhatIsStillToBeShown) {
  InventoryManager::GetInstance()->ShowCurrencyReward({ProductType::COIN, 0, 30}, 0);
  Pass(0.1f);
  SendApiRequest(std::make_shared<GetInventoryRequest>());
  Answer("v1/inventory", R"("inventory": {"gem": 100, "coin": 80, "cash": 5, "inventoryItems": []})");
  EXPECT_EQ(Mine().coin, 50);
  Get<BaseDialog>()->Hide();
  Pass(0.1f);
  EXPECT_EQ(Mine().coin, 80);
  // A screen that goes before the dialog's turn takes nothing along.
  for (int i = 0; i < 2; i++)
    InventoryManager::GetInstance()->ShowCurrencyReward({ProductType::COIN, 0, 30}, 0);
  Scenes::Load("GamePlayTestScene", SceneMode::SINGLE);
  Pass(0.5f);
  EXPECT_EQ(Mine().coin, 140);
}

TEST_F(RewardArrivalTest, AnEmojiTakesOneEmptyPlace) {
  EmojiSlotSettings& slots = *GetUserSettings()->emojiSlotSettings2;
  slots.center = 62;
  slots.up = 7;
  Inventory::Entries won = {FromJson<InventoryItem>(R"({"id": 1, "itemId": 61})"),
                            FromJson<InventoryItem>(R"({"id": 2, "itemId": 62})"),
                            FromJson<InventoryItem>(R"({"id": 1, "itemId": 61})")};
  Inventories().FillEmptyEmojiSlot(won);
  EXPECT_EQ((std::vector{slots.center, slots.right, slots.left, slots.up, slots.down}),
            (std::vector{62, 61, -1, 7, -1}));
}

TEST_F(RewardArrivalTest, ABoosterEndsByItself) {
  static int64_t sNow;
  sNow = 1000;
  auto now = std::exchange(ModelHooks::sNow, [] { return sNow; });
  auto& boosters = *BoosterManager::GetInstance();
  Receive(
      R"([{"itemId": 72, "inventoryItems": [{"id": 111, "itemId": 72, "isCanExpire": true, "expireDate": 1002}]}])");
  EXPECT_EQ(boosters.GetBoosterRemainingTime(ItemType::BOOSTER_EXP_2X), 2);
  // One more makes it longer.
  Receive(
      R"([{"itemId": 72, "inventoryItems": [{"id": 111, "itemId": 72, "isCanExpire": true, "expireDate": 1004}]}])");
  Pass(3);
  EXPECT_TRUE(boosters.IsBoosterExists(ItemType::BOOSTER_EXP_2X));
  Pass(1.1f);
  EXPECT_FALSE(boosters.IsBoosterExists(ItemType::BOOSTER_EXP_2X));
  EXPECT_EQ(ear.Take(), "removed ");
  EXPECT_EQ(boosters.GetBoosterRemainingTime(ItemType::BOOSTER_EXP_2X), -1);
  ModelHooks::sNow = now;
}

TEST_F(RewardArrivalTest, EachKindOfBoosterEnds) {
  auto now = std::exchange(ModelHooks::sNow, [] { return int64_t(1000); });
  const std::pair<ItemType, const ProductType*> KINDS[] = {
      {ItemType::BOOSTER_EXP_2X, ProductType::BOOSTER_EXP_2X},
      {ItemType::BOOSTER_TROPHY_2X, ProductType::BOOSTER_TROPHY_2X},
      {ItemType::BOOSTER_PASS_2X, ProductType::BOOSTER_PASS_2X}};
  for (const auto& [type, product] : KINDS) {
    auto item = std::make_shared<Item>();
    item->id = 900 + int(type);
    item->type = type;
    known.items.AddUnlisted(item);
    auto booster = std::make_shared<InventoryItem>();
    booster->id = 50'000 + item->id;
    booster->itemId = item->id;
    booster->isCanExpire = true;
    booster->expireDate = 1002;
    Mine().inventoryItems.push_back(booster);
    SendEvent(InventoryManager::EVENT_PRODUCT_REWARDED, product);
    EXPECT_TRUE(BoosterManager::GetInstance()->IsBoosterExists(type)) << item->id;
    Pass(2.1f);
    EXPECT_FALSE(BoosterManager::GetInstance()->IsBoosterExists(type)) << item->id;
  }
  ModelHooks::sNow = now;
}

}  // namespace
