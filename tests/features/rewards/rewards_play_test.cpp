#include "tests/features/rewards/presents_play_test.h"

namespace {

using RewardsPlayTest = PresentsPlayTest;

TEST_F(RewardsPlayTest, WhatIsTappedOpenIsTheSameOnBothSides) {
  PlayFor(
      R"("character_pack_small", "card_hero_morso 3", "accessory_pack_small", "box_epic", "ball_pack_common",
             "emoji_pack_cool", "emoji_box_cool", "gc_pack_common", "glasses_sport", "bt_fire", "goal_emoji_roar",
             "ge_fire", "sb_fire", "hero_axi", "hero_default", "remove_ads", "gem 30", "coin 200", "cash 4")");
  EXPECT_EQ(
      TapThrough(),
      "CardPackRewardDialog CardPackRewardDialog CardPackRewardDialog BoxRewardDialog CurrencyRewardDialog "
      "CardPackRewardDialog GoalCelebrationRewardDialog BallRewardDialog EmojiRewardDialog "
      "EmojiBoxRewardDialog "
      "GoalCelebrationRewardDialog AccessoryRewardDialog BallTrailRewardDialog GoalEmojiRewardDialog "
      "GoalExplosionRewardDialog ScoreBannerRewardDialog HeroRewardDialog HeroUpgradeRewardDialog "
      "RemoveAdsRewardDialog "
      "CurrencyRewardDialog CurrencyRewardDialog CurrencyRewardDialog ");
  const auto possessions = GetPossessions();
  Restart();
  EXPECT_EQ(GetPossessions(), possessions);
  EXPECT_FALSE(Get<BaseDialog>());
}

TEST_F(RewardsPlayTest, AGameThatIsKilledHalfwayLosesNothing) {
  const int gem = GetInventory()->gem;
  PlayFor(R"("gem 30", "card_hero_default 3", "box_common", "ball_mint", "ball_mint")");
  Restart();
  EXPECT_EQ(GetInventory()->gem, gem + 30);
  EXPECT_GE(GetInventory()->GetInventoryItemById(FIRST_ENTRY_ID + 51)->count, 3);
  EXPECT_EQ(GetInventory()->GetInventoryItemById(FIRST_ENTRY_ID + 102)->count, 1);
}

}  // namespace
