#include "core/device/project_settings.h"

#include <cstdlib>
#include <fstream>
#include <map>
#include <stdexcept>

#include "engine/platform.h"
#include "model/security_helper.h"

bool& ProjectSettings::GetSwitch(const std::string& name) {
  static const std::pair<const char*, bool*> switches[] = {
      {"LOG_ENABLED", &LOG_ENABLED},
      {"API_LOG_ENABLED", &API_LOG_ENABLED},
      {"MEDIATOR_SOCKET_LOG_ENABLED", &MEDIATOR_SOCKET_LOG_ENABLED},
      {"CHAT_SOCKET_LOG_ENABLED", &CHAT_SOCKET_LOG_ENABLED},
      {"GAME_SOCKET_LOG_ENABLED", &GAME_SOCKET_LOG_ENABLED},
      {"NETWORK_STATISTICS_LOG_ENABLED", &NETWORK_STATISTICS_LOG_ENABLED},
      {"TUTORIAL_DISABLED", &TUTORIAL_DISABLED},
      {"DEBUG_CONSOLE_ENABLED", &DEBUG_CONSOLE_ENABLED},
      {"AD_DEBUGGER_ENABLED", &AD_DEBUGGER_ENABLED},
      {"TEST_USERS_PANEL_ENABLED", &TEST_USERS_PANEL_ENABLED},
      {"AVOID_AD_FOR_TEST", &AVOID_AD_FOR_TEST},
      {"MAINTENANCE_CHECK_DISABLED", &MAINTENANCE_CHECK_DISABLED},
      {"BOT_INDICATORS_ENABLED", &BOT_INDICATORS_ENABLED},
      {"NETWORK_TEST_PANEL_ENABLED", &NETWORK_TEST_PANEL_ENABLED},
      {"MATCH_TEST_PANEL_ENABLED", &MATCH_TEST_PANEL_ENABLED},
      {"GAMEPLAY_TEST_ENABLED", &GAMEPLAY_TEST_ENABLED},
      {"CHECK_INITIAL_ACTIVITY_DISABLED", &CHECK_INITIAL_ACTIVITY_DISABLED},
      {"IS_VEXO_TV_INSTANCE", &IS_VEXO_TV_INSTANCE},
  };
  std::string all;
  for (const auto& [known, value] : switches) {
    if (name == known) return *value;
    all += "\n  " + std::string(known);
  }
  throw std::invalid_argument("There is no switch " + name + ". There are:" + all);
}

void ProjectSettings::Load(const std::string& path) {
  const std::map<std::string, std::string*> settings = {
      {"API_ENCRYPTION_SECRET_KEY", &API_ENCRYPTION_SECRET_KEY},
      {"PREFERENCE_ENCRYPTION_SECRET_KEY", &PREFERENCE_ENCRYPTION_SECRET_KEY},
      {"GAME_SOCKET_SECRET_KEY", &GAME_SOCKET_SECRET_KEY},
      {"CONFIG_API_ACCESS_TOKEN", &CONFIG_API_ACCESS_TOKEN},
      {"INIT_API_URL_PROD", &INIT_API_URL_PROD},
      {"PUBLIC_IP_URL", &PUBLIC_IP_URL},
      {"CLOCK", &CLOCK},
      {"PLAY_STORE_URL", &PLAY_STORE_URL},
      {"APP_STORE_URL", &APP_STORE_URL},
      {"PRIVACY_POLICY_URL", &PRIVACY_POLICY_URL},
      {"TERMS_AND_CONDITIONS_URL", &TERMS_AND_CONDITIONS_URL},
      {"DEVELOPER_IDS", &DEVELOPER_IDS},
      {"TWITCH_URL", &TWITCH_URL},
      {"YOUTUBE_URL", &YOUTUBE_URL},
      {"TIKTOK_URL", &TIKTOK_URL},
      {"INSTAGRAM_URL", &INSTAGRAM_URL},
      {"TELEGRAM_URL", &TELEGRAM_URL},
      {"WEB_SITE_URL", &WEB_SITE_URL},
      {"INVITE_URL", &INVITE_URL},
      {"ATTRIBUTION_APP_TOKEN", &ATTRIBUTION_APP_TOKEN},
      {"INTERSTITIAL_AD_UNIT_ID", &INTERSTITIAL_AD_UNIT_ID},
      {"REWARDED_AD_UNIT_ID", &REWARDED_AD_UNIT_ID},
      {"BANNER_AD_UNIT_ID", &BANNER_AD_UNIT_ID},
      {"MREC_AD_UNIT_ID", &MREC_AD_UNIT_ID},
      {"AD_NETWORK_ANDROID_PACKAGE", &AD_NETWORK_ANDROID_PACKAGE},
      {"AD_NETWORK_ANDROID_APP_ID", &AD_NETWORK_ANDROID_APP_ID},
      {"AD_NETWORK_IOS_STORE_APP_ID", &AD_NETWORK_IOS_STORE_APP_ID},
      {"AD_NETWORK_IOS_APP_ID", &AD_NETWORK_IOS_APP_ID},
  };
  std::ifstream file(path);
  if (!file) throw std::runtime_error("the settings are missing: " + path);
  for (std::string line; std::getline(file, line);) {
    if (line.empty() || line[0] == '#') continue;
    size_t equals = line.find('=');
    auto setting = settings.find(line.substr(0, equals));
    if (equals == std::string::npos || setting == settings.end()) {
      throw std::runtime_error(path + " has a line that is no setting: " + line.substr(0, equals));
    }
    *setting->second = line.substr(equals + 1);
  }
  for (const auto& [name, value] : settings) {
    if (const char* text = std::getenv(("VEXO_" + name).c_str())) *value = text;
  }
  for (const char* name : {"API_ENCRYPTION_SECRET_KEY", "PREFERENCE_ENCRYPTION_SECRET_KEY"}) {
    if (settings.at(name)->size() != 16)
      throw std::runtime_error(std::string(name) + " must have 16 characters");
  }
  if (GetConfigApiAccessToken().empty() || GetGameSocketSecretKey().empty()) {
    throw std::runtime_error("the secrets in " + path +
                             " aren't enciphered under its API_ENCRYPTION_SECRET_KEY");
  }
}

bool ProjectSettings::IsDeveloper(int userId) {
  return ("," + DEVELOPER_IDS + ",").find("," + std::to_string(userId) + ",") != std::string::npos;
}

std::string ProjectSettings::GetStoreUrl() {
  switch (Platform::GetDevice()) {
    case Device::IOS:
      return APP_STORE_URL;
    case Device::ANDROID:
      return PLAY_STORE_URL;
    default:
      return "";
  }
}

int ProjectSettings::GetVersion() {
  return Platform::GetDevice() == Device::ANDROID ? ANDROID_VERSION : IOS_VERSION;
}

bool ProjectSettings::IsAnalyticsDisabled() { return !Platform::IsPhone(); }

std::string ProjectSettings::GetConfigApiAccessToken() {
  return SecurityHelper(API_ENCRYPTION_SECRET_KEY).Decrypt(CONFIG_API_ACCESS_TOKEN);
}

std::string ProjectSettings::GetGameSocketSecretKey() {
  return SecurityHelper(API_ENCRYPTION_SECRET_KEY).Decrypt(GAME_SOCKET_SECRET_KEY);
}
