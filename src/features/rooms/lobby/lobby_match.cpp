/*
 * Leads a lobby from the start of its match into the match itself, driven by mediator messages and
 * game socket events. Handlers that change the lobby write into known.lobby first and tell the
 * LobbyListeners afterwards, so that a listener reads the new state. Connecting and entering the
 * match are left to mRoad. If the start is canceled, the server released or a player can't
 * connect, gameServer is cleared and the socket closed.
 */
#include "common/markup_text.h"
#include "core/controller/telling.h"
#include "core/tools/string_key.h"
#include "features/rooms/lobby/lobby_fragment.h"
#include "features/rooms/lobby/lobby_manager.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/mediator_socket_types.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "net/servers.h"
#include "ui/alert_dialog.h"
#include "ui/progress_dialog.h"
#include "ui/toast.h"

// The second half of LobbyManager: from the start to the match, and back into a running one.

void LobbyManager::HandleMatchStarting() { Tell(&LobbyListener::OnLobbyMatchStarting); }

void LobbyManager::HandleStartRefused(const LobbyMatchStartingFailedData& data) { Toast::Show(data.reason); }

// Without a lobby it still hides the progress, closes the socket and tells the listeners, as only
// the first step needs known.lobby.
void LobbyManager::HandleStartCanceled() {
  if (known.lobby) known.lobby->gameServer = nullptr;
  ProgressDialog::Hide();
  DisconnectGameSocket();
  Tell(&LobbyListener::OnLobbyMatchStartingCanceled);
}

// ---- The game server

void LobbyManager::HandleGameServerDedicated(const GameServerIsDedicatedForLobbyData& data) {
  if (!known.lobby) return;
  known.lobby->gameServer = data.GetServerWithPlace();
  known.lobby->gameServerZone = data.machineZoneName;
  // Told before connecting, so that listeners have shown the dedicated server before the socket's
  // own events move them on.
  Tell(&LobbyListener::OnLobbyGameServerIsDedicated, data.gameServer);
  mRoad.Connect(*data.gameServer);
}

// The start stays on: LobbyMatchStartingLayout goes back to waiting for a server instead of
// hiding.
void LobbyManager::HandleGameServerReleased() {
  if (!known.lobby) return;
  known.lobby->gameServer = nullptr;
  Tell(&LobbyListener::OnLobbyGameServerIsReleased);
  DisconnectGameSocket();
  Toast::Show(GetString(StringKey::LOBBY_MANAGER_GAME_SERVER_RELEASED_MESSAGE));
}

void LobbyManager::OnGameSocketConnect() {
  mRoad.HandleConnected(known.lobby, MediatorSocketDataType::LOBBY_PLAYER_CONNECTED_TO_GAME_SERVER);
}

void LobbyManager::OnGameSocketConnectFail(const GameSocketDisconnectInfo&) {
  // mRoad decides whether the failure leads back to the lobby's page; on false nothing more
  // happens here.
  if (!mRoad.HandleConnectFail(known.lobby != nullptr,
                               MediatorSocketDataType::LOBBY_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER))
    return;
  ProgressDialog::Hide();
  LobbyFragment::Start();
}

void LobbyManager::OnGameSocketDisconnect(const GameSocketDisconnectInfo&) { mRoad.HandleDisconnected(); }

void LobbyManager::HandleSomeNotConnected(const LobbySomePlayersCouldNotConnectToGameServerData& data) {
  if (!known.lobby) return;
  known.lobby->gameServer = nullptr;
  DisconnectGameSocket();
  Tell(&LobbyListener::OnLobbySomePlayersCouldNotConnectToGameServer);
  // The names go into markup text, so they are escaped to appear as written.
  AlertDialog::Show(GetString(StringKey::GLOBAL_WARNING),
                    GetString(StringKey::LOBBY_MANAGER_OTHER_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER,
                              EscapeMarkup(data.GetFailedPlayersUsernames())));
}

// ---- Into the match

// The players are no longer ready, which the lobby's page needn't show: the versus screen covers it.
void LobbyManager::HandleAllConnected(const LobbyAllPlayersConnectedToGameServerData& data) {
  if (!known.lobby) return;
  // OnLobbyPlayerUnready isn't told, because LobbyMatchStartingLayout would hide on it.
  for (const Ref<Player>& player : known.lobby->players) player->isReady = false;
  Tell(&LobbyListener::OnLobbyAllPlayersConnectedToGameServer, data.matchId);
  mRoad.Begin(known.lobby);
}

// GameManager leaves the match, or what there is of it.
void LobbyManager::HandleMatchOff() { mRoad.Cancel(); }
