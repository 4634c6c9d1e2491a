/*
 * Taps three times on an item that costs two ads and reads from a diary which of the two callbacks
 * each tap has run.
 */
#include "features/ads/ad_payment.h"

#include "features/ads/ad_manager.h"
#include "model/shop/records.h"
#include "tests/support/game_test.h"

namespace {

TEST_F(GameTest, EachTapIsAnAdUntilTheyPay) {
  std::string diary;
  StoreItem ball;
  ball.id = 5;
  ball.adsRequiredToClaim = 2;
  auto tap = [&] {
    AdPayment::For(
        ball, AdTag::WATCH_AD_FOR_BUY_BALL, [&] { diary += "watched "; }, [&] { diary += "paid "; })
        .Pay();
  };
  tap();
  EXPECT_EQ(std::exchange(diary, ""), "watched ");
  tap();
  EXPECT_EQ(std::exchange(diary, ""), "watched paid ");
  // The purchase has failed.
  tap();
  // No third ad: the two watched before still cover the price.
  EXPECT_EQ(diary, "paid ");
}

}  // namespace
