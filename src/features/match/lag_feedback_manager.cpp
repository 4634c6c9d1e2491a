#include "features/match/lag_feedback_manager.h"

#include <algorithm>
#include <numeric>

#include "core/controller/ears.h"
#include "features/match/hud/ping_layout.h"
#include "model/account/location.h"
#include "model/account/messages.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/requests.h"
#include "model/match/types.h"
#include "net/servers.h"

REGISTER_MANAGER(LagFeedbackManager);

void LagFeedbackManager::Hear(Ears& on) {
  on(&LagFeedbackManager::HandleActiveRoom);
  on(PingLayout::EVENT_PING_HISTORY_IS_READY, &LagFeedbackManager::HandlePings);
}

// ---- Which match, and where

void LagFeedbackManager::OnLobbyGameServerIsDedicated(const Ref<GameServer>& gameServer) {
  mGameServer = *gameServer;
}
void LagFeedbackManager::OnRankedLobbyGameServerIsDedicated(const Ref<GameServer>& gameServer) {
  mGameServer = *gameServer;
}
void LagFeedbackManager::OnLobbyMeJoined(const Ref<Lobby>& lobby) {
  if (lobby->gameServer) SetMachine(*lobby->gameServer);
}
void LagFeedbackManager::OnLobbyAllPlayersConnectedToGameServer(const std::string& matchId) {
  mMatchId = matchId;
}
void LagFeedbackManager::OnRankedLobbyAllPlayersConnectedToGameServer(const std::string& matchId) {
  mMatchId = matchId;
}

void LagFeedbackManager::SetMachine(const GameServer& machine) {
  mGameServer.machineLat = machine.machineLat;
  mGameServer.machineLon = machine.machineLon;
  mGameServer.machineZoneName = machine.machineZoneName;
}

// The way back into a running match.
void LagFeedbackManager::HandleActiveRoom(const GetMyActiveLobbyResponseData& data) {
  mGameServer.machineLat = data.machineLat;
  mGameServer.machineLon = data.machineLon;
  mGameServer.machineZoneName = data.machineZoneName;
  const auto remember = [this](const auto& room) {
    mMatchId = room.matchId;
    if (room.gameServer) mGameServer.publicIp = room.gameServer->publicIp;
  };
  if (data.lobby)
    remember(*data.lobby);
  else if (data.rankedLobby)
    remember(*data.rankedLobby);
}

// ---- The report

void LagFeedbackManager::HandlePings(const std::vector<int>& pings) {
  if (GetRoomType() != RoomType::RANKED || pings.size() < FEWEST_PINGS || !IsLoggedIn()) return;
  const User& user = *GetUser();
  auto request = std::make_shared<Quiet<AddLagFeedbackRequest>>();
  request->matchId = mMatchId;
  request->userId = user.id;
  request->username = user.username;
  if (const Ref<Country> country = user.GetCountry()) request->userCountry = country->name;
  if (user.userLocation) {
    request->userLat = user.userLocation->lat;
    request->userLon = user.userLocation->lon;
  }
  request->machineIp = mGameServer.publicIp;
  request->machineLat = mGameServer.machineLat;
  request->machineLon = mGameServer.machineLon;
  request->machineZone = mGameServer.machineZoneName;
  request->gameServerVersion = mGameServer.version;
  request->distance = CalculateDistanceBetweenTwoLocations(request->userLat, request->userLon,
                                                           request->machineLat, request->machineLon);
  request->minPing = *std::ranges::min_element(pings);
  request->maxPing = *std::ranges::max_element(pings);
  request->avgPing = std::accumulate(pings.begin(), pings.end(), 0) / int(pings.size());
  for (int ping : pings) request->pings += (request->pings.empty() ? "" : ",") + std::to_string(ping);
  SendApiRequest(request);
}
