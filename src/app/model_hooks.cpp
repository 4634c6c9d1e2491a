/*
 * Gives the model its texts, log, addresses, device and version, and lets it look up the user, the
 * config and countries. ConnectModel only sets hooks, which ask the managers when they are called,
 * so it can run before the managers exist.
 */
#include "app/model_hooks.h"

#include "account/config_manager.h"
#include "account/country_manager.h"
#include "account/user_manager.h"
#include "core/localization_manager.h"
#include "core/logger.h"
#include "core/project_settings.h"
#include "core/system_utils.h"
#include "model/config_records.h"
#include "model/hooks.h"
#include "model/manager_hooks.h"
#include "model/user_records.h"

void ConnectModel() {
  ModelHooks::sText = [](std::string_view key, std::span<const std::string> parameters) -> std::string {
    return LocalizationManager::Get(key, parameters);
  };
  ModelHooks::sLogError = [](const std::string& message) { L::E(message); };
  ModelHooks::sDeviceType = SystemUtils::GetDeviceType;
  ModelHooks::sServerUrl = [](ApiServer server) {
    switch (server) {
      case ApiServer::INIT:
        return ProjectSettings::GetInitApiBaseUrl();
      case ApiServer::ANALYTICS:
        return ProjectSettings::ANALYTICS_API_URL;
      // Takes in every server without a case of its own.
      default:
        return ProjectSettings::MATCH_RECORD_API_URL;
    }
  };
  ModelHooks::sSignedInUser = []() -> User* {
    auto* manager = UserManager::GetInstance();
    // Null both without a manager and without a user, so the two can't be told apart.
    return manager ? manager->user.get() : nullptr;
  };
  // The kind of device is ignored: the answer is the same version for each.
  ModelHooks::sVersionOf = [](DeviceType) { return ProjectSettings::GetVersion(); };
  ModelHooks::sIsMaintenanceChecked = [] { return !ProjectSettings::MAINTENANCE_CHECK_DISABLED; };
  ManagerHooks::sConfig = []() -> const Config& {
    static const Config defaults;
    auto* manager = ConfigManager::GetInstance();
    // Either may be missing, the manager or its config. The defaults are static because the hook
    // returns a reference, which must outlast the call.
    return manager && manager->config ? *manager->config : defaults;
  };
  Catalogue<Country>::sGetById = [](int id) {
    auto* manager = CountryManager::GetInstance();
    return manager ? manager->GetCountryById(id) : nullptr;
  };
  ModelHooks::sIsApiEncryptionEnabled = ProjectSettings::API_ENCRYPTION_ENABLED;
}
