#pragma once

#include "core/controller/base_manager.h"

struct BaseResponse;
struct BundlePrefs;
struct GetInitDataResponse;
struct GetSocialMediaViewRewardRequest;
struct GetUserPreferencesResponse;
struct UserSettings;

// Owns the player's settings and what is remembered of offers. The device's copy wins: it is written with every
// change, the server's follows, and is only read by a device that has none.
class UserSettingsManager final : public BaseManager<UserSettingsManager> {
 public:
  static constexpr float UPLOAD_DELAY = 3;  // seconds after the last change of the bundles' data

  void SaveUserSettings(const Ref<UserSettings>& value);
  void SendSetUserSettingsRequest();
  void SendSetUserPrefsRequest();
  void SetBundlePrefs(const Ref<BundlePrefs>& bundlePrefs);
  void Forget();  // on the device: they were another player's

  void Hear(Ears& on) override;
  void AssignObjects() override;
  void OnStart() override;

 private:
  void HandleInitData(const GetInitDataResponse& response);
  void AddCollectedRewards(const GetUserPreferencesResponse& response);
  void HandleSocialMediaReward(const GetSocialMediaViewRewardRequest& request, const BaseResponse& response);
};
