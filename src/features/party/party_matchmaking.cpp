#include "common/markup_text.h"
#include "core/controller/telling.h"
#include "core/tools/string_key.h"
#include "features/match/game_manager.h"
#include "features/party/party_manager.h"
#include "features/rooms/match_road.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/records.h"
#include "model/mediator_socket_types.h"
#include "model/party/messages.h"
#include "model/rooms/match_messages.h"
#include "model/rooms/records.h"
#include "net/servers.h"
#include "ui/alert_dialog.h"
#include "ui/progress_dialog.h"
#include "ui/toast.h"

// The second half of PartyManager: from a ready party to its match, and back into a running one.

void PartyManager::HandleMatchmakingStarted() { Tell(&PartyListener::OnPartyMatchMakingStarted); }

void PartyManager::HandleMatchmakingCanceled() {
  known.rankedLobby = nullptr;
  Tell(&PartyListener::OnPartyMatchMakingCanceled);
}

void PartyManager::HandleMatchFound(const PartyMatchFoundData& data) {
  if (!known.party) return;
  if (!data.rankedLobby->matchOptions->GetMapType()) return RefuseMatch();
  known.rankedLobby = data.rankedLobby;
  Tell(&PartyListener::OnPartyMatchFound, known.rankedLobby);
  if (known.rankedLobby->isPlayingInGameServer) return;
  ForgetReadiness();
  mRoad->Begin(known.rankedLobby);
}

// On a map that only a later version has. Nobody waits for who isn't ready.
void PartyManager::RefuseMatch() {
  SendUnready();
  HandleMatchFailed();
  GameManager::GetInstance()->FailMatch();
}

// ---- The game server

void PartyManager::HandleGameServerDedicated(const GameServerIsDedicatedForRankedLobbyData& data) {
  if (!known.rankedLobby) return;
  known.rankedLobby->gameServer = data.GetServerWithPlace();
  known.rankedLobby->gameServerZone = data.machineZoneName;
  Tell(&PartyListener::OnRankedLobbyGameServerIsDedicated, data.gameServer);
  mRoad->Connect(*data.gameServer);
}

void PartyManager::OnGameSocketConnect() {
  mRoad->HandleConnected(known.party ? known.rankedLobby : nullptr,
                         MediatorSocketDataType::RANKED_LOBBY_PLAYER_CONNECTED_GAME_SERVER);
}

void PartyManager::OnGameSocketConnectFail(const GameSocketDisconnectInfo& disconnectInfo) {
  if (mRoad->HandleConnectFail(known.party && known.rankedLobby,
                               MediatorSocketDataType::RANKED_LOBBY_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER))
    ProgressDialog::Hide();
}

void PartyManager::OnGameSocketDisconnect(const GameSocketDisconnectInfo& disconnectInfo) {
  mRoad->HandleDisconnected();
}

void PartyManager::HandleAllConnected(const RankedLobbyAllPlayersConnectedToGameServerData& data) {
  if (!known.party || !known.rankedLobby) return;
  ForgetReadiness();
  Tell(&PartyListener::OnRankedLobbyAllPlayersConnectedToGameServer, data.matchId);
  mRoad->Begin(known.rankedLobby);
}

void PartyManager::HandleSomeNotConnected(const RankedLobbySomePlayersCouldNotConnectToGameServerData& data) {
  known.rankedLobby = nullptr;
  DisconnectGameSocket();
  Tell(&PartyListener::OnRankedLobbySomePlayersCouldNotConnectToGameServer);
  AlertDialog::Show(GetString(StringKey::GLOBAL_WARNING),
                    GetString(StringKey::PARTY_MANAGER_OTHER_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER,
                              EscapeMarkup(data.GetFailedPlayersUsernames())));
}

// ---- Steps back

void PartyManager::HandleGameServerReleased() {
  if (!known.rankedLobby) return;
  known.rankedLobby->gameServer = nullptr;
  Tell(&PartyListener::OnRankedLobbyGameServerIsReleased);
  DisconnectGameSocket();
  Toast::Show(GetString(StringKey::PARTY_MANAGER_GAME_SERVER_RELEASED_MESSAGE));
}

void PartyManager::HandleMatchmakingBroken() {
  known.rankedLobby = nullptr;
  DisconnectGameSocket();
  Tell(&PartyListener::OnRankedLobbyMatchMakingIsBroken);
  Toast::Show(GetString(StringKey::PARTY_MANAGER_MATCH_MAKING_BROKEN_MESSAGE));
}

void PartyManager::HandleMatchFailed() {
  known.rankedLobby = nullptr;
  mRoad->Cancel();
  Tell(&PartyListener::OnRankedLobbyMatchFailed);
}

// Without a word to the listeners: the versus screen covers theirs.
void PartyManager::ForgetReadiness() {
  for (const Ref<Player>& player : known.party->players) player->isReady = false;
}
