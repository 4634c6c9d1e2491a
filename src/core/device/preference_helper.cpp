/*
 * Gives typed access to the device's store through its whole numbers, floats and texts. Larger
 * numbers become decimal texts, records become JSON, and the authorization tokens and cached
 * catalogues are enciphered as well. The named getters and setters keep nothing in memory: they go
 * through the general ones for any key, so each pair has to agree on key and form. An absent value
 * comes back as a default, as null or as an empty record, depending on the getter.
 */
#include "core/device/preference_helper.h"

#include <charconv>

#include "core/device/logger.h"
#include "core/device/project_settings.h"
#include "core/tools/date_utils.h"
#include "engine/preferences.h"
#include "model/account/settings_records.h"
#include "model/local_cached_data.h"
#include "model/security_helper.h"
#include "model/shop/records.h"
#include "model/start/config_records.h"
#include "model/value_type.h"

namespace {

using CountByKey = Map<std::string, int>;

// The key must stay the same from one build to the next, or what is already on the disk can't be
// deciphered.
SecurityHelper Cipher() { return SecurityHelper(ProjectSettings::PREFERENCE_ENCRYPTION_SECRET_KEY); }

// A null record is stored as an empty text, which GetString reads as null, so the old record is
// gone though the key remains.
template <class T>
void SetRecord(PreferenceKey key, const Ref<T>& record) {
  PreferenceHelper::SetData(key, record ? ToJson(*record) : "");
}

template <class T>
Ref<T> OrEmpty(Ref<T> record) {
  return record ? record : std::make_shared<T>();
}

}  // namespace

// ---- Any key

bool PreferenceHelper::GetBool(const Name& key, bool defaultValue) {
  // Kept as a whole number: true is 1, and any other stored number reads as false.
  return Preferences::GetInt(key, defaultValue) == 1;
}
void PreferenceHelper::SetBool(const Name& key, bool value) { Preferences::SetInt(key, value); }
int PreferenceHelper::GetInt(const Name& key, int defaultValue) {
  return Preferences::GetInt(key, defaultValue);
}
void PreferenceHelper::SetInt(const Name& key, int value) { Preferences::SetInt(key, value); }
float PreferenceHelper::GetFloat(const Name& key, float defaultValue) {
  return Preferences::GetFloat(key, defaultValue);
}
void PreferenceHelper::SetFloat(const Name& key, float value) { Preferences::SetFloat(key, value); }

// The store has no numbers of this size.
int64_t PreferenceHelper::GetLong(const Name& key, int64_t defaultValue) {
  std::string text = Preferences::GetText(key);
  int64_t value = 0;
  // The whole text has to be one number that fits: "12a", an empty text and a number beyond 64
  // bits all give the default.
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return !text.empty() && error == std::errc() && end == text.data() + text.size() ? value : defaultValue;
}
void PreferenceHelper::SetLong(const Name& key, int64_t value) {
  Preferences::SetText(key, std::to_string(value));
}

Text PreferenceHelper::GetString(const Name& key) {
  std::string text = Preferences::GetText(key);
  return text.empty() ? Text() : Text(text);
}
void PreferenceHelper::SetString(const Name& key, const Text& value) {
  value.IsNull() ? Preferences::Delete(key) : Preferences::SetText(key, value);
}
void PreferenceHelper::SetData(const Name& key, const std::string& dataJson) {
  Preferences::SetText(key, dataJson);
}
void PreferenceHelper::DeleteKey(const Name& key) { Preferences::Delete(key); }

// ---- The account

// Earlier versions stored the token as it is; what is no cipher text is such a one.
Text PreferenceHelper::GetAuthToken() {
  Text stored = GetString(Key::AUTH_TOKEN_NEW);
  // Only a result that isn't empty counts as deciphered. Otherwise the stored text itself is
  // returned, and the next SetAuthToken replaces it with an enciphered one.
  std::string token = Cipher().Decrypt(stored);
  return token.empty() ? stored : Text(token);
}
void PreferenceHelper::SetAuthToken(const Text& token) {
  // An empty token deletes the key, so that no cipher text of nothing stays on the disk.
  SetString(Key::AUTH_TOKEN_NEW, token.empty() ? Text() : Text(Cipher().Encrypt(token)));
}
List<Text> PreferenceHelper::GetPossibleAuthTokens() {
  return FromJson<List<Text>>(Cipher().Decrypt(GetString(Key::POSSIBLE_AUTH_TOKENS)));
}
void PreferenceHelper::SetPossibleAuthTokens(const List<Text>& tokens) {
  SetString(Key::POSSIBLE_AUTH_TOKENS, Cipher().Encrypt(ToJson(tokens)));
}

