#pragma once

#include "core/controller/base_manager.h"

struct BaseResponse;
struct BundlePrefs;
struct GetInitDataResponse;
struct GetSocialMediaViewRewardRequest;

// Owns the player's settings and what is remembered of offers. The device's copy wins: it is written with every
// change, the server's follows, and is only read by a device that has none.
class UserSettingsManager final : public BaseManager<UserSettingsManager> {
 public:
  static constexpr float UPLOAD_DELAY = 3;  // seconds after the last change of the bundles' data

  // With the defaults when there are none yet.
  Ref<UserSettings> GetUserSettings();
  Ref<AppSettings> GetAppSettings();
  Ref<UserPrefs> GetUserPrefs();

  void SaveUserSettings(const Ref<UserSettings>& value);
  void SendSetUserSettingsRequest();
  void SendSetUserPrefsRequest();
  void SetBundlePrefs(const Ref<BundlePrefs>& bundlePrefs);
  void Forget();  // here and on the device: they were another player's

  Ref<UserSettings> userSettings;  // these two are null until they are loaded
  Ref<UserPrefs> userPrefs;

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void OnStart() override;

 private:
  void HandleInitData(const GetInitDataResponse& response);
  void HandleSocialMediaReward(const GetSocialMediaViewRewardRequest& request, const BaseResponse& response);
};
