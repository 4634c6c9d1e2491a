#include "features/analytics/vexo_analytics_manager.h"

#include "api/api_manager.h"
#include "core/controller/ears.h"
#include "core/device/project_settings.h"
#include "core/device/system_utils.h"
#include "core/tools/texts.h"
#include "model/account/user_records.h"
#include "model/analytics/types.h"
#include "model/known.h"
#include "model/match/requests.h"
#include "model/shop/requests.h"
#include "model/start/config_records.h"
#include "model/value_type.h"
#include "net/servers.h"

REGISTER_MANAGER(VexoAnalyticsManager);

void VexoAnalyticsManager::Hear(Ears& on) {
  on([this](const BuyRequest&) { mPlayer.Keep(); });
}

void VexoAnalyticsManager::Initialize() {
  if (!GetConfig().isVexoAnalyticsEnabled) return;
  InvokeRepeatingAction(SEND_INTERVAL, {this, &VexoAnalyticsManager::SendPendingRequests});
  mIsInitialized = true;
}

void VexoAnalyticsManager::Error(const std::string& message) {
  Custom({AnalyticsEventType::ERROR, AnalyticsEventType::ERROR->name, {}, {{"message", message}}});
}

void VexoAnalyticsManager::Custom(const AnalyticsReport& report) {
  const User* user = GetUser();
  if (!mIsInitialized || !user) return;
  auto event = std::make_shared<VexoAnalyticsEvent>();
  event->userId = ToParameter(user->id);
  event->installDate = ToParameter(user->createDate);
  event->versionName = ProjectSettings::VERSION_NAME;
  event->deviceType = SystemUtils::GetDeviceTypeName();
  if (const Ref<Country> country = user->GetCountry()) event->countryCode = country->countryCode;
  event->eventName = report.name;
  if (report.value) event->eventValue = ToParameter(*report.value);
  event->eventDate = ToParameter(GetCurrentServerTime());
  if (report.type->isSendGlobalParameters) event->eventParams = mPlayer.Take();
  for (const auto& [key, value] : report.parameters) {
    if (!key.empty() && !value.empty()) event->eventParams[key] = value;
  }
  Log(*event);
  mPendingEvents.push_back(std::move(event));
}

// An error brings the last lines of the log: written there itself, it would be in the next one.
void VexoAnalyticsManager::Log(const VexoAnalyticsEvent& event) {
  if (event.eventName == AnalyticsEventType::ERROR->name) return;
  std::string line = event.eventName;
  if (!event.eventValue.empty()) line += " value: " + event.eventValue;
  if (!event.eventParams.empty()) line += " parameters: " + ToJson(event.eventParams);
  L::E("VexoAnalyticsManager.LogEvent: ", line);
}

// ---- On their way

Ref<AddVexoAnalyticsEventRequest> VexoAnalyticsManager::TakePending() {
  auto request = std::make_shared<AddVexoAnalyticsEventRequest>();
  request->events = std::exchange(mPendingEvents, {});
  return request;
}

void VexoAnalyticsManager::SendPendingRequests() {
  if (!mPendingEvents.empty()) SendApiRequest(TakePending());
}

void VexoAnalyticsManager::OnApplicationKill() {
  BaseManager::OnApplicationKill();
  if (!mPendingEvents.empty()) ApiManager::GetInstance()->SendFarewell(*TakePending(), LONGEST_FAREWELL);
}
