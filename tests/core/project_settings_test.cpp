#include "core/device/project_settings.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/platform.h"
#include "tests/support/temporary_folder.h"

namespace {

const char* const LOCAL = "settings/local.conf";

TEST(ProjectSettingsTest, SecretsComeInTheClearOnlyWhenTheyAreAskedFor) {
  ProjectSettings::Load(LOCAL);
  EXPECT_EQ(ProjectSettings::GAME_SOCKET_SECRET_KEY.size(), 44u);
  EXPECT_EQ(ProjectSettings::CONFIG_API_ACCESS_TOKEN.size(), 108u);
  EXPECT_TRUE(ProjectSettings::GetGameSocketSecretKey().starts_with("local-play"));
  EXPECT_TRUE(ProjectSettings::GetConfigApiAccessToken().starts_with("local-play"));
}

TEST(ProjectSettingsTest, AFaultyFileIsRefused) {
  std::ifstream file(LOCAL);
  const std::string good(std::istreambuf_iterator<char>(file), {});
  const TemporaryFolder folder;
  const std::filesystem::path path = folder.GetPath() + "/settings";
  const struct {
    const char *from, *to;
  } faults[] = {{"PLAY_STORE_URL", "PLAYSTORE_URL"},
                {"PREFERENCE_ENCRYPTION_SECRET_KEY=", "PREFERENCE_ENCRYPTION_SECRET_KEY=1"},
                {"API_ENCRYPTION_SECRET_KEY=B3LJ", "API_ENCRYPTION_SECRET_KEY=B3LK"}};
  for (const auto& fault : faults) {
    std::string text = good;
    size_t at = text.find(fault.from);
    ASSERT_NE(at, std::string::npos) << fault.from;
    std::ofstream(path) << text.replace(at, std::string(fault.from).size(), fault.to);
    EXPECT_THROW(ProjectSettings::Load(path), std::runtime_error) << fault.to;
  }
  std::filesystem::remove(path);
  EXPECT_THROW(ProjectSettings::Load(path), std::runtime_error);
  ProjectSettings::Load(LOCAL);
}

TEST(ProjectSettingsTest, EachDeviceHasItsStore) {
  ProjectSettings::Load(LOCAL);
  EXPECT_EQ(ProjectSettings::GetStoreUrl(), "");
  EXPECT_TRUE(ProjectSettings::IsAnalyticsDisabled());
  Platform::SetDevice(Device::IOS);
  EXPECT_EQ(ProjectSettings::GetStoreUrl(), ProjectSettings::APP_STORE_URL);
  EXPECT_FALSE(ProjectSettings::IsAnalyticsDisabled());
  Platform::Reset();
}

}  // namespace
