#include "features/shop/offer_row.h"
#include "features/shop/pack_info_dialog.h"
#include "features/shop/shop_fragment.h"
#include "tests/features/rewards/presents_play_test.h"
#include "ui/alert_dialog.h"

namespace {

// The real program, with somebody who can afford something on each shelf.
struct ShopPlayTest : PresentsPlayTest {
  ShopPlayTest() {
    PlayFor(R"("gem 2000", "coin 20000", "cash 100")");
    TapThrough();
    Await("the main screen", IsOnMainScreen);
    Wait(1);
  }

  static void OpenShop() {
    Tap(BaseController::GetCurrentFragment()->Find<Node>("Dock/Shop"));
    Await("the shop", Get<ShopFragment>);
    Await("the packs", [] { return FindCard(); });
    Wait(1);
  }
  // The first that can be seen.
  static const Node* FindCard() {
    const Node* found = nullptr;
    BaseController::sAllControllers.ForEach([&](BaseUtilityController& controller) {
      auto* row = dynamic_cast<OfferRow*>(&controller);
      if (!found && row && !row->IsDestroyed() && row->GetNode().IsActiveInHierarchy())
        found = &row->GetNode();
    });
    return found;
  }
  static void SayYes() {
    Await("the question", Get<AlertDialog>);
    Wait(0.5f);
    Tap(Get<AlertDialog>()->Find<Node>("PositiveButton"));
  }
  static std::string TakeRewards() {
    Await("the rewards", [] { return Get<BaseDialog>() && !Get<ProgressDialog>() && !Get<AlertDialog>(); });
    return TapThrough();
  }
};

TEST_F(ShopPlayTest, EveryShelfSellsAndBothSidesAgreeOnWhatIsLeft) {
  OpenShop();
  Tap(*FindCard());  // the free pack
  Await("what is in it", Get<PackInfoDialog>);
  Wait(0.5f);
  Tap(Get<PackInfoDialog>()->Find<Node>("FreeButton"));
  Await("the end of the dialog", [] { return !Get<PackInfoDialog>(); });
  EXPECT_EQ(TakeRewards(), "CardPackRewardDialog ");

  const struct {
    const char *tab, *shown;
  } shelves[] = {{"Currency", "CurrencyRewardDialog "},
                 {"Boosters", ""},
                 {"Balls", "BallRewardDialog "},
                 {"Trails", "BallTrailRewardDialog "},
                 {"Emojis", "EmojiRewardDialog "},
                 {"GoalEmojis", "GoalEmojiRewardDialog "},
                 {"Celebrations", "GoalCelebrationRewardDialog "},
                 {"Explosions", "GoalExplosionRewardDialog "},
                 {"Banners", "ScoreBannerRewardDialog "}};
  for (const auto& [tab, shown] : shelves) {
    SCOPED_TRACE(tab);
    const auto before = GetPossessions();
    Tap(Get<ShopFragment>()->Find<Node>(tab));
    Await("the shelf", FindCard);
    Wait(0.5f);
    Tap(*FindCard());
    SayYes();
    Await("the purchase", [&] { return GetPossessions() != before; });
    if (*shown) {
      EXPECT_EQ(TakeRewards(), shown);
    }
    Wait(0.5f);
  }
  const auto possessions = GetPossessions();
  Restart();
  EXPECT_EQ(GetPossessions(), possessions);
}

TEST_F(ShopPlayTest, APurchaseWhoseAnswerIsLostIsMineAndPaidOnce) {
  OpenShop();
  Tap(Get<ShopFragment>()->Find<Node>("Trails"));
  Await("the trails", FindCard);
  Wait(0.5f);
  Try(R"({"cutOff": "shop/buy"})");
  const int coin = GetInventory()->coin;
  Tap(*FindCard());
  SayYes();
  EXPECT_EQ(TakeRewards(), "BallTrailRewardDialog ") << "the game has looked it up";
  EXPECT_FALSE(Get<ShopFragment>()) << "it showed what was";
  EXPECT_EQ(GetInventory()->coin, coin - 900);
  Restart();
  EXPECT_EQ(GetInventory()->coin, coin - 900);
  EXPECT_TRUE(GetInventory()->GetInventoryItemById(FIRST_ENTRY_ID + 501));
}

}  // namespace