Ref<UserSettings> PreferenceHelper::GetUserSettings() { return GetData<UserSettings>(Key::USER_SETTINGS_2); }
void PreferenceHelper::SetUserSettings(const Ref<UserSettings>& userSettings) {
  SetRecord(Key::USER_SETTINGS_2, userSettings);
}
Ref<UserPrefs> PreferenceHelper::GetUserPrefs() { return GetData<UserPrefs>(Key::USER_PREFS_2); }
void PreferenceHelper::SetUserPrefs(const Ref<UserPrefs>& userPrefs) {
  SetRecord(Key::USER_PREFS_2, userPrefs);
}

Text PreferenceHelper::GetUserConsent() { return GetString(Key::USER_CONSENT_ACCEPTED); }
void PreferenceHelper::SetUserConsent(const Text& consent) { SetString(Key::USER_CONSENT_ACCEPTED, consent); }
// True until SetFirstLogin(false) is stored, so a new installation counts as a first login.
bool PreferenceHelper::IsFirstLogin() { return GetBool(Key::IS_FIRST_LOGIN, true); }
void PreferenceHelper::SetFirstLogin(bool isFirstLogin) { SetBool(Key::IS_FIRST_LOGIN, isFirstLogin); }
Text PreferenceHelper::GetLanguage() { return GetString(Key::LANGUAGE_2); }
void PreferenceHelper::SetLanguage(const Text& code) { SetString(Key::LANGUAGE_2, code); }

TutorialState PreferenceHelper::GetTutorialState() {
  // Stored as the number of the state, so the numbers in TutorialState must keep their meaning
  // once they are on devices.
  return TutorialState(GetInt(Key::TUTORIAL_STATE, int(TutorialState::CHARACTER)));
}
void PreferenceHelper::SetTutorialState(TutorialState state) { SetInt(Key::TUTORIAL_STATE, int(state)); }

// ---- Asking for a rating

bool PreferenceHelper::IsRateDone() { return GetBool(Key::RATE_DONE, false); }
void PreferenceHelper::SetRateDone() { SetBool(Key::RATE_DONE, true); }
int PreferenceHelper::GetRateDialogCancelCount() { return GetInt(Key::RATE_DIALOG_CANCEL_COUNT, -1); }
void PreferenceHelper::IncreaseRateDialogCancelCount() {
  // The stored count is one less than the number of cancels: after the third it is 2.
  SetInt(Key::RATE_DIALOG_CANCEL_COUNT, GetRateDialogCancelCount() + 1);
}
int PreferenceHelper::GetDaysSinceRateDialogLastShownDate() {
  int64_t lastShown = GetLong(Key::RATE_DIALOG_LAST_SHOWN_DATE, -1);
  // Whole days, cut off: 36 hours give 1. Both times come from the device's local clock, so
  // setting it back makes the result smaller or even negative.
  return int((DateUtils::GetLocalNowTicks() - lastShown) / DateUtils::TICKS_PER_DAY);
}
void PreferenceHelper::SetRateDialogLastShownDate() {
  SetLong(Key::RATE_DIALOG_LAST_SHOWN_DATE, DateUtils::GetLocalNowTicks());
}

// ---- Assets and catalogues

Ref<AssetServer> PreferenceHelper::GetConnectedAssetServer() {
  return GetData<AssetServer>(Key::CONNECTED_ASSET_SERVER);
}
void PreferenceHelper::SetConnectedAssetServer(const Ref<AssetServer>& server) {
  SetRecord(Key::CONNECTED_ASSET_SERVER, server);
}

