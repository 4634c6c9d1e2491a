#include "core/device/preference_helper.h"

#include <gtest/gtest.h>

#include "core/device/project_settings.h"
#include "core/tools/date_utils.h"
#include "engine/preferences.h"
#include "model/account/settings_records.h"
#include "model/app_types.h"
#include "model/local_cached_data.h"
#include "model/shop/records.h"

namespace {

using P = PreferenceHelper;

struct PreferenceHelperTest : testing::Test {
  PreferenceHelperTest() { ProjectSettings::Load("settings/local.conf"); }
  ~PreferenceHelperTest() override { Preferences::Close(); }
};

TEST_F(PreferenceHelperTest, StoresEachKindInItsForm) {
  EXPECT_TRUE(P::IsFirstLogin());
  P::SetFirstLogin(false);
  EXPECT_FALSE(P::IsFirstLogin());
  Preferences::SetInt("RATE_DONE", 2);
  EXPECT_FALSE(P::IsRateDone());
  P::SetDailyFirstSessionStartTime(1'900'000'000'000);
  EXPECT_EQ(Preferences::GetText("DAILY_FIRST_SESSION_START_TIME"), "1900000000000");
  EXPECT_EQ(P::GetDailyFirstSessionStartTime(), 1'900'000'000'000);
  EXPECT_EQ(P::GetDailyLastSessionStartTime(), -1);
  P::SetString("free key", "");
  EXPECT_TRUE(P::GetString("free key").IsNull());
  P::SetLanguage("tr");
  EXPECT_EQ(Preferences::GetText("LANGUAGE_2"), "tr");
  P::SetLanguage(nullptr);
  EXPECT_FALSE(Preferences::Has("LANGUAGE_2"));
  P::IncreaseRateDialogCancelCount();
  EXPECT_EQ(P::GetRateDialogCancelCount(), 0);
  EXPECT_EQ(P::GetTutorialState(), TutorialState::CHARACTER);
}

TEST_F(PreferenceHelperTest, Records) {
  EXPECT_EQ(P::GetUserSettings(), nullptr);
  auto settings = std::make_shared<UserSettings>();
  settings->cameraZoom = 21;
  P::SetUserSettings(settings);
  ASSERT_TRUE(P::GetUserSettings());
  EXPECT_EQ(P::GetUserSettings()->cameraZoom, 21);
  P::SetUserSettings(nullptr);
  EXPECT_EQ(P::GetUserSettings(), nullptr);
  EXPECT_TRUE(Preferences::Has("USER_SETTINGS_2"));

  EXPECT_TRUE(P::GetAdWatchPrefs());
  P::SetGemBankRewardedAdWatchCount("level_2", 3);
  P::SetGemBankRewardedAdWatchCount("level_1", 1);
  EXPECT_EQ(Preferences::GetText("GEM_BANK_REWARDED_AD_WATCH_COUNTS"), R"({"level_1":1,"level_2":3})");
  EXPECT_EQ(P::GetGemBankRewardedAdWatchCount("level_2"), 3);
  EXPECT_EQ(P::GetGemBankRewardedAdWatchCount("level_3"), 0);
}

TEST_F(PreferenceHelperTest, DaysSinceTheRateDialog) {
  EXPECT_GT(P::GetDaysSinceRateDialogLastShownDate(), 700'000);
  P::SetRateDialogLastShownDate();
  EXPECT_EQ(P::GetDaysSinceRateDialogLastShownDate(), 0);
  P::SetLong(P::Key::RATE_DIALOG_LAST_SHOWN_DATE,
             DateUtils::GetLocalNowTicks() - 5 * DateUtils::TICKS_PER_DAY / 2);
  EXPECT_EQ(P::GetDaysSinceRateDialogLastShownDate(), 2);
}

TEST_F(PreferenceHelperTest, SecretsAreNeverOnTheDiskInTheClear) {
  P::SetAuthToken("header.payload.signature");
  P::SetPossibleAuthTokens({"header.payload.signature"});
  for (const char* key : {"AUTH_TOKEN_NEW", "POSSIBLE_AUTH_TOKENS"})
    EXPECT_EQ(Preferences::GetText(key).find("payload"), std::string::npos);
  EXPECT_EQ(P::GetAuthToken(), "header.payload.signature");
  Preferences::SetText("AUTH_TOKEN_NEW", "an-old.version's.token");
  EXPECT_EQ(P::GetAuthToken(), "an-old.version's.token");
  P::SetAuthToken(nullptr);
  EXPECT_TRUE(P::GetAuthToken().IsNull());
  EXPECT_FALSE(Preferences::Has("AUTH_TOKEN_NEW"));
}

TEST_F(PreferenceHelperTest, TheCatalogueCacheIsEncipheredAndKnowsItsVersion) {
  ASSERT_TRUE(P::GetLocalCacheData());
  auto data = std::make_shared<LocalCachedData>();
  data->itemsVersion = 1234567;
  P::SetLocalCachedData(data);
  EXPECT_EQ(P::GetLocalCacheData()->itemsVersion, 1234567);
  EXPECT_EQ(P::GetLocalCachedDataVersion(), 1720);
  EXPECT_EQ(Preferences::GetText("LOCAL_CACHED_DATA").find("itemsVersion"), std::string::npos);
  Preferences::SetText("LOCAL_CACHED_DATA", "damaged");
  EXPECT_EQ(P::GetLocalCacheData()->itemsVersion, 0);
  P::SetLocalCachedData(nullptr);
  EXPECT_EQ(Preferences::GetText("LOCAL_CACHED_DATA").size(), 24u);  // an enciphered empty text
  EXPECT_EQ(P::GetLocalCachedDataVersion(), 0);
}

}  // namespace
