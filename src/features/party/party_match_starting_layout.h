#pragma once

#include "core/controller/listeners.h"
#include "ui/widgets/match_starting_layout.h"

// Tells over the main screen how far the search for a match has come.
class PartyMatchStartingLayout final : public MatchStartingLayout,
                                       public LifecycleListener,
                                       public PartyListener,
                                       public GameSocketListener {
 public:
  static inline const Event<> EVENT_SHOW;
  static inline const Event<> EVENT_HIDE;
  static Handle<PartyMatchStartingLayout> instance;

  enum Step {
    STEP_FINDING_MATCH = 1,
    STEP_MATCH_FOUND,
    STEP_GAME_SERVER_IS_DEDICATED,
    STEP_GAME_SOCKET_CONNECTED,
    STEP_ALL_PLAYERS_CONNECTED,
  };

  static bool IsVisible() { return instance && instance->IsLayoutVisible(); }
  void SetStep(Step step);

  void AssignObjects() override;
  void OnPartyMeLeft() override;
  void OnPartyPlayerKicked(const Ref<Player>& player) override;
  void OnPartyMatchMakingStarted() override;
  void OnPartyMatchMakingCanceled() override;
  void OnPartyPlayerUnready(const Ref<Player>& player) override;
  void OnPartyMatchFound(const Ref<RankedLobby>& rankedLobby) override;
  void OnRankedLobbyGameServerIsDedicated(const Ref<GameServer>& gameServer) override;
  void OnRankedLobbyGameServerIsReleased() override;
  void OnRankedLobbyMatchMakingIsBroken() override;
  void OnRankedLobbySomePlayersCouldNotConnectToGameServer() override;
  void OnRankedLobbyAllPlayersConnectedToGameServer(const std::string& matchId) override;
  void OnGameSocketConnect() override;
  void OnAControllerStart(BaseController& baseController) override;

 private:
  const Event<>& GetShowEvent() const override { return EVENT_SHOW; }
  const Event<>& GetHideEvent() const override { return EVENT_HIDE; }
};
