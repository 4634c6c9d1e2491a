#pragma once

#include "core/controller/base_controller.h"
#include "core/controller/listeners.h"
#include "engine/image.h"
#include "engine/rectangle.h"

// Tells over the main screen how far the search for a match has come, in up to three lines that get ticked.
class PartyMatchStartingLayout final : public BaseController,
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

  static bool IsVisible() { return instance && instance->mIsVisible; }
  void Show();
  void Hide();
  void SetStep(Step step);

  void AssignObjects() override;
  void PrepareUi() override;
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
  Child<Rectangle> rtProgressPanel{this, "Panel"};
  Child<Image> imgDimBg{this, "DimBg"};

  bool mIsVisible = true;  // as in its template
};
