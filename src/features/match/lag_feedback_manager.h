#pragma once

#include "core/controller/base_manager.h"
#include "core/controller/listeners.h"
#include "model/rooms/records.h"

struct GetMyActiveLobbyResponseData;

// Tells the backend after a ranked match on a game server how good the connection was: every ping, and where player
// and server are.
class LagFeedbackManager final : public BaseManager<LagFeedbackManager>,
                                 public LobbyListener,
                                 public PartyListener {
 public:
  static constexpr int FEWEST_PINGS = 100;  // less says nothing

  void Hear(Ears& on) override;
  void OnLobbyGameServerIsDedicated(const Ref<GameServer>& gameServer) override;
  void OnRankedLobbyGameServerIsDedicated(const Ref<GameServer>& gameServer) override;
  void OnLobbyMeJoined(const Ref<Lobby>& lobby) override;
  void OnLobbyAllPlayersConnectedToGameServer(const std::string& matchId) override;
  void OnRankedLobbyAllPlayersConnectedToGameServer(const std::string& matchId) override;

 private:
  void HandleActiveRoom(const GetMyActiveLobbyResponseData& data);
  void SetMachine(const GameServer& machine);
  void HandlePings(const std::vector<int>& pings);

  // Of the last match that said so.
  std::string mMatchId;
  GameServer mGameServer;
};
