#include "features/collection/inventory/emoji_row.h"
#include "features/collection/inventory/inventory_fragment.h"
#include "model/account/settings_records.h"
#include "model/leagues/requests.h"
#include "tests/features/shop/shop_test.h"
#include "ui/base_dialog.h"

namespace {

struct EmojiPageTest : ShopTest {
  static bool IsBought(int id) {
    bool isBought = false;
    BaseController::sAllControllers.ForEach([&](BaseUtilityController& controller) {
      auto* row = dynamic_cast<EmojiRow*>(&controller);
      isBought |= row && row->GetEmoji() && row->GetEmoji()->id == id && row->GetEmoji()->isBought;
    });
    return isBought;
  }
};

// They come while the page is there, and take an empty place of the wheel.
TEST_F(EmojiPageTest, WhatABoxBringsIsOwnedAndStaysOnTheWheel) {
  Receive(INVENTORY, std::string(CATALOGUE).replace(std::string(CATALOGUE).find(R"("offers": [)"), 11,
                                                    R"("offers": [{"id": 9, "type": 213},)"));
  *GetUserSettings()->emojiSlotSettings2 = {};
  server.answers["v1/store"] = {R"({"success": true, "storeItems": [{"id": 1, "itemId": 61}]})"};
  auto& page = activity->StartFragment<InventoryFragment>();
  Pass(1);
  EXPECT_FALSE(IsBought(61));
  server.answers["v1/store"] = {"", 0};  // from now on they are away
  SendApiRequest(std::make_shared<CollectTrophyRewardRequest>());
  Answer("trophyRoadReward/collect",
         R"("rewards": [{"offerId": 9, "inventoryItems": [{"id": 161, "itemId": 61, "count": 1}]}])");
  Pass(0.5f);
  EXPECT_TRUE(IsBought(61));
  while (BaseDialog* dialog = Get<BaseDialog>()) dialog->Hide(), Pass(0.5f);
  page.Finish();
  Pass(1);
  EXPECT_EQ(GetUserSettings()->emojiSlotSettings2->center, 61);
}

}  // namespace
