#include <fstream>
#include <regex>

#include "core/device/preference_helper.h"
#include "engine/picture.h"
#include "features/analytics/vexo_analytics_manager.h"
#include "features/start/terms_and_conditions_dialog.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/collection/item_records.h"
#include "model/shop/product_types.h"
#include "model/shop/requests.h"
#include "model/shop/types.h"
#include "net/servers.h"
#include "tests/support/game_on_main_screen.h"
#include "ui/alert_dialog.h"

namespace {

// The real program on a phone, as a new player. What it says of itself is what the local servers have written down.
struct DiaryTest : StartedGame {
  ~DiaryTest() override { End(); }

  std::vector<std::string> ReadDiary() const {
    std::vector<std::string> lines;
    std::ifstream file(folder / "diary");
    for (std::string line; std::getline(file, line);) lines.push_back(line);
    return lines;
  }
  // The names of the events, each with a space; without what is of no interest here, ads among it.
  std::string GetNames() const {
    std::string names;
    for (const std::string& line : ReadDiary()) {
      std::smatch parts;
      const std::regex form(R"(\d{4}-\d\d-\d\d \d\d:\d\d:\d\d \d+ (\w+).*)");
      EXPECT_TRUE(std::regex_match(line, parts, form)) << line;
      if (!parts[1].str().starts_with("AD_")) names += parts[1].str() + " ";
    }
    return names;
  }
};

TEST_F(DiaryTest, TellsOfANewPlayerUpToTheEndOfTheFirstMatch) {
  Try(R"({"searchTime": 100, "presents": [],
      "matchOptions": {"time": 8, "extraTime": 0, "isGoldenGoalEnable": false}})");
  Begin(device, "android");
  Await("the terms", Get<TermsAndConditionsDialog>);
  Wait(1);
  Tap(Get<TermsAndConditionsDialog>()->Find<Node>("AcceptButton"));
  ChooseFirstCountry();
  Await("the main screen", IsOnMainScreen);
  for (Wait(2); Get<AlertDialog>(); Wait(1)) {  // what the phone asks
    Tap(Get<AlertDialog>()->Find<Node>("PositiveButton"));
  }
  GameOnMainScreen::TapOnMainScreen("PlayButton");
  Await("the match", GameOnMainScreen::IsInMatch);
  Await("the end screen", GameOnMainScreen::IsContinueButtonThere);
  Wait(1);
  Tap(Get<MatchEndDialog>()->Find<Node>("ContinueButton"));
  Await("the main screen", [] { return !Get<MatchEndDialog>() && IsOnMainScreen(); });
  Wait(VexoAnalyticsManager::SEND_INTERVAL + 1);
  EXPECT_EQ(GetNames(),
            "LOGIN LOGIN_GUEST SESSION SESSION_C_1 ASSETS_DOWNLOAD_STARTED ASSETS_DOWNLOAD_FINISHED "
            "MATCH_MAKING_STARTED MATCH_MAKING_MATCH_FOUND TUTORIAL_STEP_STARTED_FIRST_MATCH MATCH_STARTED "
            "MATCH_FINISHED_C_1 MATCH_FINISHED MATCH_AVG_FPS TUTORIAL_STEP_FINISHED_FIRST_MATCH ");

  // The player buys something and is gone.
  auto request = std::make_shared<BuyRequest>();
  request->productId = 600;
  request->shopProductType = ShopProductType::OFFER;
  request->productType = ProductType::BOOSTER_EXP_2X;
  request->price = 400;
  request->priceType = PriceType::COIN;
  const int coin = GetInventory()->coin;
  SendApiRequest(request);
  Await("the purchase", [=] { return GetInventory()->coin != coin; });
  PreferenceHelper::SetUserConsent({});  // as if nothing had come of the question
  End();
  EXPECT_NE(ReadDiary().back().find(R"(BUY {"product":"BOOSTER_EXP_2X"})"), std::string::npos)
      << ReadDiary().back();
  for (const char* service : {"app", "gameplay", "ad_network", "crashes"})
    EXPECT_TRUE(std::filesystem::exists(device.GetPath() + "/vexokick/reports/" + service)) << service;

  // The next start is a session, and the question comes again.
  const size_t length = GetNames().size();
  Begin(device, "android");
  Await("the main screen", IsOnMainScreen);
  Wait(VexoAnalyticsManager::SEND_INTERVAL + 1);
  EXPECT_EQ(GetNames().substr(length), "SESSION SESSION_C_2 ");
}

}  // namespace
