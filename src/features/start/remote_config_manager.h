#pragma once

#include "core/controller/base_manager.h"

struct ABTestConfig;
struct AdConfig;

// The values of the remote configuration: fetched once the player is known, and until then, or without the
// service, the ones that the analytics offer. What has been found under a key stays as it is for this run.
class RemoteConfigManager final : public BaseManager<RemoteConfigManager> {
 public:
  static inline const Event<> EVENT_REMOTE_CONFIG_FETCHED;
  static constexpr int MAX_FETCH_RETRY_COUNT = 3;

  void FetchRemoteConfig();

  // All are null when there is nothing.
  Text GetString(const std::string& key) const;
  template <class T>
  Ref<T> GetData(const std::string& key) const {
    Ref<T> fetched = FromJson<T>(GetFetchedString(key));
    return fetched ? fetched : FromJson<T>(GetAnalyticsString(key));
  }
  Ref<AdConfig> GetAdConfig();
  Ref<ABTestConfig> GetABTestConfig();  // the player's group in each test
  Text GetMediatorABTestConfig();

  void Hear(Ears& on) override;

 private:
  void Fetch();
  void Activate();
  void Retry();
  Text GetFetchedString(const std::string& key) const;
  static Text GetAnalyticsString(const std::string& key);

  bool mIsRemoteConfigFetched = false;
  int mFetchRetryCount = 0;  // since the game began
  Ref<AdConfig> mAdConfig;
  Ref<ABTestConfig> mABTestConfig;
  Text mMediatorAbTestConfig;
};
