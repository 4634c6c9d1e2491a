#include "features/start/config_manager.h"

#include "common/random.h"
#include "core/device/local_cached_data_manager.h"
#include "model/account/requests.h"
#include "model/api_types.h"
#include "model/known.h"
#include "model/mediator_socket_types.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"
#include "ui/activity_type.h"

REGISTER_MANAGER(ConfigManager);

void ConfigManager::SendGetConfigRequest() {
  SendApiRequest(std::make_shared<GetConfigRequest>(), false, false);
}

void ConfigManager::SendGetStatConfigRequest() {
  SendApiRequest(std::make_shared<GetPlayerPowerConfigRequest>(), false, false);
}

// The splash screen asks by itself.
void ConfigManager::GetInitDataIfNeeded() {
  if (IsCurrentActivity(ActivityType::SPLASH) || !IsLoggedIn()) return;
  auto request = std::make_shared<GetInitDataRequest>();
  if (LocalCachedDataManager::GetInstance()->AskForOutdated(*request)) SendApiRequest(request, false, true);
}

void ConfigManager::OnApiResponseReceive(ApiMethodType methodType, const Ref<ApiResponse>& apiResponse,
                                         bool isSuccess) {
  BaseManager::OnApiResponseReceive(methodType, apiResponse, isSuccess);
  if (!isSuccess) return;
  if (methodType == ApiMethodType::GET_CONFIG) {
    if (auto received = static_cast<const GetConfigResponse&>(*apiResponse).config) known.config = received;
    sIsLogRecordEnabled = GetConfig().isLogRecordEnabled;
    SendEvent(EVENT_CONFIG_RECEIVED);
    GetInitDataIfNeeded();
  }
  Ref<PlayerPowerConfig> received;
  if (methodType == ApiMethodType::GET_PLAYER_POWER_CONFIG) {
    received = static_cast<const GetPlayerPowerConfigResponse&>(*apiResponse).config;
  } else if (methodType == ApiMethodType::GET_INIT_DATA) {
    received = static_cast<const GetInitDataResponse&>(*apiResponse).playerPowerConfig;
  }
  if (received) known.playerPowerConfig = received;
}

void ConfigManager::OnMediatorSocketDataReceive(const MediatorSocketDataType* dataType,
                                                const Ref<BaseMediatorSocketData>& baseData) {
  BaseManager::OnMediatorSocketDataReceive(dataType, baseData);
  float delay = Random::ForSpreading().Float(0, FETCH_DELAY);
  if (dataType == MediatorSocketDataType::CONFIG_UPDATED) {
    InvokeDelayedAction(delay, {this, &ConfigManager::SendGetConfigRequest}, true);
  } else if (dataType == MediatorSocketDataType::PLAYER_POWER_CONFIG_UPDATED) {
    InvokeDelayedAction(delay, {this, &ConfigManager::SendGetStatConfigRequest}, true);
  }
}
