/*
 * Fills the hooks through which the lower layers reach settings, texts, analytics and dialogs
 * without including them. ConnectGround only stores functions and one flag; the work is done when
 * a hook is called. It must run before the first use of what it connects, and running it again
 * sets the same hooks anew.
 */
#include "app/ground_hooks.h"

#include "core/device/addressable_manager.h"
#include "core/device/exception_manager.h"
#include "core/device/localization_manager.h"
#include "core/device/logger.h"
#include "core/device/object_pool_manager.h"
#include "core/device/project_settings.h"
#include "core/device/system_utils.h"
#include "features/analytics/analytics_sdk_manager.h"
#include "features/start/config_manager.h"
#include "features/start/network_error_dialog.h"
#include "features/start/remote_config_manager.h"
#include "model/hooks.h"
#include "net/mediator_socket_manager.h"
#include "net/zone_ping_manager.h"

void ConnectGround() {
  ModelHooks::sText = [](std::string_view key, std::span<const std::string> parameters) -> std::string {
    return LocalizationManager::Get(key, parameters);
  };
  ModelHooks::sLogError = [](const std::string& message) { L::E(message); };
  ModelHooks::sReportDebug = ExceptionManager::SendDebug;
  ExceptionManager::sSendErrorEvent = AnalyticsSdkManager::SendErrorEvent;
  ExceptionManager::sSendDebugEvent = AnalyticsSdkManager::SendDebugEvent;
  ModelHooks::sDeviceType = SystemUtils::GetDeviceType;
  ModelHooks::sIsDeveloper = ProjectSettings::IsDeveloper;
  ModelHooks::sServerUrl = [](ApiServer server) {
    switch (server) {
      case ApiServer::INIT:
        return ProjectSettings::GetInitApiBaseUrl();
      case ApiServer::ANALYTICS:
        return ProjectSettings::ANALYTICS_API_URL;
      // Every server other than INIT and ANALYTICS ends here, so a new kind gets this address
      // until it has a case of its own.
      default:
        return ProjectSettings::MATCH_RECORD_API_URL;
    }
  };
  ModelHooks::sVersionOf = [](DeviceType device) {
    // Any device but IOS gets the Android version, a desktop too.
    return device == DeviceType::IOS ? ProjectSettings::IOS_VERSION : ProjectSettings::ANDROID_VERSION;
  };
  ModelHooks::sIsMaintenanceChecked = [] { return !ProjectSettings::MAINTENANCE_CHECK_DISABLED; };
  // A value, taken once at this moment, while the hooks around it are functions and ask anew at
  // each call.
  ModelHooks::sIsApiEncryptionEnabled = ProjectSettings::API_ENCRYPTION_ENABLED;
  ModelHooks::sSpareRecord = ObjectPoolManager::Take;
  ModelHooks::sRemoteAdConfig = []() -> Ref<AdConfig> {
    auto* manager = RemoteConfigManager::GetInstance();
    // Null while there is no manager, so whoever asks must be ready for a missing config.
    return manager ? manager->GetAdConfig() : nullptr;
  };
  L::sIsRecordEnabled = ConfigManager::IsLogRecordEnabled;
  MediatorSocketManager::sOnUnsent = [] {
    NetworkErrorDialog::Show(NetworkErrorDialog::TYPE_MEDIATOR_DISCONNECT);
  };
  AddressableManager::sMeasurePings = [](const List<Ref<AssetServer>>& servers, Action done) {
    // The callback is moved on, so it belongs to the measurement from here.
    ZonePingManager::GetInstance()->StartAssetServerPingMeasurement(servers, std::move(done));
  };
}
