#include <fstream>
#include <nlohmann/json.hpp>

#include "features/shop/free_rewards/watch_and_earn_manager.h"
#include "features/shop/gem_bank/gem_bank_manager.h"
#include "features/shop/pack_info_dialog.h"
#include "features/shop/pack_slots/pack_slot_manager.h"
#include "model/hooks.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "tests/features/rewards/presents_play_test.h"
#include "ui/alert_dialog.h"

namespace {

// The real program and the local servers, for somebody who has won two packs, filled a gem bank and reached the ladder.
struct CutOffTest : PresentsPlayTest {
  CutOffTest() {
    End();
    Stop();
    nlohmann::json world;
    std::ifstream(folder / "world.json") >> world;
    nlohmann::json& account = world["accounts"][0];
    account["user"]["level"] = 3;
    account["packSlots"] = nlohmann::json::parse(R"([
        {"id": 1, "startDate": 0, "endDate": 0, "price": 25, "openDuration": 600, "isLocked": true, "offerId": 100},
        {"id": 2, "startDate": 0, "endDate": 2000000000, "price": 5, "openDuration": 600, "isLocked": false, "offerId": 100}])");
    account["gemBank"] = nlohmann::json::parse(R"({"gem": 75, "level": 2, "gemBankLevel":
        {"id": 2, "level": 2, "maxGem": 75, "price": 600, "priceType": 2, "analyticsKey": "gem_bank_2"}})");
    std::ofstream(folder / "world.json") << world;
    Start();
    Begin();
    Await("the main screen", IsOnMainScreen);
  }

  static const Node& Find(const char* name) {
    Node* found = nullptr;
    Await(name, [&] {
      auto* dialog = Get<BaseDialog>();
      found = (dialog ? dialog->GetNode() : BaseController::GetCurrentFragment()->GetNode()).FindBelow(name);
      return found && found->IsActiveInHierarchy();
    });
    Wait(0.7f);
    return *found;
  }
};

TEST_F(CutOffTest, WhatIsPaidOrEarnedIsMineOnceThoughTheAnswerIsLost) {
  const struct {
    const char* path;
    std::vector<const char*> taps;
    const char* balances;  // gems, coins, cash afterwards
  } roads[] = {{"packetSlot/collect", {"Slot1", "OpenNowButton", "PositiveButton"}, "475 5000 0"},
               {"shop/buy", {"GemBank", "ClaimButton", "PositiveButton"}, "550 4400 0"},
               {"watchAndEarn/increaseAdWatchCountV2", {"WatchAndEarn", "Offer"}, "550 4600 0"}};
  for (const auto& [path, taps, balances] : roads) {
    SCOPED_TRACE(path);
    Wait(1);
    Try(R"({"cutOff": ")" + std::string(path) + R"("})");
    for (const char* name : taps) Tap(Find(name));
    Wait(1);
    Await("the end of it", [] { return !Get<ProgressDialog>(); });
    ExpectBothSidesAgree();
    Restart();
    EXPECT_EQ(GetPossessions()[0], balances);
  }
  EXPECT_EQ(known.packSlots.size(), 1u);
  EXPECT_EQ(known.userGemBank->gem, 0);
  EXPECT_EQ(known.userGemBank->level, 3);
  EXPECT_EQ(known.userWatchAndEarn->rewardIndex, 1);
}

// One tap collects a pack that is ready. One that isn't costs gems.
TEST_F(CutOffTest, AClockPutForwardOpensNoPack) {
  static const auto realNow = ModelHooks::sNow;
  const struct ClockPutRight {
    ~ClockPutRight() { ModelHooks::sNow = realNow; }
  } putRight;
  for (const char* when : {"under way", "before the start"}) {
    SCOPED_TRACE(when);
    ModelHooks::sNow = [] { return realNow() + 20 * int64_t(365) * 86'400; };
    Tap(Find("Slot2"));
    Await("its dialog", Get<PackInfoDialog>);
    ExpectBothSidesAgree();
    EXPECT_EQ(GetPossessions()[0], "500 5000 0");
    EXPECT_EQ(known.packSlots.size(), 2u);
    Restart();
  }
}

}  // namespace