Ref<LocalCachedData> PreferenceHelper::GetLocalCacheData() {
  std::string json = Cipher().Decrypt(GetString(Key::LOCAL_CACHED_DATA));
  // Only logged: the call goes on and returns an empty record, so callers never get null.
  if (json.empty()) L::E("PreferenceHelper.GetLocalCacheData exception: ", "there is none that can be read");
  return OrEmpty(FromJson<LocalCachedData>(json));
}
void PreferenceHelper::SetLocalCachedData(const Ref<LocalCachedData>& data) {
  // Null leaves the cipher text of an empty text and version 0, which is also what a device
  // without any copy reports. The copy is written before its version, so that the current version
  // doesn't stand beside an older copy if the game ends between the two writes.
  SetString(Key::LOCAL_CACHED_DATA, Cipher().Encrypt(data ? ToJson(*data) : ""));
  SetInt(Key::LOCAL_CACHED_DATA_VERSION, data ? ProjectSettings::GetVersion() : 0);
}
int PreferenceHelper::GetLocalCachedDataVersion() { return GetInt(Key::LOCAL_CACHED_DATA_VERSION, 0); }

// ---- Ads watched

int PreferenceHelper::GetGemBankRewardedAdWatchCount(const std::string& analyticsKey) {
  auto counts = FromJson<CountByKey>(GetString(Key::GEM_BANK_REWARDED_AD_WATCH_COUNTS));
  auto found = counts.find(analyticsKey);
  return found == counts.end() ? 0 : found->second;
}
void PreferenceHelper::SetGemBankRewardedAdWatchCount(const std::string& analyticsKey, int count) {
  // All counts lie under one key as a JSON map, so the map is read, changed in one entry and
  // written back whole: with a at 2, setting b to 1 keeps a at 2.
  auto counts = FromJson<CountByKey>(GetString(Key::GEM_BANK_REWARDED_AD_WATCH_COUNTS));
  counts[analyticsKey] = count;
  SetData(Key::GEM_BANK_REWARDED_AD_WATCH_COUNTS, ToJson(counts));
}
Ref<AdWatchPrefs> PreferenceHelper::GetAdWatchPrefs() {
  return OrEmpty(GetData<AdWatchPrefs>(Key::AD_WATCH_PREFS));
}
void PreferenceHelper::SetAdWatchPrefs(const Ref<AdWatchPrefs>& prefs) {
  SetRecord(Key::AD_WATCH_PREFS, prefs);
}

// ---- Sessions and what was asked or told once

int64_t PreferenceHelper::GetDailyFirstSessionStartTime() {
  return GetLong(Key::DAILY_FIRST_SESSION_START_TIME, -1);
}
void PreferenceHelper::SetDailyFirstSessionStartTime(int64_t time) {
  SetLong(Key::DAILY_FIRST_SESSION_START_TIME, time);
}
int64_t PreferenceHelper::GetDailyLastSessionStartTime() {
  return GetLong(Key::DAILY_LAST_SESSION_START_TIME, -1);
}
void PreferenceHelper::SetDailyLastSessionStartTime(int64_t time) {
  SetLong(Key::DAILY_LAST_SESSION_START_TIME, time);
}
// Gives -1 before a count is stored, so a caller that adds to it must first tell this from a real
// count.
int PreferenceHelper::GetDailySessionCount() { return GetInt(Key::DAILY_SESSION_COUNT, -1); }
void PreferenceHelper::SetDailySessionCount(int count) { SetInt(Key::DAILY_SESSION_COUNT, count); }

// False until stored, as is the battery request below, so both still count as open on a new
// installation.
bool PreferenceHelper::IsInstallReferrerSent() { return GetBool(Key::IS_INSTALL_REFERRER_SENT, false); }
void PreferenceHelper::SetInstallReferrerSent(bool isSent) { SetBool(Key::IS_INSTALL_REFERRER_SENT, isSent); }
bool PreferenceHelper::IsBatteryWhitelistRequested() {
  return GetBool(Key::IS_BATTERY_WHITELIST_REQUESTED, false);
}
void PreferenceHelper::SetBatteryWhitelistRequested(bool isRequested) {
  SetBool(Key::IS_BATTERY_WHITELIST_REQUESTED, isRequested);
}
