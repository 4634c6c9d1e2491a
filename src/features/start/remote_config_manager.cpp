#include "features/start/remote_config_manager.h"

#include <sstream>

#include "core/controller/ears.h"
#include "core/device/main_thread.h"
#include "features/account/login_manager.h"
#include "features/analytics/gameplay_analytics_manager.h"
#include "features/start/remote_config_service.h"
#include "model/start/config_records.h"

REGISTER_MANAGER(RemoteConfigManager);

namespace {

const float RETRY_DELAY = 5;  // seconds

// The service answers on threads of its own.
template <class Answer, class F>
auto OnMainThread(F handle) {
  return [=](Answer answer) { MainThread::Invoke([=] { handle(answer); }); };
}

}  // namespace

// ---- Fetching

void RemoteConfigManager::Hear(Ears& on) {
  on(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED, [this] {
    if (!mIsRemoteConfigFetched) FetchRemoteConfig();
  });
}

void RemoteConfigManager::FetchRemoteConfig() {
  L::E("RemoteConfigManager.FetchRemoteConfig");
  RemoteConfigService::sInstance->CheckDependencies(OnMainThread<bool>([this](bool isAvailable) {
    L::E("RemoteConfigManager.FetchRemoteConfig dependency ", isAvailable ? "available" : "not available");
    if (isAvailable) Fetch();
  }));
}

void RemoteConfigManager::Fetch() {
  using Status = RemoteConfigService::FetchStatus;
  RemoteConfigService::sInstance->Fetch(OnMainThread<std::optional<Status>>([this](auto status) {
    L::E("RemoteConfigManager.FetchRemoteConfig fetch ", status ? "completed" : "failed");
    if (!status) return Retry();
    const char* name = status == Status::SUCCESS   ? "success"
                       : status == Status::PENDING ? "pending"
                                                   : "failure";
    L::E("RemoteConfigManager.FetchRemoteConfig lastFetchStatus ", name);
    if (status == Status::SUCCESS) Activate();
    if (status == Status::PENDING) Retry();
  }));
}

void RemoteConfigManager::Activate() {
  RemoteConfigService::sInstance->Activate(OnMainThread<bool>([this](bool isSuccess) {
    L::E("RemoteConfigManager.FetchRemoteConfig activate ", isSuccess ? "completed" : "failed");
    if (!isSuccess) return;
    mIsRemoteConfigFetched = true;
    SendEvent(EVENT_REMOTE_CONFIG_FETCHED);
  }));
}

void RemoteConfigManager::Retry() {
  if (++mFetchRetryCount >= MAX_FETCH_RETRY_COUNT) return;
  InvokeDelayedAction(RETRY_DELAY, {this, &RemoteConfigManager::FetchRemoteConfig});
}

// ---- Asking

Text RemoteConfigManager::GetFetchedString(const std::string& key) const {
  return mIsRemoteConfigFetched ? RemoteConfigService::sInstance->GetString(key) : Text();
}

Text RemoteConfigManager::GetAnalyticsString(const std::string& key) {
  return GameplayAnalyticsManager::GetInstance()->GetRemoteString(key);
}

Text RemoteConfigManager::GetString(const std::string& key) const {
  Text fetched = GetFetchedString(key);
  return fetched.IsNull() ? GetAnalyticsString(key) : fetched;
}

Ref<AdConfig> RemoteConfigManager::GetAdConfig() {
  if (!mAdConfig) mAdConfig = GetData<AdConfig>("AdConfig");
  return mAdConfig;
}

Ref<ABTestConfig> RemoteConfigManager::GetABTestConfig() {
  if (mABTestConfig) return mABTestConfig;
  Text keys = GetString("ABTestKeys");
  if (keys.IsNull()) return nullptr;
  mABTestConfig = std::make_shared<ABTestConfig>();
  std::istringstream names(keys);
  for (std::string name; std::getline(names, name, ',');) {
    Text variant = GetString(name);
    if (!variant.empty()) mABTestConfig->Add(name, variant);
  }
  return mABTestConfig;
}

Text RemoteConfigManager::GetMediatorABTestConfig() {
  if (mMediatorAbTestConfig.IsNull()) mMediatorAbTestConfig = GetString("MediatorABTestConfig");
  return mMediatorAbTestConfig;
}
