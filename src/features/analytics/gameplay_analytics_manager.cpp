#include "features/analytics/gameplay_analytics_manager.h"

#include "core/controller/ears.h"
#include "engine/characters.h"
#include "features/account/login_manager.h"
#include "features/ads/ad_manager.h"
#include "features/analytics/report_service.h"
#include "model/account/user_records.h"
#include "model/analytics/types.h"
#include "model/known.h"
#include "model/shop/requests.h"

REGISTER_MANAGER(GameplayAnalyticsManager);

namespace {

const size_t LONGEST_TEXT = 256, LONGEST_MESSAGE = 8192;  // characters

void SendMessage(const char* severity, const std::string& message) {
  ReportService::sGameplay->Send(severity, {{"message", CutToUtf16(message, LONGEST_MESSAGE)}});
}

}  // namespace

void GameplayAnalyticsManager::Hear(Ears& on) {
  on([this](const BuyRequest&) { mPlayer.Keep(); });
  on(LoginManager::EVENT_USER_AND_TOKEN_RECEIVED, &GameplayAnalyticsManager::SetUser);
  on(LoginManager::EVENT_LOGGED_OUT, &GameplayAnalyticsManager::SetUser);
  // The service then hears of impressions from the ads themselves.
  on(AdManager::EVENT_SDK_INITIALIZED, [this] {
    if (mIsInitialized) ReportService::sGameplay->Send("subscribe_to_ads", {});
  });
}

void GameplayAnalyticsManager::Initialize() {
  ReportService::sGameplay->Start({});
  mIsInitialized = true;
  if (IsLoggedIn()) SetUser();
}

void GameplayAnalyticsManager::SetUser() {
  if (mIsInitialized)
    ReportService::sGameplay->SetUser(IsLoggedIn() ? Text(std::to_string(GetUser()->id)) : Text());
}

Text GameplayAnalyticsManager::GetRemoteString(const std::string& key) const {
  return mIsInitialized ? ReportService::sGameplay->GetString(key) : Text();
}

void GameplayAnalyticsManager::Custom(const AnalyticsReport& report) {
  ReportService::Parameters parameters;
  if (report.value) parameters.emplace_back("value", double(*report.value));
  if (report.type->isSendGlobalParameters) {
    for (const auto& [key, value] : mPlayer.Take())
      parameters.emplace_back(key, CutToUtf16(value, LONGEST_TEXT));
  }
  ReportService::sGameplay->Send(report.type->eventCategory + (":" + report.name), parameters);
}

void GameplayAnalyticsManager::LevelUp(int level) {
  ReportService::sGameplay->Send("progression_completed", {{"progression", std::to_string(level)}});
}

void GameplayAnalyticsManager::Error(const std::string& message) { SendMessage("error", message); }
void GameplayAnalyticsManager::Warning(const std::string& message) { SendMessage("warning", message); }
void GameplayAnalyticsManager::Debug(const std::string& message) { SendMessage("debug", message); }
