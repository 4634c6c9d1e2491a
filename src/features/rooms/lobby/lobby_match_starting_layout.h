/*
 * Maps each event of a match start to a step or to hiding. The steps normally go from 1 to 4; a
 * released server sets them back to 1, while a cancellation, an unready player or a failed
 * connection hides the layout.
 */
#pragma once

#include "core/controller/listeners.h"
#include "ui/view.h"
#include "ui/widgets/match_starting_layout.h"

// Tells over the lobby how far the start of its match has come. Whoever cancels it isn't ready any more, and so calls
// it off.
class LobbyMatchStartingLayout final : public MatchStartingLayout,
                                       public LifecycleListener,
                                       public LobbyListener,
                                       public GameSocketListener {
 public:
  // Static, so that others can subscribe before a layout exists; the base gets them through
  // GetShowEvent and GetHideEvent.
  static inline const Event<> EVENT_SHOW;
  static inline const Event<> EVENT_HIDE;
  static Handle<LobbyMatchStartingLayout> instance;

  // Starts at 1, and SetStep subtracts that 1 to index its table. A new step needs an entry there
  // at the same place.
  enum Step {
    STEP_WAITING_FOR_IDLE_GAME_SERVER = 1,
    STEP_GAME_SERVER_IS_DEDICATED,
    STEP_GAME_SOCKET_CONNECTED,
    STEP_ALL_PLAYERS_CONNECTED,
  };

  // False as well when there is no layout at all.
  static bool IsVisible() { return instance && instance->IsLayoutVisible(); }
  void SetStep(Step step);

  void AssignObjects() override;
  void SetListeners() override;
  void OnLobbyMatchStarting() override;
  void OnLobbyMatchStartingCanceled() override { Hide(); }
  // Hides whoever the player is, not only for one's own.
  void OnLobbyPlayerUnready(const Ref<Player>& player) override { Hide(); }
  void OnLobbySomePlayersCouldNotConnectToGameServer() override { Hide(); }
  void OnLobbyGameServerIsDedicated(const Ref<GameServer>& gameServer) override;
  void OnLobbyGameServerIsReleased() override { SetStep(STEP_WAITING_FOR_IDLE_GAME_SERVER); }
  void OnGameSocketConnect() override { SetStep(STEP_GAME_SOCKET_CONNECTED); }
  void OnLobbyAllPlayersConnectedToGameServer(const std::string& matchId) override;
  void OnAControllerStart(BaseController& baseController) override;

 private:
  const Event<>& GetShowEvent() const override { return EVENT_SHOW; }
  const Event<>& GetHideEvent() const override { return EVENT_HIDE; }

  Child<View> btnCancel{this, "CancelMatchButton"};
};
