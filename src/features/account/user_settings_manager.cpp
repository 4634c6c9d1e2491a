/*
 * Loads, applies and stores the player's settings and preferences, which live in
 * known.userSettings and known.userPrefs. The device's copies are read in AssignObjects so that
 * OnStart can apply them, and the servers' initial data may replace them later. Every save writes
 * to the device first and then sends a request, so a change outlasts a request that fails. Uploads
 * of the bundles' data are delayed, and whatever uploads or forgets the preferences has to cancel
 * the one still waiting.
 */
#include "features/account/user_settings_manager.h"

#include <algorithm>

#include "core/controller/ears.h"
#include "core/device/audio_manager.h"
#include "core/device/preference_helper.h"
#include "core/device/resolution_manager.h"
#include "engine/clock.h"
#include "model/account/requests.h"
#include "model/account/responses.h"
#include "model/account/settings_records.h"
#include "model/app_types.h"
#include "model/known.h"
#include "model/shop/requests.h"
#include "model/start/responses.h"
#include "net/servers.h"

REGISTER_MANAGER(UserSettingsManager);

namespace {

// Goes through the parts one by one and fills just those that are null; a part that is there keeps
// its object. The parts are taken by reference, so the record itself is changed.
template <class... T>
void MakeMissing(Ref<T>&... parts) {
  ((parts = parts ? parts : std::make_shared<T>()), ...);
}

// Everybody counts on the parts, whatever a text says of them.
Ref<UserSettings> WithAllParts(Ref<UserSettings> settings) {
  // A missing record stays null, so that callers can still tell "nothing stored" from "stored with
  // gaps".
  if (settings) {
    MakeMissing(settings->inputButtonSettings3, settings->inputButtonSettingsForEqualMode,
                settings->appSettings, settings->emojiSlotSettings2, settings->goalEmojiSlotSettings2);
  }
  return settings;
}
Ref<UserPrefs> WithAllParts(Ref<UserPrefs> prefs) {
  if (prefs) MakeMissing(prefs->bundlePrefs);
  return prefs;
}

// A text that can't be read is as good as none.
template <class T>
Ref<T> ReadOrMake(const Text& json) {
  // FromJson may give null, which passes through WithAllParts unchanged and is replaced in the
  // next line. The result is therefore never null.
  Ref<T> record = WithAllParts(FromJson<T>(json));
  return record ? record : std::make_shared<T>();
}

}  // namespace

// ---- Loading

void UserSettingsManager::AssignObjects() {
  BaseManager::AssignObjects();
  known.userSettings = WithAllParts(PreferenceHelper::GetUserSettings());
  known.userPrefs = WithAllParts(PreferenceHelper::GetUserPrefs());
}

void UserSettingsManager::OnStart() {
  BaseManager::OnStart();
  // With nothing stored the defaults apply: full volume, high resolution and 60 frames per second.
  Ref<AppSettings> settings = known.userSettings ? known.userSettings->appSettings : nullptr;
  AudioManager::SetMusicVolume(settings ? settings->musicVolume : 100);
  AudioManager::SetFXVolume(settings ? settings->soundEffectsVolume : 100);
  ResolutionManager::GetInstance()->SetResolutionType(settings ? settings->GetResolution()
                                                               : ResolutionType::HIGH);
  Clock::SetTargetFrameRate(settings ? settings->fps : 60);
}

void UserSettingsManager::Hear(Ears& on) {
  on(&UserSettingsManager::HandleInitData);
  on(&UserSettingsManager::HandleSocialMediaReward);
  // It has paid already: the answer was lost, or the player has followed it on another device.
  on([](const Failed<GetSocialMediaViewRewardRequest>&) {
    SendApiRequest(std::make_shared<Quiet<GetUserPreferencesRequest>>());
  });
  on(&UserSettingsManager::AddCollectedRewards);
}

void UserSettingsManager::HandleInitData(const GetInitDataResponse& data) {
  // A null text means that the servers sent none, and what is here stays. A text that is there but
  // can't be read does replace it, with a fresh record.
  if (!data.userSettings.IsNull()) {
    known.userSettings = ReadOrMake<UserSettings>(data.userSettings);
    PreferenceHelper::SetUserSettings(known.userSettings);
    AudioManager::SetMusicVolume(GetAppSettings()->musicVolume);
    AudioManager::SetFXVolume(GetAppSettings()->soundEffectsVolume);
  }
  if (!data.userPrefs.IsNull()) {
    known.userPrefs = ReadOrMake<UserPrefs>(data.userPrefs);
    PreferenceHelper::SetUserPrefs(known.userPrefs);
  }
}

void UserSettingsManager::HandleSocialMediaReward(const GetSocialMediaViewRewardRequest& request,
                                                  const BaseResponse&) {
  GetUserPrefs()->collectedSocialMediaRewards.push_back(request.socialMediaType);
  SendSetUserPrefsRequest();
}

// All else is newer here.
void UserSettingsManager::AddCollectedRewards(const GetUserPreferencesResponse& response) {
  const Ref<UserPrefs> theirs = FromJson<UserPrefs>(response.preferences);
  if (!theirs) return;
  // It has to be a reference: push_back is meant to change the preferences that
  // SendSetUserPrefsRequest stores and sends.
  auto& mine = GetUserPrefs()->collectedSocialMediaRewards;
  const size_t before = mine.size();
  for (SocialMediaType type : theirs->collectedSocialMediaRewards)
    if (std::ranges::count(mine, type) == 0) mine.push_back(type);
  if (mine.size() > before) SendSetUserPrefsRequest();
}

// ---- Saving

void UserSettingsManager::SaveUserSettings(const Ref<UserSettings>& value) {
  known.userSettings = value;
  SendSetUserSettingsRequest();
}

void UserSettingsManager::SendSetUserSettingsRequest() {
  PreferenceHelper::SetUserSettings(GetUserSettings());
  auto request = std::make_shared<SetUserSettingsRequest>();
  request->SetUserSettings(*known.userSettings);
  SendApiRequest(request);
}

void UserSettingsManager::SendSetUserPrefsRequest() {
  // This request carries the whole of the preferences, so an upload still waiting from
  // SetBundlePrefs would just repeat it.
  CancelDelayedAction({this, &UserSettingsManager::SendSetUserPrefsRequest});
  PreferenceHelper::SetUserPrefs(GetUserPrefs());
  auto request = std::make_shared<Quiet<SetUserPreferencesRequest>>();
  request->SetUserPrefs(*known.userPrefs);
  SendApiRequest(request);
}

void UserSettingsManager::SetBundlePrefs(const Ref<BundlePrefs>& bundlePrefs) {
  GetUserPrefs()->bundlePrefs = bundlePrefs;
  PreferenceHelper::SetUserPrefs(known.userPrefs);
  // The device has the change already; only the upload waits, so that a run of changes costs one
  // request. Changes at 0 and 2 seconds lead to a single upload at 5.
  InvokeDelayedAction(UPLOAD_DELAY, {this, &UserSettingsManager::SendSetUserPrefsRequest}, true);
}

void UserSettingsManager::Forget() {
  // This has to come before the wiping: a waiting upload would write the preferences back to the
  // device and send them.
  CancelDelayedAction({this, &UserSettingsManager::SendSetUserPrefsRequest});
  PreferenceHelper::SetUserSettings(nullptr);
  PreferenceHelper::SetUserPrefs(nullptr);
  // A newcomer has no settings that would change them.
  AudioManager::SetMusicVolume(100);
  AudioManager::SetFXVolume(100);
}
