#pragma once

#include <optional>
#include <string>

#include "model/named_enum.h"
#include "model/record.h"

struct AdWatchPrefs;
struct AssetServer;
struct LocalCachedData;
struct UserPrefs;
struct UserSettings;
enum class TutorialState : int;

// Their names are what the device stores them under.
#define PREFERENCE_KEYS(V, T)                  \
  V(T, AUTH_TOKEN_NEW, 0)                      \
  V(T, PUSH_TOKEN, 1)                          \
  V(T, USER_SETTINGS_2, 2)                     \
  V(T, USER_PREFS_2, 3)                        \
  V(T, USER_CONSENT_ACCEPTED, 4)               \
  V(T, TUTORIAL_STATE, 5)                      \
  V(T, RATE_DONE, 6)                           \
  V(T, RATE_DIALOG_LAST_SHOWN_DATE, 7)         \
  V(T, RATE_DIALOG_CANCEL_COUNT, 8)            \
  V(T, CONNECTED_ASSET_SERVER, 9)              \
  V(T, IS_FIRST_LOGIN, 10)                     \
  V(T, LANGUAGE_2, 11)                         \
  V(T, GEM_BANK_REWARDED_AD_WATCH_COUNTS, 12)  \
  V(T, LOCAL_CACHED_DATA, 13)                  \
  V(T, LOCAL_CACHED_DATA_VERSION, 14)          \
  V(T, DAILY_FIRST_SESSION_START_TIME, 15)     \
  V(T, DAILY_LAST_SESSION_START_TIME, 16)      \
  V(T, DAILY_SESSION_COUNT, 17)                \
  V(T, ANALYTICS_IS_FIRST_ASSETS_DOWNLOAD, 18) \
  V(T, IS_INSTALL_REFERRER_SENT, 19)           \
  V(T, IS_BATTERY_WHITELIST_REQUESTED, 20)     \
  V(T, AD_WATCH_PREFS, 21)                     \
  V(T, POSSIBLE_AUTH_TOKENS, 22)
NAMED_ENUM(PreferenceKey, PREFERENCE_KEYS)

// What the game remembers on the device. Every change is on the disk before the call returns. A text that was
// never stored and an empty one are the same: null.
class PreferenceHelper {
 public:
  using Key = PreferenceKey;

  // One of the keys above, or any other text.
  struct Name : std::string {
    Name(Key key) : std::string(GetName(key)) {}
    Name(const char* key) : std::string(key) {}
    Name(std::string key) : std::string(std::move(key)) {}
  };

  static bool GetBool(const Name& key, bool defaultValue);
  static void SetBool(const Name& key, bool value);
  static int GetInt(const Name& key, int defaultValue);
  static void SetInt(const Name& key, int value);
  static int64_t GetLong(const Name& key, int64_t defaultValue);
  static void SetLong(const Name& key, int64_t value);
  static float GetFloat(const Name& key, float defaultValue);
  static void SetFloat(const Name& key, float value);
  static Text GetString(const Name& key);
  static void SetString(const Name& key, const Text& value);  // null deletes the key
  template <class T>
  static Ref<T> GetData(const Name& key) {  // null also for a text that is no such record
    return FromJson<T>(GetString(key));
  }
  static void SetData(const Name& key, const std::string& dataJson);
  static void DeleteKey(const Name& key);

  static Text GetAuthToken();  // enciphered on the disk
  static void SetAuthToken(const Text& token);
  // All that the servers may still know, the newest first.
  static List<Text> GetPossibleAuthTokens();
  static void SetPossibleAuthTokens(const List<Text>& tokens);

  static Ref<UserSettings> GetUserSettings();
  static void SetUserSettings(const Ref<UserSettings>& userSettings);
  static Ref<UserPrefs> GetUserPrefs();
  static void SetUserPrefs(const Ref<UserPrefs>& userPrefs);
  static Text GetUserConsent();  // "1", "0", or null before the player was asked
  static void SetUserConsent(const Text& consent);
  static bool IsFirstLogin();
  static void SetFirstLogin(bool isFirstLogin);
  static Text GetLanguage();
  static void SetLanguage(const Text& code);
  static TutorialState GetTutorialState();
  static void SetTutorialState(TutorialState state);

  static bool IsRateDone();
  static void SetRateDone();
  static int GetRateDialogCancelCount();
  static void IncreaseRateDialogCancelCount();       // from -1: the first cancel stores 0
  static int GetDaysSinceRateDialogLastShownDate();  // hundreds of thousands before the first time
  static void SetRateDialogLastShownDate();          // to now

  static Ref<AssetServer> GetConnectedAssetServer();
  static void SetConnectedAssetServer(const Ref<AssetServer>& server);
  // The copy of the server's catalogues, enciphered on the disk, and the version of the game that made it.
  static Ref<LocalCachedData> GetLocalCacheData();  // an empty one when there is none that can be read
  static void SetLocalCachedData(const Ref<LocalCachedData>& data);
  static int GetLocalCachedDataVersion();

  static int GetGemBankRewardedAdWatchCount(const std::string& analyticsKey);
  static void SetGemBankRewardedAdWatchCount(const std::string& analyticsKey, int count);
  static Ref<AdWatchPrefs> GetAdWatchPrefs();
  static void SetAdWatchPrefs(const Ref<AdWatchPrefs>& prefs);

  static int64_t GetDailyFirstSessionStartTime();  // Unix seconds; -1 before the first
  static void SetDailyFirstSessionStartTime(int64_t time);
  static int64_t GetDailyLastSessionStartTime();
  static void SetDailyLastSessionStartTime(int64_t time);
  static int GetDailySessionCount();
  static void SetDailySessionCount(int count);

  static bool IsInstallReferrerSent();
  static void SetInstallReferrerSent(bool isSent);
  static bool IsBatteryWhitelistRequested();
  static void SetBatteryWhitelistRequested(bool isRequested);
};
