/*
 * Translates the game's reports into the event names and parameters of an ad network's service.
 * Initialize starts the service only if the configuration enables it, and then sets
 * mIsInitialized. Until that is set LogEvent drops whatever comes, so the report methods, which
 * all end there, need no check of their own.
 */
#include "features/analytics/ad_network_analytics_manager.h"

#include "core/controller/ears.h"
#include "core/device/project_settings.h"
#include "features/account/login_manager.h"
#include "model/ads/types.h"
#include "model/known.h"
#include "model/start/config_records.h"

REGISTER_MANAGER(AdNetworkAnalyticsManager);

void AdNetworkAnalyticsManager::Hear(Ears& on) {
  on(LoginManager::EVENT_LOGGED_OUT, [this] {
    // The service may never have been started, and then there is no user to clear.
    if (mIsInitialized) ReportService::sAdNetwork->SetUser({});
  });
}

void AdNetworkAnalyticsManager::Initialize() {
  if (!GetConfig().isTiktokAnalyticsEnabled) return;
  // Both flags travel as whole numbers, 0 or 1.
  const bool isDebugging = ProjectSettings::ANALYTICS_ENV_TYPE != EnvType::PROD;
  ReportService::sAdNetwork->Start({{"ios_store_app_id", ProjectSettings::AD_NETWORK_IOS_STORE_APP_ID},
                                    {"ios_app_id", ProjectSettings::AD_NETWORK_IOS_APP_ID},
                                    {"android_package", ProjectSettings::AD_NETWORK_ANDROID_PACKAGE},
                                    {"android_app_id", ProjectSettings::AD_NETWORK_ANDROID_APP_ID},
                                    {"is_install_attribution_enabled", int64_t(false)},
                                    {"is_debugging", int64_t(isDebugging)}});
  mIsInitialized = true;
}

void AdNetworkAnalyticsManager::LogEvent(const std::string& name,
                                         const ReportService::Parameters& parameters) const {
  if (mIsInitialized) ReportService::sAdNetwork->Send(name, parameters);
}

void AdNetworkAnalyticsManager::Custom(const AnalyticsReport& report) {
  ReportService::Parameters parameters;
  // Only the name and the value go on. The report's own parameters are not passed, and a missing
  // value is left out rather than sent as 0.
  if (report.value) parameters.emplace_back("value", double(*report.value));
  LogEvent(report.name, parameters);
}

void AdNetworkAnalyticsManager::AdImpression(AdType adType, AdTag, const AdInfo& ad) {
  ReportService::Parameters parameters;
  // Without revenue there is neither an amount nor a currency. The assignment replaces the whole
  // list, so it has to come before the parameters that are added below.
  if (ad.revenue > 0) {
    parameters = {{"currency", AdInfo::CURRENCY}, {"value", ad.revenue}, {"price", ad.revenue}};
  }
  parameters.emplace_back("content_type", std::string(GetName(adType)));
  parameters.emplace_back("content_id", ad.networkName);
  parameters.emplace_back("quantity", int64_t(1));
  LogEvent("ad_impression", parameters);
}

void AdNetworkAnalyticsManager::Login(const std::string& loginMethod) {
  LogEvent("login", {{"method", loginMethod}});
}
void AdNetworkAnalyticsManager::LevelUp(int level) {
  LogEvent("level_achieved", {{"level", int64_t(level)}});
}
void AdNetworkAnalyticsManager::UnlockAchievement(const std::string& value) {
  LogEvent("achievement_unlocked", {{"type", value}});
}
