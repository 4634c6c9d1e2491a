/*
 * Checks when the player is asked to rate the game, where their stars go and when the asking ends.
 * Begin sets up a player for whom the dialog is just due; a test then breaks one condition, or
 * calls Ask to report the end of a match and get the dialog, which is null if none came. What must
 * outlast a restart lies in the preferences, which Begin leaves alone.
 */
#include "features/rating/rate_dialog.h"

#include "core/device/preference_helper.h"
#include "core/tools/date_utils.h"
#include "engine/platform.h"
#include "features/match/end/match_end_manager.h"
#include "features/rating/rate_manager.h"
#include "features/rating/review_service.h"
#include "features/samples/sample_world.h"
#include "model/account/user_records.h"
#include "model/analytics/records.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "tests/features/analytics/open_activity.h"
#include "tests/support/event_ear.h"
#include "tests/support/game_test.h"
#include "ui/toast.h"

namespace {

struct StoreStandIn final : ReviewService {
  // Calls back at once, so a test has nothing to wait for.
  void AskForReview(std::function<void(const std::string&)> done) override {
    asked++;
    done("");
  }
  int asked = 0;
};

const int64_t DAY = 86'400;  // seconds

// A player who has fulfilled each condition, and none by more than it needs.
struct RateDialogTest : GameTest {
  RateDialogTest() {
    // From here on mStore keeps the real service, and the destructor's swap puts it back.
    ReviewService::sInstance.swap(mStore);
    Begin();
  }
  ~RateDialogTest() override { ReviewService::sInstance.swap(mStore); }
  void Begin() {
    Platform::SetDevice(Device::ANDROID);
    SignInSamplePlayer();
    // One above the last id that counts as an old account.
    GetUser()->id = 4'890'001;
    GetUser()->createDate = ModelHooks::sNow() - DAY;
    known.userMetrics = std::make_shared<UserMetrics>();
    known.userMetrics->totalMatch = 10;
    EmptyActivity::Open(ActivityType::MAIN);
    Pass(0.1F);
  }
  static void SetLastShown(int daysAgo) {
    PreferenceHelper::SetLong(PreferenceHelper::Key::RATE_DIALOG_LAST_SHOWN_DATE,
                              DateUtils::GetLocalNowTicks() - daysAgo * DateUtils::TICKS_PER_DAY);
  }
  // After a match, whose dialogs are through.
  RateDialog* Ask() {
    SendEvent(MatchEndManager::EVENT_REWARDS_FINISHED);
    Pass(1);
    return Get<RateDialog>();
  }
  void TapOn(const char* name) {
    Tap(Get<RateDialog>()->Find<Node>(name));
    Pass(0.3F);
  }
  int GetAskedInStore() const { return static_cast<StoreStandIn&>(*ReviewService::sInstance).asked; }

  std::unique_ptr<ReviewService> mStore = std::make_unique<StoreStandIn>();
};

TEST_F(RateDialogTest, EachConditionCounts) {
  const struct {
    const char* what;
    std::function<void()> change;
  } changes[] = {
      {"switched off", [] { known.config->rateDialogEnabled = false; }},
      {"an old account", [] { GetUser()->id = 4'890'000; }},
      {"dismissed four times",
       [] {
         for (int i = 0; i < 4; i++) PreferenceHelper::IncreaseRateDialogCancelCount();
       }},
      {"new today", [] { GetUser()->createDate += 100; }},
      {"asked two days ago", [] { SetLastShown(2); }},
      {"nine matches", [] { known.userMetrics->totalMatch = 9; }},
      {"a guest's tenth, which asks for an account", [] { GetUser()->isGuest = true; }},
      {"on a desk", [] { Platform::SetDevice(Device::DESKTOP); }},
      {"rated", [] { PreferenceHelper::SetRateDone(); }},
  };
  for (const auto& each : changes) {
    // Removes what the previous change has stored, such as four dismissals. That the dialog is due
    // again before each change proves that the change is what stops it.
    Preferences::DeleteAll();
    Begin();
    EXPECT_TRUE(RateManager::IsRateDialogDue());
    each.change();
    EXPECT_FALSE(RateManager::IsRateDialogDue()) << each.what;
  }
}

TEST_F(RateDialogTest, ManyStarsGoToTheStoreAndFewToUs) {
  EventEar& ear = EventEar::Listen({{RateDialog::EVENT_RATED, "rated"}});
  SendEvent(MatchEndManager::EVENT_REWARDS_FINISHED);  // twice before its turn
  ASSERT_TRUE(Ask());
  PressBack();
  EXPECT_FALSE(Get<RateDialog>()->Find<Node>("CloseButton").IsActive());
  // Few stars at first keep the dialog open, and from then on even five are just a choice until
  // SendButton is pressed. Four as the first tap, further down, close it at once and lead to the
  // store.
  TapOn("Stars/2");
  TapOn("Stars/5");
  ASSERT_TRUE(Get<RateDialog>()) << "who has changed their mind presses the button";
  TapOn("Stars/3");
  TapOn("SendButton");
  Pass(0.5F);
  EXPECT_FALSE(Get<RateDialog>()) << "once is enough";
  EXPECT_EQ(ear.GetLast<int>(), std::tuple(3));
  EXPECT_TRUE(Toast::GetCurrent());
  EXPECT_EQ(GetAskedInStore(), 0);

  // Three stars don't end the asking: after three days the dialog returns. After four stars it
  // stays away, even when the time has passed and the game was restarted.
  SetLastShown(3);
  ASSERT_TRUE(Ask());
  TapOn("Stars/4");
  EXPECT_FALSE(Get<RateDialog>());
  EXPECT_EQ(ear.GetLast<int>(), std::tuple(4));
  EXPECT_EQ(GetAskedInStore(), 1);
  SetLastShown(3);
  Restart();
  Begin();
  EXPECT_FALSE(Ask());
}

TEST_F(RateDialogTest, TheFourthNoIsTheLast) {
  // The date is set back after the fourth round, too, so what stops the fifth dialog is the count
  // and not the time.
  for (int i = 0; i < 4; i++, SetLastShown(3)) {
    Restart();
    Begin();
    ASSERT_TRUE(Ask()) << i;
    // Until then the dialog has no button to close it.
    Pass(RateDialog::CLOSE_BUTTON_DELAY);
    TapOn("CloseButton");
    EXPECT_FALSE(Get<RateDialog>());
  }
  EXPECT_FALSE(Ask());
}

}  // namespace
