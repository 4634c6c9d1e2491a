/*
 * Checks pack slots, offers limited by level and the gem bank against a clock that stands still at
 * 1000. The fixture replaces the shared time hook and the config for each test, and the records
 * read both when a getter is called.
 */
#include "model/hooks.h"
#include "model/shop/product_types.h"
#include "model/start/config_records.h"
#include "tests/support/catalogue_test.h"

namespace {

struct ShopRecordsTest : CatalogueTest {
  ShopRecordsTest() {
    ModelHooks::sNow = [] { return int64_t(1000); };
    known.config = std::make_shared<Config>();
    known.config->slotOneMinutePrice = 0.1f;
  }
  ~ShopRecordsTest() override { ModelHooks::sNow = now; }
  // Initialised before the constructor's body runs, so it holds the earlier hook and not the
  // lambda; the destructor puts it back.
  int64_t (*now)() = ModelHooks::sNow;
};

TEST_F(ShopRecordsTest, ASlotOpensWithTimeOrGems) {
  // Minutes are rounded up: 61 seconds give 2 and -61 give -1. At 0.1 per minute the price is
  // rounded down but is at least 1 while time is left: 95 minutes cost 9.5, so 9, and 1 minute
  // costs 1. A locked slot is neither opening nor openable.
  const struct {
    bool isLocked;
    int secondsLeft;
    bool isOpening, isOpenable;
    int minutes, price;
  } cases[] = {{true, -5, false, false, 0, 0},    {false, 0, false, true, 0, 0},
               {false, 60, true, false, 1, 1},    {false, 61, true, false, 2, 1},
               {false, 5700, true, false, 95, 9}, {false, -61, false, true, -1, 0}};
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.secondsLeft);
    PackSlot slot;
    slot.isLocked = expected.isLocked;
    slot.endDate = 1000 + expected.secondsLeft;
    EXPECT_EQ(slot.IsOpening(), expected.isOpening);
    EXPECT_EQ(slot.IsOpenable(), expected.isOpenable);
    EXPECT_EQ(slot.GetRemainingTimeInMinutes(), expected.minutes);
    EXPECT_EQ(slot.GetPrice(), expected.price);
  }
}

TEST_F(ShopRecordsTest, AnOfferAboveMyLevelIsNotThere) {
  Add<Offer>(R"({"id": 3, "type": 100, "minPlayerLevel": 5})");
  PackSlot slot;
  slot.offerId = 3;
  known.user->level = 4;
  // The level is compared on each call, and reaching the minimum of 5 is enough.
  EXPECT_FALSE(slot.GetOffer());
  EXPECT_EQ(slot.GetProductType(), ProductType::NONE);
  known.user->level = 5;
  EXPECT_EQ(slot.GetProductType(), ProductType::CHARACTER_PACK_COMMON);
}

TEST_F(ShopRecordsTest, AGemBankShowsThatItIsThere) {
  // A bar below 10 percent is raised to 10, and a maximum of 0 gives 10 as well.
  const int cases[][3] = {{3, 100, 10}, {55, 100, 55}, {100, 100, 100}, {0, 0, 10}};
  for (const auto& [gem, maxGem, percentage] : cases) {
    UserGemBank bank;
    bank.gem = gem;
    bank.gemBankLevel = std::make_shared<GemBankLevel>();
    bank.gemBankLevel->maxGem = maxGem;
    EXPECT_EQ(bank.GetProgressPercentage(), percentage) << gem << " of " << maxGem;
  }
}

}  // namespace
