#include "engine/assets.h"
#include "engine/template.h"
#include "features/rewards/pictures/reward_item_layout.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/responses.h"
#include "model/collection/skin_records.h"
#include "model/known.h"
#include "model/rewards/records.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "tests/support/started_game.h"

namespace {

struct CataloguePicturesTest : StartedGame {};

// A key that nobody has drawn would be seen only by the player who wins it.
TEST_F(CataloguePicturesTest, AllThatCanBeOwnedIsDrawn) {
  Begin();
  ChooseFirstCountry();
  Await("the main screen", IsOnMainScreen);
  const std::map<ItemType, std::vector<std::string>> templates = {
      {ItemType::GOAL_CELEBRATION, {""}},
      {ItemType::GOAL_EXPLOSION, {""}},
      {ItemType::BALL_TRAIL, {"", "_ui"}},
      {ItemType::GOAL_EMOJI, {"_uiprefab", "_prefab"}},
  };
  const std::map<ItemType, std::string> pictures = {{ItemType::EMOJI, ""},
                                                    {ItemType::BALL, "_ui"},
                                                    {ItemType::SCORE_BANNER, ""},
                                                    {ItemType::ACCESSORY, "_ui"},
                                                    {ItemType::SKIN_PRE_DESIGNED, ""}};
  std::map<ItemType, int> counts;
  for (const Ref<Item>& item : known.items.GetAll()) {
    if (auto kind = templates.find(item->type); kind != templates.end()) {
      counts[item->type]++;
      for (const std::string& ending : kind->second)
        EXPECT_TRUE(Templates::Exists(item->key + ending)) << item->key << ending;
    } else if (auto picture = pictures.find(item->type); picture != pictures.end()) {
      counts[item->type]++;
      EXPECT_TRUE(Assets::Exists("sprites/" + item->key + picture->second + ".png")) << item->key;
    }
  }
  EXPECT_EQ(counts.size(), templates.size() + pictures.size());

  GetSkinItemsResponse all;
  for (const Ref<Item>& item : known.items.GetAll()) {
    all.storeItems.push_back(std::make_shared<StoreItem>());
    all.storeItems.back()->itemId = item->id;
  }
  for (const auto& pieces : {all.GetPatterns(), all.GetBorders(), all.GetIcons()}) {
    EXPECT_GT(pieces.size(), 5u);
    for (const Ref<SkinPiece>& piece : pieces) {
      for (int i = 1; !piece->key.empty() && i <= std::max(piece->layerCount, piece->variantCount); i++)
        EXPECT_TRUE(Assets::Exists("sprites/" + piece->GetKey(i) + ".png")) << piece->GetKey(i);
    }
  }

  for (const Ref<Item>& item : known.items.GetAll()) {
    const std::map<ItemType, std::vector<std::string>> parts = {
        {ItemType::CLUB_BADGE_BORDER, {"_bg", "_body", "_overlay"}},
        {ItemType::CLUB_BADGE_BASE, {""}},
        {ItemType::CLUB_BADGE_AVATAR, {""}}};
    const auto kind = parts.find(item->type);
    if (kind == parts.end()) continue;
    for (const std::string& ending : kind->second)
      EXPECT_TRUE(Assets::Exists("sprites/" + item->key + ending + ".png")) << item->key << ending;
  }
  End();
}

// Whatever is given, its tile shows something: as a present to come, and when it has been won.
TEST_F(CataloguePicturesTest, NoTileIsEmpty) {
  Begin();
  ChooseFirstCountry();
  Await("the main screen", IsOnMainScreen);
  std::vector<std::pair<std::string, Ref<Reward>>> presents;
  auto add = [&](const std::string& name, std::optional<int> Reward::* id, int value) -> Reward& {
    auto reward = std::make_shared<Reward>();
    (*reward).*id = value;
    presents.emplace_back(name, reward);
    return *reward;
  };
  auto addEntry = [](Reward& reward, int itemId) {
    reward.inventoryItems.push_back(std::make_shared<InventoryItem>());
    reward.inventoryItems.back()->itemId = itemId;
    reward.inventoryItems.back()->count = 1;
  };
  for (const Ref<Item>& item : known.items.GetAll())
    if (item->GetProductType() != ProductType::NONE)
      addEntry(add(item->key, &Reward::itemId, item->id), item->id);
  for (const Ref<Offer>& offer : known.offers.GetAll()) {
    add(offer->analyticsKey, &Reward::offerId, offer->id);
    if (offer->offerItems.size() == 1)
      addEntry(add(offer->analyticsKey + " won", &Reward::offerId, offer->id), *offer->offerItems[0]->itemId);
  }
  for (const Ref<Box>& box : known.boxes.GetAll()) add(box->analyticsKey, &Reward::boxId, box->id);
  ASSERT_GT(presents.size(), 150u);

  Node& page = BaseController::GetCurrentFragment()->GetNode();
  for (const auto& [name, reward] : presents) {
    auto& won = RewardItemLayout::Create(page, *reward);
    auto& toCome = BaseController::CreatePrefab<RewardItemLayout>(&page);
    toCome.SetData(reward->GetOffer(), reward->GetItem(), reward->GetProductType(), 1);
    Wait(0.05f);
    for (RewardItemLayout* tile : {&won, &toCome}) {
      EXPECT_FALSE(tile->Find<Node>("Content").GetChildren().empty()) << name;
      tile->Destroy();
    }
  }
  End();
}

}  // namespace
