/*
 * Passes reports on to the app and crash services of ReportService, and tells both who plays. The
 * methods build lists of keys and values, some with the player's details from PrepareParameters in
 * front, and LogEvent trims them before they are sent. A user can be known before the services
 * have started or after, so SetUser is called from Initialize as well as on login and logout.
 */
#include "features/analytics/app_analytics_manager.h"

#include "core/controller/ears.h"
#include "engine/characters.h"
#include "features/account/login_manager.h"
#include "model/account/user_records.h"
#include "model/ads/types.h"
#include "model/analytics/types.h"
#include "model/known.h"
#include "model/shop/requests.h"

REGISTER_MANAGER(AppAnalyticsManager);

namespace {

const size_t LONGEST_NAME = 40, LONGEST_VALUE = 100;  // characters

}  // namespace

void AppAnalyticsManager::Hear(Ears& on) {
  on([this](const BuyRequest&) { mPlayer.Keep(); });
  on(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED, &AppAnalyticsManager::SetUser);
  on(LoginManager::EVENT_LOGGED_OUT, &AppAnalyticsManager::SetUser);
}

void AppAnalyticsManager::Initialize() {
  ReportService::sApp->Start({});
  ReportService::sCrashes->Start({});
  // Must come before SetUser, which does nothing without it.
  mIsInitialized = true;
  if (IsLoggedIn()) SetUser();
}

void AppAnalyticsManager::SetUser() {
  // A login before the start is not lost: Initialize calls this again for a player who is already
  // logged in.
  if (!mIsInitialized) return;
  // Serves logout, too: the id is then empty, and takes the place of the last player's.
  const Text id = IsLoggedIn() ? Text(std::to_string(GetUser()->id)) : Text();
  ReportService::sApp->SetUser(id);
  ReportService::sCrashes->SetUser(id);
}

ReportService::Parameters AppAnalyticsManager::PrepareParameters() {
  const EventParams player = mPlayer.Take();
  return {player.begin(), player.end()};
}

void AppAnalyticsManager::LogEvent(const std::string& name, const ReportService::Parameters& parameters) {
  ReportService::Parameters sent;
  for (const auto& [key, value] : parameters) {
    // Null for anything but text, so numbers pass unchanged. Empty texts are dropped with their
    // keys, and one of 130 characters is cut to 100.
    const auto* text = std::get_if<std::string>(&value);
    if (!text)
      sent.emplace_back(key, value);
    else if (!text->empty())
      sent.emplace_back(key, CutToUtf16(*text, LONGEST_VALUE));
  }
  // Names are cut as well, so two events must differ within their first 40 characters to stay
  // apart.
  ReportService::sApp->Send(CutToUtf16(name, LONGEST_NAME), sent);
}

// Sends the name, the value if there is one, and the player's details if the type wants them. The
// report's custom parameters are not passed on here.
void AppAnalyticsManager::Custom(const AnalyticsReport& report) {
  ReportService::Parameters parameters;
  if (report.type->isSendGlobalParameters) parameters = PrepareParameters();
  if (report.value) parameters.emplace_back("value", double(*report.value));
  LogEvent(report.name, parameters);
}

// ---- What the service has names for

void AppAnalyticsManager::AdImpression(AdType, AdTag tag, const AdInfo& ad) {
  ReportService::Parameters parameters{{"ad_platform", ad.networkName},
                                       {"ad_source", ad.networkName},
                                       {"ad_unit_name", std::string(GetDescription(tag))}};
  // Currency and value go together or not at all; an ad with a revenue of zero is reported without
  // either.
  if (ad.revenue > 0) {
    parameters.emplace_back("currency", AdInfo::CURRENCY);
    parameters.emplace_back("value", ad.revenue);
  }
  LogEvent("ad_impression", parameters);
}

void AppAnalyticsManager::Login(const std::string& loginMethod) {
  LogEvent("login", {{"method", loginMethod}});
}

void AppAnalyticsManager::LevelUp(int level) {
  // Here and in the two methods below the details are always added, as no event type comes along
  // whose flag could be asked.
  auto parameters = PrepareParameters();
  parameters.emplace_back("new_level", int64_t(level));
  LogEvent("level_up", parameters);
}

void AppAnalyticsManager::UnlockAchievement(const std::string& value) {
  auto parameters = PrepareParameters();
  parameters.emplace_back("achievement", value);
  LogEvent("achievement_unlocked", parameters);
}

void AppAnalyticsManager::PostScore(int score) {
  auto parameters = PrepareParameters();
  parameters.emplace_back("score", int64_t(score));
  LogEvent("score_posted", parameters);
}
