/*
 * Fetches the initial configuration, applies its addresses and carries out what it demands: a
 * maintenance or a forced update. Answers and the mediator's notices both end in HandleInitConfig,
 * which stores the configuration, acts on it and sends the event. Failures of the API or the
 * mediator schedule a new request, since the servers may have moved. Two flags remember which of
 * them asked for it, as both share one delayed action.
 */
#include "features/start/init_config_manager.h"

#include "common/markup_text.h"
#include "core/controller/ears.h"
#include "core/device/project_settings.h"
#include "core/device/system_utils.h"
#include "core/tools/date_utils.h"
#include "core/tools/string_key.h"
#include "model/account/messages.h"
#include "model/account/requests.h"
#include "model/api_types.h"
#include "model/known.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"
#include "net/servers.h"
#include "ui/activity_type.h"
#include "ui/alert_dialog.h"

REGISTER_MANAGER(InitConfigManager);

namespace {

const float REFRESH_DELAY = 5;  // seconds
const char* const TIME_COLOR = "FFDC2F";

// Makes the joined address come out the same with or without a slash at the end of the configured
// one.
std::string WithSlash(const std::string& url) { return url.ends_with("/") ? url : url + "/"; }

void SetAddresses(const InitConfig& config) {
  // Without it no request could be sent any more.
  if (!config.apiUrl.empty()) ProjectSettings::API_URL = WithSlash(config.apiUrl) + "api/v1";
  ProjectSettings::ANALYTICS_API_URL = WithSlash(config.analyticsApiUrl) + "api/v1";
  ProjectSettings::MATCH_RECORD_API_URL = WithSlash(config.matchRecordApiUrl);
  ProjectSettings::MEDIATOR_SOCKET_URL = config.mediatorUrl;
  ProjectSettings::CHAT_SOCKET_URL = config.chatUrl;
  ProjectSettings::IS_TEST_ENV_FORCED = config.IsForceToTestEnv();
}

// Their server says nothing of the others, and the player needn't know when it is away.
bool IsOfReports(const ApiRequest& request) {
  return request.GetApiMethod() == ApiMethodType::ADD_VEXO_ANALYTICS_EVENT;
}

std::string GetMaintenanceMessage(int seconds) {
  auto number = [](int value) -> Text { return Colorize(std::to_string(value), TIME_COLOR); };
  // 5400 seconds give 1 hour and 90 % 60 = 30 minutes, and 3600 give 1 hour and 0 minutes. Less
  // than a minute, or an end that has already passed, falls through to the message without a time.
  int hours = seconds / 3600, minutes = seconds / 60 % 60;
  if (hours >= 1) {
    return GetString(StringKey::MAINTENANCE_MANAGER_UNDER_MAINTENANCE_ALERT_MESSAGE_HOURS_AND_MINUTES,
                     number(hours), number(minutes));
  }
  if (minutes >= 1) {
    return GetString(StringKey::MAINTENANCE_MANAGER_UNDER_MAINTENANCE_ALERT_MESSAGE_MINUTES, number(minutes));
  }
  return GetString(StringKey::MAINTENANCE_MANAGER_UNDER_MAINTENANCE_ALERT_MESSAGE_WITHOUT_TIME);
}

}  // namespace

void InitConfigManager::Hear(Ears& on) {
  on(&InitConfigManager::HandleAnswer);
  on([this](const InitConfigChangedData& data) { HandleInitConfig(data.initConfig); });
  on([this](const ApiResponse& response) {
    // Any other answer shows that the API can be reached, so a refresh on its account is no longer
    // needed.
    if (!IsOfReports(*response.GetRequest())) CancelRefreshForApiError();
  });
  on(&InitConfigManager::HandleFailure);
}

void InitConfigManager::SendGetInitConfigRequest(bool isSendingFromSplash) {
  // Only the first screen waits for it.
  const Ref<GetInitConfigRequest> request = isSendingFromSplash
                                                ? std::make_shared<GetInitConfigRequest>()
                                                : std::make_shared<Quiet<GetInitConfigRequest>>();
  request->accessToken = ProjectSettings::GetConfigApiAccessToken();
  request->isSendingFromSplash = isSendingFromSplash;
  SendRetryableApiRequest(request);
}

// ---- What the configuration demands

bool InitConfigManager::IsNeedToMaintenance() const {
  // Reads the configuration unchecked, so it may be asked only after one has arrived.
  return known.initConfig->IsForceUpdateNeeded() || known.initConfig->IsInMaintenance();
}

void InitConfigManager::HandleInitConfig(const Ref<InitConfig>& newInitConfig) {
  if (!newInitConfig) return;
  known.initConfig = newInitConfig;
  // The addresses come before all that follows, so that whoever connects on the event already uses
  // the new ones.
  SetAddresses(*known.initConfig);
  // During a match only a HARD maintenance breaks in. Otherwise everything in HandleMaintenance
  // waits, a forced update too, but the addresses and the event don't.
  bool isPostponed =
      IsCurrentActivity(ActivityType::GAME) && known.initConfig->maintenanceStatus != MaintenanceStatus::HARD;
  if (!isPostponed) {
    // On the splash screen the connections are left alone. Elsewhere they are cut before
    // HandleMaintenance restarts the app.
    if (known.initConfig->IsInMaintenance() && !IsCurrentActivity(ActivityType::SPLASH)) {
      DisconnectGameSocket();
      DisconnectMediatorSocket();
      DisconnectChatSocket();
    }
    HandleMaintenance();
  }
  SendEvent(EVENT_INIT_CONFIG_CHANGED, known.initConfig);
}

