/*
 * Answers questions about the settings the servers send at the start: whether this build may play,
 * which ad settings hold, which ping stands for an asset server. What depends on the device or a
 * remote source is asked through ModelHooks on each call.
 */
#include "model/start/config_records.h"

#include <algorithm>
#include <sstream>

#include "model/app_types.h"
#include "model/hooks.h"
#include "model/record_table.h"

RECORD_TABLE(InitConfig, AssetServer, AdConfig, ABTestConfig, Config, PlayerPowerConfig)

bool InitConfig::IsInMaintenance() const {
  bool isNow = maintenanceStatus == MaintenanceStatus::SOFT || maintenanceStatus == MaintenanceStatus::HARD;
  return isNow && ModelHooks::sIsMaintenanceChecked();
}

bool InitConfig::IsForceUpdateNeeded() const {
  // A version equal to the limit passes: with iosVersion 120, build 119 must update and 120 need
  // not.
  DeviceType device = ModelHooks::sDeviceType();
  if (device == DeviceType::EDITOR) return false;
  return ModelHooks::sVersionOf(device) < (device == DeviceType::IOS ? iosVersion : androidVersion);
}

bool InitConfig::IsForceToTestEnv() const {
  DeviceType device = ModelHooks::sDeviceType();
  int first = device == DeviceType::IOS ? iosForceToTestEnvVersion : androidForceToTestEnvVersion;
  return ModelHooks::sVersionOf(device) >= first;
}

List<Text> ABTestConfig::ToList() const {
  List<Text> texts(EMPTY);
  for (const auto& [key, value] : abTests) texts.push_back(key + ":" + value);
  return texts;
}

Text Config::GetAdjustMatchFinishedEventToken(int index) const {
  // The added comma ends the last token too, so an empty last entry still counts. With the default
  // list, index 6 gives match7 and index 7 gives null.
  std::istringstream tokens(adjustMatchFinishedEventTokens + ",");
  std::string token;
  for (int i = 0; std::getline(tokens, token, ','); i++) {
    if (i == index) return token;
  }
  return {};
}

Ref<AdConfig> Config::GetAdConfig() const {
  if (Ref<AdConfig> remote = ModelHooks::sRemoteAdConfig()) return remote;
  // The remote configuration is asked first on each call, so it wins even after this copy was
  // parsed.
  if (!mAdConfig) mAdConfig = FromJson<AdConfig>(adConfig);
  return mAdConfig;
}

void AssetServer::SetPings(const std::vector<int>& measured) {
  pings.clear();
  for (int ping : measured) {
    if (ping != -1) pings.push_back(ping);
  }
  // Must follow the refill, since it counts `pings`: {-1, 30, 50, 50} leaves {30, 50, 50} and
  // gives 50.
  mostPing = FindMostPing();
}

int AssetServer::FindMostPing() const {
  auto Count = [this](int ping) { return std::count(pings.begin(), pings.end(), ping); };
  auto most = std::max_element(pings.begin(), pings.end(), [&](int a, int b) { return Count(a) < Count(b); });
  return most == pings.end() ? -1 : *most;
}
