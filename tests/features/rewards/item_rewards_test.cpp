/*
 * Checks how rewards are shown on the main screen: on tiles, in dialogs that wait for one another,
 * on the bar of currencies and beside the player's name. The fixture puts a clock of its own into
 * ModelHooks, fills the sample catalogue and opens the main page, on which the tests place their
 * tiles and dialogs. Most checks read texts through TextOf after a Wait has given the screen time
 * to change. The last tests are about the question before a purchase and the size of effects.
 */
#include "core/device/audio_manager.h"
#include "features/collection/inventory_manager.h"
#include "features/main_screen/main_fragment.h"
#include "features/rewards/booster_manager.h"
#include "features/rewards/confirm_buy.h"
#include "features/rewards/dialogs/currency_reward_dialog.h"
#include "features/rewards/dialogs/item_reward_dialogs.h"
#include "features/rewards/pictures/reward_item_layout.h"
#include "features/samples/sample_rewards.h"
#include "features/shop/shop_fragment.h"
#include "model/collection/item_types.h"
#include "model/hooks.h"
#include "model/known.h"
#include "model/rewards/rewards.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/shop/types.h"
#include "tests/features/main_screen/main_screen_test.h"
#include "ui/alert_dialog.h"
#include "ui/widgets/carousel_view.h"

namespace {

// Moved by hand and not set back between tests, so a date in a test has to be reckoned from it.
int64_t sNow = 1'800'000'000;

// On the main screen, where most things are won.
struct ItemRewardsTest : MainScreenTest {
  ItemRewardsTest() {
    ModelHooks::sNow = [] { return sNow; };
    FillSampleCatalogue();
    page = &Open();
  }
  ~ItemRewardsTest() override { ModelHooks::sNow = mRealNow; }
  BaseActivity& Activity() { return *page->GetActivity(); }
  // The first of its type. The catalogue must have one, as the result of the search is used
  // unchecked.
  static Ref<Item> FindItem(ItemType type) {
    const auto& items = known.items.GetAll();
    return *std::ranges::find_if(items, [&](const Ref<Item>& item) { return item->type == type; });
  }
  // Empty for a text that is missing, hidden itself or below something hidden; so a comparison
  // with "" asks whether nothing can be read there.
  static std::string TextOf(const BaseController& screen, const char* path) {
    const auto* text = screen.FindOptional<TextView>(path);
    return text && text->GetNode().IsActiveInHierarchy() ? text->GetText() : "";
  }

  MainFragment* page;

