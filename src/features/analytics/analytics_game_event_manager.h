/*
 * Joins five listener interfaces in one analytics manager, so that the callbacks of rooms,
 * parties, matches and sockets arrive as overrides, while Hear takes up the events that are
 * subscribed to one by one. Two fields carry facts from one callback to a later one: when the
 * search began, and the last zone known.
 */
#pragma once

#include <vector>

#include "core/controller/listeners.h"
#include "features/analytics/base_analytics_event_manager.h"

// Reports what happens around matches: rooms, searches, results, and how good the connection was.
class AnalyticsGameEventManager final : public BaseAnalyticsEventManager<AnalyticsGameEventManager>,
                                        public LobbyListener,
                                        public PublicRoomListener,
                                        public PartyListener,
                                        public GameListener,
                                        public GameSocketListener {
 public:
  void Hear(Ears& on) override;
  void OnLobbyCreated(const Ref<Lobby>& lobby) override;
  void OnLobbyGameServerIsDedicated(const Ref<GameServer>& gameServer) override;
  void OnPublicRoomMeJoined(const Ref<PublicRoom>& publicRoom) override;
  void OnPartyMatchMakingStarted() override;
  void OnPartyMatchMakingCanceled() override;
  void OnPartyMatchFound(const Ref<RankedLobby>& rankedLobby) override;
  void OnRankedLobbyGameServerIsDedicated(const Ref<GameServer>& gameServer) override;
  void OnRankedLobbyMatchMakingIsBroken() override;
  void OnRankedLobbyMatchFailed() override;
  void OnGameMatchStarting() override;
  void OnGameMatchFinished(const GameState* gameState, Team winnerTeam,
                           const List<Ref<Score>>& scores) override;
  void OnGameRankedMatchEnd(const Ref<RankedMatchEndData>& rankedMatchEndData,
                            const Ref<ScoresData>& scoresData) override;
  void OnGameSocketConnectFail(const GameSocketDisconnectInfo& disconnectInfo) override;
  void OnGameSocketDisconnect(const GameSocketDisconnectInfo& disconnectInfo) override;

 private:
  // Sends nothing for a short history and caps the average at the last argument. It is static, so
  // the handlers in Hear can call it without capturing the object.
  static void SendAverage(const Type* eventType, const std::vector<int>& samples, int most);
  // Has a meaning only after OnPartyMatchMakingStarted.
  AnalyticsParameters GetWaitTime() const;
  // Falls back on mLastZone when there is no lobby of either kind.
  std::string GetZone() const;
  std::string Describe(const GameSocketDisconnectInfo& info) const;

  // Each new search overwrites it, and the end of a search doesn't reset it.
  int64_t mMatchMakingStartTime = 0;  // Unix seconds
  std::string mLastZone;              // a room may be forgotten before its server's failure is reported
};
