/*
 * Plays the whole program through its ads: one after a match, one for a present, one closed too
 * early, one that fails and one cut off by a restart. The test steers the ads with words left in a
 * file, waits for what appears on the screen, and measures rewards by the ladder in known. Each
 * stage goes on from where the last has left the game, so their order matters.
 */
#include <fstream>

#include "engine/platform.h"
#include "features/ads/local_ads.h"
#include "features/shop/free_rewards/watch_and_earn_manager.h"
#include "features/start/terms_and_conditions_dialog.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "tests/support/game_on_main_screen.h"
#include "ui/alert_dialog.h"
#include "ui/toast.h"

namespace {

// The real program on a phone, as somebody who has played for weeks.
struct AdsPlayTest : StartedGame {
  ~AdsPlayTest() override { End(); }

  // Leaves the word as a file and returns only when the file is gone, so that the next ad already
  // meets the new order.
  static void Order(const char* word) {
    const std::string inbox = Platform::GetDataFolder() + "inbox/ads";
    std::ofstream(inbox) << word;
    Await("somebody to take the order", [=] { return !std::filesystem::exists(inbox); });
  }
  static void WatchAd(const char* what, float seconds) {
    Await(what, Get<LocalAdCard>);
    // One second more than asked for, so that a full duration is surely over before the tap. With
    // 1 the ad is closed after two seconds, too early for a reward.
    Wait(seconds + 1);
    Tap(Get<LocalAdCard>()->Find<Node>("CloseButton"));
    Await("the game", [] { return !Get<LocalAdCard>(); });
  }
  // On the ladder of presents, which each ad moves on.
  static std::pair<int, float> GetStep() {
    const UserWatchAndEarn& ladder = *known.userWatchAndEarn;
    return {ladder.rewardIndex, ladder.spentPrice};
  }
};

TEST_F(AdsPlayTest, NoAdHoldsUpTheGameAndEachPays) {
  Try(R"({"isVeteran": true, "searchTime": 100, "presents": [], "config": {"rateDialogEnabled": false, "autoBundleShowInterval": 2000000000},
      "matchOptions": {"time": 1, "extraTime": 0, "isGoldenGoalEnable": false}})");
  Begin(device, "android");
  Await("the terms", Get<TermsAndConditionsDialog>);
  Wait(1);
  Tap(Get<TermsAndConditionsDialog>()->Find<Node>("AcceptButton"));
  Await("the main screen", IsOnMainScreen);
  for (Wait(2); Get<AlertDialog>(); Wait(1)) Tap(Get<AlertDialog>()->Find<Node>("PositiveButton"));

  GameOnMainScreen::TapOnMainScreen("PlayButton");
  Await("the match", GameOnMainScreen::IsInMatch);
  WatchAd("the ad after the match", LocalAdCard::INTERSTITIAL_DURATION);
  Await("the end screen", GameOnMainScreen::IsContinueButtonThere);
  Wait(1);
  Tap(Get<MatchEndDialog>()->Find<Node>("ContinueButton"));
  Await("the main screen", [] { return !Get<MatchEndDialog>() && IsOnMainScreen(); });

  auto& rewards = *WatchAndEarnManager::GetInstance();
  const auto start = GetStep();
  rewards.WatchAdForReward();
  WatchAd("the ad for a present", LocalAdCard::REWARDED_DURATION);
  // Pairs compare by rewardIndex first and by spentPrice only when that is equal, so progress
  // within a step counts as well as a new step.
  Await("the reward", [=] { return GetStep() > start; });
  const auto step = GetStep();
  Wait(1);  // for the next one
  rewards.WatchAdForReward();
  WatchAd("the next ad", 1);
  Wait(1);
  EXPECT_EQ(GetStep(), step) << "closed too early";

  Order("display");
  rewards.WatchAdForReward();
  Await("the sentence", Toast::GetCurrent);
  Order("work again");
  Wait(6);
  rewards.WatchAdForReward();
  Await("the ad", Get<LocalAdCard>);
  // The ad is still open here. It has to be there again after the restart, and to pay as usual.
  BaseController::RestartApp();
  Wait(1);
  Await("the main screen", IsOnMainScreen);
  WatchAd("the same ad", LocalAdCard::REWARDED_DURATION);
  Await("the reward", [=] { return GetStep() > step; });
}

}  // namespace
