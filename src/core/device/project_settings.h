#pragma once

#include <string>

#include "engine/math.h"
#include "model/app_types.h"

// The fixed choices of a build, in one place. Switches are variables, so that developer options and tests can
// turn them. Keys, secrets and addresses are no part of the program: Load reads them from a settings file of
// lines NAME=value, and settings/local.conf has those for playing on one machine.
class ProjectSettings {
 public:
  static constexpr EnvType API_ENV_TYPE = EnvType::PROD;
  static constexpr EnvType ADDRESSABLE_ENV_TYPE = EnvType::PROD;
  static constexpr EnvType ANALYTICS_ENV_TYPE = EnvType::PROD;

  static constexpr int ANDROID_VERSION = 1720;
  static constexpr int IOS_VERSION = 1720;
  static constexpr const char* VERSION_NAME = "v4.6.15";
  static constexpr int ADDRESSABLE_VERSION = 1668;  // of the assets, a part of their servers' addresses
  static constexpr int MATCH_RECORD_VERSION = 4;    // records of another version can't be replayed

  static constexpr int FRAME_RATE = 60;  // steps of a match in a second
  static constexpr float TIME_STEP = 0.016666668f;
  static constexpr Vec2 REFERENCE_RESOLUTION{2560, 1440};

  static inline bool LOG_ENABLED = false;
  static inline bool API_LOG_ENABLED = false;
  static inline bool MEDIATOR_SOCKET_LOG_ENABLED = false;
  static inline bool CHAT_SOCKET_LOG_ENABLED = false;
  static inline bool GAME_SOCKET_LOG_ENABLED = false;
  static inline bool NETWORK_STATISTICS_LOG_ENABLED = false;
  static inline bool TUTORIAL_DISABLED = false;
  static inline bool DEBUG_CONSOLE_ENABLED = false;
  static inline bool AD_DEBUGGER_ENABLED = false;
  static inline bool TEST_USERS_PANEL_ENABLED = false;
  static inline bool AVOID_AD_FOR_TEST = false;
  static inline bool MAINTENANCE_CHECK_DISABLED = false;
  static inline bool BOT_INDICATORS_ENABLED = false;
  static inline bool NETWORK_TEST_PANEL_ENABLED = false;
  static inline bool MATCH_TEST_PANEL_ENABLED = false;
  static inline bool GAMEPLAY_TEST_ENABLED = false;
  static inline bool CHECK_INITIAL_ACTIVITY_DISABLED = false;
  static inline bool IS_VEXO_TV_INSTANCE = false;  // shows live matches in place of the main screen

  static constexpr const char* API_AUTHORIZATION_TOKEN_KEY = "authorization";
  static constexpr const char* API_LANGUAGE_KEY = "Accept-Language";
  static constexpr int API_DEFAULT_AUTO_RETRY_COUNT = 1;
  static constexpr int API_DEFAULT_CONNECT_TIMEOUT = 10;   // seconds
  static constexpr int API_DEFAULT_RESPONSE_TIMEOUT = 60;  // seconds
  static constexpr bool API_ENCRYPTION_ENABLED = true;
  static constexpr bool MEDIATOR_ENCRYPTION_ENABLED = true;
  static constexpr bool GAME_SOCKET_ENCRYPTION_ENABLED = true;

  // From the settings file.
  static inline std::string API_ENCRYPTION_SECRET_KEY;         // 16 characters
  static inline std::string PREFERENCE_ENCRYPTION_SECRET_KEY;  // 16 characters
  static inline std::string GAME_SOCKET_SECRET_KEY;            // enciphered under the first key
  static inline std::string CONFIG_API_ACCESS_TOKEN;           // the same
  static inline std::string INIT_API_URL_PROD;
  static inline std::string PUBLIC_IP_URL;  // answers with the caller's address; may be empty
  static inline std::string CLOCK;  // "servers": a trial moves the game's clock. Else it's the device's
  static inline std::string PLAY_STORE_URL;
  static inline std::string APP_STORE_URL;
  static inline std::string PRIVACY_POLICY_URL;
  static inline std::string TERMS_AND_CONDITIONS_URL;
  static inline std::string DEVELOPER_IDS;  // of our own accounts: "12,31"
  // The game's own pages elsewhere.
  static inline std::string TWITCH_URL;
  static inline std::string YOUTUBE_URL;
  static inline std::string TIKTOK_URL;
  static inline std::string INSTAGRAM_URL;
  static inline std::string TELEGRAM_URL;
  static inline std::string WEB_SITE_URL;  // of the game, for whoever is told of it
  static inline std::string INVITE_URL;  // what invite links into the chat servers of communities begin with
  // How services that collect reports know the game.
  static inline std::string ATTRIBUTION_APP_TOKEN;
  static inline std::string AD_NETWORK_ANDROID_PACKAGE, AD_NETWORK_ANDROID_APP_ID;
  static inline std::string AD_NETWORK_IOS_STORE_APP_ID, AD_NETWORK_IOS_APP_ID;
  // How the ad service knows our places for ads: 16 hexadecimal digits each.
  static inline std::string INTERSTITIAL_AD_UNIT_ID, REWARDED_AD_UNIT_ID, BANNER_AD_UNIT_ID, MREC_AD_UNIT_ID;

  // From the init configuration; empty until it arrives.
  static inline std::string API_URL;
  static inline std::string ANALYTICS_API_URL;
  static inline std::string MATCH_RECORD_API_URL;
  static inline std::string MEDIATOR_SOCKET_URL;
  static inline std::string CHAT_SOCKET_URL;

  static inline bool IS_TEST_ENV_FORCED = false;  // this version takes its assets from the test catalogue

  // A developer's switch by its name: ./play --switch NAME turns it on. Throws std::invalid_argument with a sentence
  // that lists the names when there is none of this one.
  static bool& GetSwitch(const std::string& name);

  // Throws when the file is missing, a line names no setting, or a key can't be one. The environment wins
  // over the file: VEXO_ + name.
  static void Load(const std::string& path);

  static std::string GetInitApiBaseUrl() { return INIT_API_URL_PROD; }
  static EnvType GetAddressableEnvType() { return IS_TEST_ENV_FORCED ? EnvType::TEST : ADDRESSABLE_ENV_TYPE; }
  static bool IsDeveloper(int userId);
  static std::string GetStoreUrl();  // empty where there is no store
  static int GetVersion();           // of the running platform
  static bool IsAnalyticsDisabled();
  static std::string GetConfigApiAccessToken();  // in the clear, as it is sent
  static std::string GetGameSocketSecretKey();   // in the clear: the key of a connection to a game server
};