// The splash screen is where the player waits for the end of a maintenance. It hasn't gone on below the message.
void InitConfigManager::HandleMaintenance() {
  // Maintenance goes before a forced update, which is looked at only when there is none.
  if (known.initConfig->IsInMaintenance()) {
    IsCurrentActivity(ActivityType::SPLASH) ? ShowMaintenanceAlert() : RestartApp();
    return;
  }
  // An alert still held here means that the maintenance has just ended. Emptying the handle lets a
  // later one show its own alert, and on the splash screen a new request takes up the start where
  // it stopped.
  if (const Handle<AlertDialog> alert = std::exchange(mMaintenanceAlert, {})) {
    alert->Hide();
    if (IsCurrentActivity(ActivityType::SPLASH)) SendGetInitConfigRequest(true);
  }
  if (known.initConfig->IsForceUpdateNeeded()) ShowForceUpdateAlert();
}

void InitConfigManager::ShowMaintenanceAlert() {
  // One alert at a time: a further configuration during the maintenance leaves it standing, with
  // the time it was first shown with.
  if (mMaintenanceAlert) return;
  // An end at 10000, seen at 4600, leaves 5400 seconds.
  int remaining = int(known.initConfig->maintenanceEndTime - DateUtils::GetEpochTimeSec());
  mMaintenanceAlert =
      AlertDialog::Show(GetString(StringKey::MAINTENANCE_MANAGER_UNDER_MAINTENANCE_ALERT_TITLE),
                        GetMaintenanceMessage(remaining), false)
          .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_QUIT_APP), SystemUtils::KillApp);
}

void InitConfigManager::ShowForceUpdateAlert() {
  if (mForceUpdateAlert) return;
  mForceUpdateAlert =
      AlertDialog::Show(GetString(StringKey::MAINTENANCE_MANAGER_FORCE_UPDATE_ALERT_TITLE),
                        GetString(StringKey::MAINTENANCE_MANAGER_FORCE_UPDATE_ALERT_MESSAGE), false)
          .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_UPDATE), [] {
            // The store has to be opened first, as nothing more can be done once the app is
            // killed.
            SystemUtils::OpenURL(ProjectSettings::GetStoreUrl());
            SystemUtils::KillApp();
          });
}

// ---- When it is asked again

void InitConfigManager::Refresh() { SendGetInitConfigRequest(); }

void InitConfigManager::RefreshSoon() {
  InvokeDelayedAction(REFRESH_DELAY, {this, &InitConfigManager::Refresh}, true);
}

// The servers answer where they are. The mediator may have moved all the same.
void InitConfigManager::CancelRefreshForApiError() {
  // Does nothing unless an API error has asked for the refresh. If the mediator has asked as well,
  // the flag is cleared but the action stays.
  if (!std::exchange(mIsInitConfigWillBeRefreshedForApiError, false)) return;
  if (!mIsInitConfigWillBeRefreshedForMediatorError) CancelDelayedAction({this, &InitConfigManager::Refresh});
}

void InitConfigManager::HandleAnswer(const GetInitConfigResponse& response) {
  // The flags are cleared first, so that a failure that follows from the new configuration can
  // schedule a request again.
  ForgetRefresh();
  HandleInitConfig(response.initConfig);
}

// What goes wrong from now on is a reason to ask again.
void InitConfigManager::ForgetRefresh() {
  mIsInitConfigWillBeRefreshedForApiError = mIsInitConfigWillBeRefreshedForMediatorError = false;
}

void InitConfigManager::HandleFailure(const Failed<ApiRequest>& failed) {
  // The failure of this very request schedules nothing here. It only clears the flags, so that the
  // next failure elsewhere can.
  if (failed.request.GetApiMethod() == ApiMethodType::GET_INIT_CONFIG) return ForgetRefresh();
  if (IsOfReports(failed.request)) return;
  const ApiErrorType error = failed.response.GetApiErrorType();
  // Only these two errors mean that nobody answered at the address. With others the server was
  // reached, and a new address wouldn't help.
  const bool isServerGone = error == ApiErrorType::NO_CONNECTION || error == ApiErrorType::BAD_GATEWAY;
  // The flag lets the first failure through and holds back the rest: three requests that fail
  // together lead to one refresh, 5 seconds after the first.
  if (isServerGone && !std::exchange(mIsInitConfigWillBeRefreshedForApiError, true)) RefreshSoon();
}

void InitConfigManager::OnMediatorSocketConnect() { CancelRefreshForApiError(); }

void InitConfigManager::OnMediatorSocketConnectFail(const std::string& error) {
  // Repeated attempts that fail don't push the refresh back, since only the first one schedules
  // it.
  if (!std::exchange(mIsInitConfigWillBeRefreshedForMediatorError, true)) RefreshSoon();
}