 private:
  // Initialised before the body of the constructor replaces the clock, so it holds the real one.
  decltype(ModelHooks::sNow) mRealNow = ModelHooks::sNow;
};

TEST_F(ItemRewardsTest, ATileShowsWhatItsKindNeeds) {
  // For a hero the count is his level, for a pack or a card the number of pieces. A count of 1 is
  // not written on a pack, nor is level 1 on a hero.
  const Ref<Item> hero = FindItem(ItemType::HERO), card = FindItem(ItemType::HERO_CARD);
  const struct {
    const ProductType* type;
    Ref<Item> item;
    int count;
    const char *part, *text;  // of which a visible one says that
  } cases[] = {
      {ProductType::GEM, nullptr, 1500, "Count", "1,500"},
      {ProductType::CHARACTER_PACK_RARE, nullptr, 1, "Count/Text", ""},
      {ProductType::CHARACTER_PACK_RARE, nullptr, 3, "Count/Text", "3"},
      {ProductType::HERO_CARD, card, 20, "Name", "Morso"},
      {ProductType::HERO, hero, 1, "Level/Text", ""},
      {ProductType::HERO, hero, 4, "Level/Text", "4"},
      {ProductType::HERO, hero, 4, "Power", "151"},
      {ProductType::HERO, nullptr, 1, "Name", ""},  // the catalogue is older than the answer
      {ProductType::SKIN, FindItem(ItemType::BALL), 1, "Name", ""},
  };
  for (const auto& [type, item, count, part, text] : cases) {
    auto& tile = BaseController::CreatePrefab<RewardItemLayout>(&page->GetNode());
    tile.SetData(nullptr, item, type, count);
    Wait(0.1f);
    EXPECT_EQ(TextOf(tile, part), text) << type->name << " " << count;
    tile.Destroy();
  }
}

TEST_F(ItemRewardsTest, ABoxOfEmojisShowsThem) {
  auto offer = std::make_shared<Offer>();
  offer->type = OfferType::EMOJI_BOX_COOL;
  auto& tile = BaseController::CreatePrefab<RewardItemLayout>(&page->GetNode());
  tile.SetData(offer, nullptr, ProductType::EMOJI_BOX, 1);
  Wait(0.1f);
  auto* emojis = tile.FindOptional<CarouselView>("CarouselView");
  EXPECT_TRUE(emojis && emojis->GetNode().IsActiveInHierarchy());
}

TEST_F(ItemRewardsTest, ThingsWaitForTheirClaimAndForEachOther) {
  const Ref<Item> card = FindItem(ItemType::ACCESSORY_CARD);
  // All three are asked for at once, but one is open at a time, in this order.
  AccessoryRewardDialog::Show(Activity(), {card->accessory, card->rarity}, 3);
  BallTrailRewardDialog::Show(Activity(), BallTrail(), 3);
  RemoveAdsRewardDialog::Show(Activity(), 3);
  Wait(0.5f);
  auto* accessory = Get<AccessoryRewardDialog>();
  ASSERT_TRUE(accessory);
  EXPECT_EQ(TextOf(*accessory, "Name"), "Racers");
  EXPECT_EQ(TextOf(*accessory, "Power"), "7") << "the average of its three values";
  // Neither the back button nor a tap beside the button may stand in for the claim: the next
  // dialog would show that the first was closed.
  PressBack();
  finger.Tap({100, 700});
  Wait(0.1f);
  EXPECT_FALSE(Get<BallTrailRewardDialog>());
  Tap(accessory->Find<Node>("ClaimButton"));
  Wait(0.5f);
  ASSERT_TRUE(Get<BallTrailRewardDialog>());
  Tap(Get<BallTrailRewardDialog>()->Find<Node>("ClaimButton"));
  // The last dialog has no claim to wait for. It is still there 1.8 seconds after the tap that
  // made room for it, and gone at 2.3.
  Wait(1.8f);
  EXPECT_TRUE(Get<RemoveAdsRewardDialog>()) << "it can be read";
  Wait(0.5f);
  EXPECT_FALSE(Get<RemoveAdsRewardDialog>()) << "and goes by itself";
}

TEST_F(ItemRewardsTest, CurrenciesFlyIntoTheDialogsOwnBarAndThenBelongToThePlayer) {
  auto gemsOn = [](const BaseController& screen) { return TextOf(screen, "Gem/Text"); };
  // The balance changes when the dialog runs this function, not when it opens: it shows 326 at
  // first and 326 + 50 = 376 once the gems have landed. The page's own bar is hidden meanwhile and
  // comes back with the new sum.
  CurrencyRewardDialog::Show(
      Activity(), {ProductType::GEM, 50, 100, 0},
      [] {
        GetInventory()->gem += 50;
        SendEvent(InventoryManager::EVENT_RESOURCES_UPDATED);
      },
      7);
  Wait(0.5f);
  const auto* dialog = Get<CurrencyRewardDialog>();
  ASSERT_TRUE(dialog);
  EXPECT_EQ(gemsOn(*page), "") << "one bar is enough";
  EXPECT_EQ(gemsOn(*dialog), "326");
  Wait(2.9f);
  EXPECT_EQ(gemsOn(*dialog), "376");
  EXPECT_EQ(TextOf(*dialog, "Coin/Text"), "18.4K") << "of several currencies one flies";
  Wait(0.5f);
  EXPECT_FALSE(Get<CurrencyRewardDialog>());
  EXPECT_EQ(gemsOn(*page), "376");
}

TEST_F(ItemRewardsTest, EachCurrencyIsToldWithItsOwnAmountAndItsOwnBalance) {
  const std::pair<const ProductType*, const char*> AMOUNTS[] = {
      {ProductType::GEM, "50"}, {ProductType::COIN, "1,200"}, {ProductType::CASH, "7"}};
  for (const auto& [type, amount] : AMOUNTS) {
    // All three amounts are given each time, so one taken from the wrong field would be seen. The
    // function is empty, which keeps the balances the same in all three rounds.
    CurrencyRewardDialog::Show(
        Activity(), {.productType = type, .earnedGem = 50, .earnedCoin = 1200, .earnedCash = 7}, {}, 7);
    Wait(0.5f);
    auto& dialog = *Get<CurrencyRewardDialog>();
    EXPECT_EQ(TextOf(dialog, "Amount"), amount);
    EXPECT_EQ(ReadAll(dialog.Find<Node>("ResourcesLayout")), "18.4K|326|40|");
    dialog.Hide();
    Wait(0.5f);
  }
}

TEST_F(ItemRewardsTest, ABalanceLeadsToTheShop) {
  Tap(*FindSeen(*FindSeen(page->GetNode(), "Resources"), "Coin"));
  Wait(0.5f);
  EXPECT_TRUE(Get<ShopFragment>());
}

TEST_F(ItemRewardsTest, ABoosterCountsDownOnItsTileAndIsSeenBesideMyName) {
  auto offer = std::make_shared<Offer>();
  offer->type = OfferType::BOOSTER_EXP_2X;
  offer->offerItems = {std::make_shared<OfferItem>()};
  // In seconds: 30 * 60 = 1,800, which the tile writes as "30 min".
  offer->offerItems.front()->duration = 30 * 60;
  auto& tile = BaseController::CreatePrefab<RewardItemLayout>(&page->GetNode());
  tile.SetData(offer, nullptr, ProductType::BOOSTER_EXP_2X, 1);
  Wait(0.1f);
  const Node& badge = page->Find<Node>("Me/Booster");
  EXPECT_EQ(TextOf(tile, "Duration"), "30 min");
  EXPECT_FALSE(badge.IsActive());

  auto booster = std::make_shared<Item>();
  booster->id = 77;
  booster->type = ItemType::BOOSTER_EXP_2X;
  // The inventory entry names its item by id alone, so the catalogue has to know the item before
  // the entry is merged.
  known.items.AddUnlisted(booster);
  auto entry = std::make_shared<InventoryItem>();
  entry->id = 770;
  entry->itemId = booster->id;
  // 90 seconds ahead, hence "1m 30s"; when the clock has moved on by 60 of them, "30s" are left.
  // While the booster runs, the time left takes the place of the duration.
  entry->expireDate = sNow + 90;
  GetInventory()->MergeInventoryItems({entry});
  SendEvent(InventoryManager::EVENT_PRODUCT_REWARDED, ProductType::BOOSTER_EXP_2X);
  Wait(0.1f);
  EXPECT_EQ(TextOf(tile, "Duration"), "");
  EXPECT_EQ(TextOf(tile, "Time"), "1m 30s");
  EXPECT_TRUE(badge.IsActive());
  sNow += 60;
  // Moving the clock announces nothing, so the tile needs time to look at it again.
  Wait(1.1f);
  EXPECT_EQ(TextOf(tile, "Time"), "30s");
  BoosterManager::GetInstance()->RemoveExpBooster();
  Wait(0.1f);
  EXPECT_EQ(TextOf(tile, "Duration"), "30 min");
  EXPECT_EQ(TextOf(tile, "Time"), "");
  EXPECT_FALSE(badge.IsActive());
}

TEST_F(ItemRewardsTest, NothingIsBoughtWithoutAYes) {
  int bought = 0;
  for (const char* answer : {"NegativeButton", "PositiveButton"}) {
    // In the second round this says that the no of the first has bought nothing, which is why the
    // no comes first.
    EXPECT_EQ(bought, 0);
    ConfirmBuy([&] { bought++; });
    Wait(0.5f);
    Tap(Get<AlertDialog>()->Find<Node>(answer));
    Wait(0.5f);
  }
  EXPECT_EQ(bought, 1);
}

// An explosion that was asked for too early goes off when it is there, and each effect is as large as its view.
TEST_F(ItemRewardsTest, EffectsSuitTheirView) {
  // The trail below is created as "bt_test" but loads the layout with "_ui" at the end; the other
  // two use their names as they are.
  for (const char* name : {"bt_test_ui", "gc_test", "ge_test"}) {
    // Nothing is emitted until the effect is told to play, and then five particles at once, so
    // their number tells whether it was.
    WriteLayout(name, R"(<Particles plays="false" rate="0" burst="5" life="1 1"/>)");
  }
  auto& parent = page->GetNode();
  auto& explosion = GoalExplosionView::Create(parent, "ge_test", {400, 400});
  explosion.SetKey("ge_test", false);
  // Follows SetKey without a Wait, so the layout isn't there yet and the wish to play has to be
  // remembered.
  explosion.PlayParticleAnim();
  EffectView* views[] = {&BallTrailView::Create(parent, "bt_test", {400, 400}),
                         &GoalCelebrationView::Create(parent, "gc_test", {400, 400}), &explosion};
  Wait(0.1f);
  // In the order of views. Each kind has its own width at which the scale is 1: the explosion,
  // made for 800, is halved in a view of 400.
  const float scales[] = {400 / 240.f, 400 / 384.f, 400 / 800.f};
  for (int i = 0; i < 3; i++) {
    const auto* effect =
        views[i]->GetNode().FindBelow("PrefabView")->GetChildren().front()->GetComponent<Particles>();
    ASSERT_TRUE(effect);
    EXPECT_FLOAT_EQ(effect->GetNode().GetScale().x, scales[i]);
    // The explosion alone was played; the other two must have stayed still.
    EXPECT_EQ(effect->GetCount(), i == 2 ? 5 : 0);
  }
}

}  // namespace
