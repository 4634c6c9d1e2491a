#include "features/rewards/booster_manager.h"
#include "features/shop/free_rewards/watch_and_earn_dialog.h"
#include "features/shop/free_rewards/watch_and_earn_manager.h"
#include "features/shop/gem_bank/gem_bank_dialog.h"
#include "features/shop/gem_bank/gem_bank_manager.h"
#include "features/shop/pack_info_dialog.h"
#include "features/shop/pack_slots/pack_slot_manager.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "tests/features/shop/shop_test.h"

namespace {

constexpr int MINUTE = 60, HOUR = 3600, DAY = 24 * HOUR;
constexpr int64_t SERVERS_TIME = 1'800'000'000;  // when the game begins

// A device whose own clock anybody may set. The one that runs since it was switched on nobody can.
struct ClocksTest : ShopTest {
  ClocksTest() {
    ModelHooks::sUptime = [] { return sUptime; };
    known.config->slotOneMinutePrice = 0.5f;
    known.config->slotSpeedUpTime = 30;
  }
  ~ClocksTest() override { ModelHooks::sUptime = mRealUptime; }

  // A won pack, a full gem bank, a ladder and a booster, all of which end in two hours.
  void Begin() {
    const std::string end = std::to_string(SERVERS_TIME + 2 * HOUR);
    known.serverTimeAtBoot.reset();
    Receive(
        R"({"id": 70, "inventoryItems": [{"id": 106, "itemId": 72, "isCanExpire": true, "expireDate": )" +
            end + "}]}",
        std::string(CATALOGUE) + R"(, "serverTime": )" + std::to_string(SERVERS_TIME) +
            R"(, "userPacketSlots": [{"id": 1, "offerId": 1, "endDate": )" + end + "}]" +
            R"(, "userGemBank": {"gem": 30, "endDate": )" + end +
            R"(, "gemBankLevel": {"id": 7, "maxGem": 30, "priceType": 2, "price": 9}})" +
            R"(, "userWatchAndEarn": {"watchAndEarnLevelId": 1, "endDate": )" + end + "}" +
            R"(, "watchAndEarnLevels": [{"id": 1, "watchAndEarnRewards": [{"price": 2, "itemId": 51}]}])");
  }
  template <class Dialog>
  std::string Read(const char* path) {
    Pass(1.1f);
    const auto* text = Get<Dialog>()->template FindOptional<TextView>(path);
    const std::string read = text && text->GetNode().IsActiveInHierarchy() ? text->GetText() : "-";
    Get<Dialog>()->Hide();
    Pass(1);
    return read;
  }
  // What the player sees of each, and what it would cost.
  std::string Describe() {
    const Ref<PackSlot>& slot = known.packSlots[0];
    std::string all = std::to_string(slot->GetPrice()) + " gems";
    PackInfoDialog::Show(*activity, slot);
    all += ", pack " + Read<PackInfoDialog>("OpenNowButton/Time/Text");
    auto offer = std::make_shared<Offer>();
    offer->priceType = PriceType::REWARDED_AD;
    auto info = std::make_shared<PackInfo>();
    info->endDate = SERVERS_TIME + 2 * HOUR;
    PackInfoDialog::Show(*activity, offer, info);
    all += ", free pack " + Read<PackInfoDialog>("NextFree");
    GemBankDialog::Show(*activity);
    all += ", bank of " + std::to_string(known.userGemBank->gem) + " " +
           Read<GemBankDialog>("RemainingTime/Text");
    WatchAndEarnDialog::Show(*activity);
    all += ", ladder " + Read<WatchAndEarnDialog>("RestartTime/Text");
    return all + ", booster " +
           std::to_string(BoosterManager::GetInstance()->GetBoosterRemainingTime(ItemType::BOOSTER_EXP_2X));
  }

  static inline double sUptime;

 private:
  decltype(ModelHooks::sUptime) mRealUptime = ModelHooks::sUptime;
};

TEST_F(ClocksTest, WhereTheyCostSomethingOnlyTheServersTimeCounts) {
  const struct {
    const char* clock;
    int atStart, underWay;  // seconds ahead of the servers'
  } cases[] = {
      {"right", 0, 0},
      {"ahead", 5 * HOUR, 5 * HOUR},
      {"days ahead", 3 * DAY, 3 * DAY},
      {"behind", -5 * HOUR, -5 * HOUR},
      {"put forward under way", 0, 2 * HOUR},
      {"put back under way", 0, -2 * HOUR},
      {"ahead, then put right", 3 * DAY, 0},
      {"behind, then put right", -3 * DAY, 0},
  };
  for (const auto& [clock, atStart, underWay] : cases) {
    SCOPED_TRACE(clock);
    sUptime = 1000.9;
    sNow = SERVERS_TIME + atStart;
    Begin();
    sUptime += 30 * MINUTE;
    sNow = SERVERS_TIME + 30 * MINUTE + underWay;
    EXPECT_EQ(Describe(),
              "45 gems, pack 1h 30m, free pack Free in 1h 30m, bank of 30 1h 30m, ladder New presents in 1h "
              "30m, booster 5400");

    // A night later, which the phone has slept through.
    sUptime += 90 * MINUTE - 1;
    EXPECT_TRUE(known.packSlots[0]->IsOpening()) << "a tap would cost a gem";
    sUptime += 1;
    EXPECT_TRUE(known.packSlots[0]->IsOpenable());
    EXPECT_TRUE(known.userGemBank->IsExpired());
    EXPECT_LE(known.userWatchAndEarn->GetRestartDuration(), 0);
    Loop::SetPaused(true);
    Loop::SetPaused(false);
    Pass(0.1f);
    EXPECT_FALSE(BoosterManager::GetInstance()->IsBoosterExists(ItemType::BOOSTER_EXP_2X));
  }
}

}  // namespace
