/*
 * Keeps the configuration and the player power values in known up to date. A notice from the
 * mediator schedules a quiet request, whose answer comes back to the handlers set in Hear. A new
 * configuration also leads to a request for init data, and that answer carries power values too.
 */
#include "features/start/config_manager.h"

#include "common/random.h"
#include "core/controller/ears.h"
#include "core/device/local_cached_data_manager.h"
#include "model/account/requests.h"
#include "model/known.h"
#include "model/mediator_socket_types.h"
#include "model/start/config_records.h"
#include "model/start/responses.h"
#include "net/servers.h"
#include "ui/activity_type.h"

REGISTER_MANAGER(ConfigManager);

// ---- When the servers say that something has changed. Players haven't asked for it, perhaps they are in a match, and so
// nobody is told of a failure.

void ConfigManager::SendGetConfigRequest() { SendApiRequest(std::make_shared<Quiet<GetConfigRequest>>()); }

void ConfigManager::SendGetStatConfigRequest() {
  SendApiRequest(std::make_shared<Quiet<GetPlayerPowerConfigRequest>>());
}

// The splash screen asks by itself.
void ConfigManager::GetInitDataIfNeeded() {
  if (IsCurrentActivity(ActivityType::SPLASH) || !IsLoggedIn()) return;
  auto request = std::make_shared<Quiet<GetInitDataRequest>>();
  // AskForOutdated gets the request before it is sent, and its answer decides whether it goes out
  // at all.
  if (LocalCachedDataManager::GetInstance()->AskForOutdated(*request)) SendApiRequest(request);
}

void ConfigManager::Hear(Ears& on) {
  using Type = MediatorSocketDataType;
  on(&ConfigManager::HandleConfig);
  on([this](const GetPlayerPowerConfigResponse& response) { HandlePlayerPowerConfig(response.config); });
  on([this](const GetInitDataResponse& response) { HandlePlayerPowerConfig(response.playerPowerConfig); });
  on(Type::CONFIG_UPDATED, [this] { InvokeSoon(&ConfigManager::SendGetConfigRequest); });
  on(Type::PLAYER_POWER_CONFIG_UPDATED, [this] { InvokeSoon(&ConfigManager::SendGetStatConfigRequest); });
}

void ConfigManager::HandleConfig(const GetConfigResponse& response) {
  // An answer without a configuration leaves the old one in force, and the steps below run all the
  // same.
  if (response.config) known.config = response.config;
  // Copied into an atomic, so that other threads can read the flag without touching known.
  sIsLogRecordEnabled = GetConfig().isLogRecordEnabled;
  SendEvent(EVENT_CONFIG_RECEIVED);
  GetInitDataIfNeeded();
}

void ConfigManager::HandlePlayerPowerConfig(const Ref<PlayerPowerConfig>& received) {
  if (received) known.playerPowerConfig = received;
}

void ConfigManager::InvokeSoon(void (ConfigManager::*fetch)()) {
  // A draw of 3.2 sends the request 3.2 seconds after the notice.
  InvokeDelayedAction(Random::ForSpreading().Float(0, FETCH_DELAY), {this, fetch}, true);
}
