#include "features/account/user_settings_manager.h"

#include "core/device/preference_helper.h"
#include "engine/clock.h"
#include "model/account/requests.h"
#include "model/account/settings_records.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "model/shop/requests.h"
#include "net/servers.h"
#include "tests/support/game_test.h"

namespace {

struct UserSettingsManagerTest : GameTest {
  static UserSettingsManager& Settings() { return *UserSettingsManager::GetInstance(); }
  static Ref<BundlePrefs> MakeBundlePrefs(int lastShownBundleId) {
    auto prefs = std::make_shared<BundlePrefs>();
    prefs->lastShownBundleId = lastShownBundleId;
    return prefs;
  }
  void ReceiveInitData(const std::string& fields) {
    server.answers["auth/initData"] = {R"({"success": true, )" + fields + "}"};
    SendApiRequest(std::make_shared<GetInitDataRequest>());
    Pass();
  }
};

TEST_F(UserSettingsManagerTest, WhatBundlesRememberIsKeptAtOnceAndUploadedLater) {
  for (int id = 1; id <= 3; id++) {
    Settings().SetBundlePrefs(MakeBundlePrefs(id));
    EXPECT_EQ(PreferenceHelper::GetUserPrefs()->bundlePrefs->lastShownBundleId, id);
    Pass(1);
  }
  EXPECT_EQ(TakeAsked(), "");
  Pass(2.1f);
  EXPECT_EQ(TakeAsked(), "userPrefs/setPreferences ");
  EXPECT_NE(server.bodies["userPrefs/setPreferences"].find(R"(\"lastShownBundleId\":3)"), std::string::npos);

  // Another player's device has nothing to upload.
  Settings().SetBundlePrefs(MakeBundlePrefs(4));
  Settings().Forget();
  Pass(4);
  EXPECT_EQ(TakeAsked(), "");
  EXPECT_FALSE(PreferenceHelper::GetUserPrefs());
}

TEST_F(UserSettingsManagerTest, AChannelThatHasPaidElsewhereIsNoted) {
  GetUserPrefs()->collectedSocialMediaRewards = {SocialMediaType::TWITCH};
  server.answers["socialMediaReward/collect"] = {R"({"success": false})", 400};
  server.answers["userPrefs/getPreferences"] = {
      R"({"success": true, "preferences": "{\"collectedSocialMediaRewards\": [)" +
      std::to_string(int(SocialMediaType::TWITCH)) + ", " + std::to_string(int(SocialMediaType::YOUTUBE)) +
      R"(], \"bundlePrefs\": {\"lastShownBundleId\": 5}}"})"};
  auto request = std::make_shared<GetSocialMediaViewRewardRequest>();
  request->socialMediaType = SocialMediaType::YOUTUBE;
  SendApiRequest(request);
  Pass();
  EXPECT_EQ(GetUserPrefs()->collectedSocialMediaRewards,
            (List<SocialMediaType>{SocialMediaType::TWITCH, SocialMediaType::YOUTUBE}));
  EXPECT_NE(GetUserPrefs()->bundlePrefs->lastShownBundleId, 5) << "all else is newer here";
}

TEST_F(UserSettingsManagerTest, TheServersCopyIsTakenWhateverItSays) {
  ReceiveInitData(
      R"("userSettings": "{\"appSettings\": {\"fps\": 30, \"resolution\": 2}, \"emojiSlotSettings2\": null}")");
  EXPECT_EQ(GetAppSettings()->fps, 30);
  EXPECT_TRUE(GetAppSettings()->fans);
  EXPECT_EQ(GetUserSettings()->emojiSlotSettings2->center, -1);
  Restart();
  Pass(TestFinger::FRAME);
  EXPECT_EQ(GetAppSettings()->fps, 30);
  EXPECT_EQ(Clock::GetTargetFrameRate(), 30);
  for (const char* text : {"", "no settings", "{\\\"appSettings\\\": null}"}) {
    ReceiveInitData(std::string(R"("userSettings": ")") + text + "\"");
    EXPECT_EQ(GetAppSettings()->fps, 60) << text;
  }
  ReceiveInitData(R"("serverTime": 5)");
  EXPECT_TRUE(known.userSettings);
}

}  // namespace
