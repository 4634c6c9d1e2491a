#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/canvas.h"
#include "features/shop/bundles/bundle_dialog.h"
#include "features/shop/bundles/bundle_manager.h"
#include "model/account/settings_records.h"
#include "model/shop/bundle_records.h"
#include "model/shop/responses.h"
#include "tests/features/rewards/presents_play_test.h"
#include "ui/alert_dialog.h"

namespace {

// The real program and the local servers, for somebody at level 2 who was shown the second offer last.
struct BundlesPlayTest : PresentsPlayTest {
  BundlesPlayTest() {
    End();
    Stop();
    nlohmann::json world;
    std::ifstream(folder / "world.json") >> world;
    nlohmann::json& account = world["accounts"][0];
    account["user"]["level"] = 2;
    account["preferences"] = R"({"bundlePrefs": {"lastShownBundleId": 2}})";
    std::ofstream(folder / "world.json") << world;
    Start();
    Try(R"({"config": {"autoBundleShowInterval": 0}})");
    Begin();
  }

  // Taps on the page's button when the page has come to rest.
  static void TapBuy(const char* pageName) {
    const Node* page = nullptr;
    Await(pageName, [&] {
      auto* dialog = Get<BundleDialog>();
      page = dialog ? dialog->GetNode().FindBelow(pageName) : nullptr;
      return page && page->IsActiveInHierarchy();
    });
    Wait(1);
    Tap(*page->FindBelow("BuyButton"));
  }
  static bool IsDialogSeen() { return Get<BundleDialog>()->GetNode().GetComponent<GroupFader>()->alpha > 0; }
  static int CountAds() { return GetUserPrefs()->bundlePrefs->GetRewardedAdWatchCount("bundle_4"); }
  static const List<int>& GetPurchases() { return known.bundleStatistics->purchasedBundleIds; }
};

TEST_F(BundlesPlayTest, AnOfferComesByItselfAndIsPaidWithCoinsAndAnotherWithAdsAcrossRestarts) {
  TapBuy("bundle_content_card_packs");
  const Node& page = Get<BundleDialog>()->Find<Node>("BundleContent");
  EXPECT_EQ(page.FindBelow("UndiscountedPrice")->FindBelow("Text")->GetComponent<Label>()->GetText(),
            "1,500");
  Await("the question", Get<AlertDialog>);
  Wait(0.5f);
  const int coin = GetInventory()->coin;
  Tap(Get<AlertDialog>()->Find<Node>("PositiveButton"));
  Await("the presents", [] { return !IsDialogSeen(); });
  EXPECT_NEAR(GetInventory()->coin, coin - 900, 100);  // a card too many is refunded
  while (!IsDialogSeen()) {
    const Node& present = Get<BaseDialog>()->GetNode();
    const Node* claim = present.FindBelow("ClaimButton");
    Tap(claim && claim->IsActiveInHierarchy() ? *claim : present);
  }
  EXPECT_EQ(GetPurchases(), List<int>({3}));

  Get<BundleDialog>()->Choose(4);
  TapBuy("bundle_content_ads_for_coins");
  Await("the ad", [] { return CountAds() == 1; });
  auto possessions = GetPossessions();
  Restart();
  EXPECT_EQ(GetPossessions(), possessions);
  EXPECT_EQ(GetPurchases(), List<int>({3}));
  EXPECT_EQ(CountAds(), 1);

  // The next one in turn is the same; what has ended the clock's run is remembered.
  TapBuy("bundle_content_ads_for_coins");
  Await("the second ad", [] { return CountAds() == 2; });
  Try(R"({"cutOff": "shop/buy", "config": {"autoBundleShowInterval": 0}})");
  TapBuy("bundle_content_ads_for_coins");
  Wait(1);
  Restart();
  EXPECT_EQ(GetInventory()->coin, std::stoi(possessions[0].substr(possessions[0].find(' '))) + 800);
  EXPECT_EQ(GetPurchases(), List<int>({3, 4}));
  EXPECT_EQ(CountAds(), 0);
}

}  // namespace
