#include "model/config_records.h"

#include <algorithm>

#include "model/app_types.h"
#include "model/record_table.h"

RECORD_TABLE(InitConfig, AssetServer, AdConfig, ABTestConfig, Config, PlayerPowerConfig)

void AssetServer::SetPings(const std::vector<int>& measured) {
  pings.clear();
  for (int ping : measured) {
    if (ping != -1) pings.push_back(ping);
  }
  mostPing = FindMostPing();
}

int AssetServer::FindMostPing() const {
  auto Count = [this](int ping) { return std::count(pings.begin(), pings.end(), ping); };
  auto most = std::max_element(pings.begin(), pings.end(), [&](int a, int b) { return Count(a) < Count(b); });
  return most == pings.end() ? -1 : *most;
}
