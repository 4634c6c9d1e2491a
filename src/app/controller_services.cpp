/*
 * Answers the calls that controllers inherit from BaseController by passing them on to the
 * application object, a manager or a hook. Requests go to App::instance, so they take the same
 * road as those sent from elsewhere. Socket calls go to one manager for each connection, and what
 * concerns the match is read from GameManager at each call. Nothing is stored here: a getter gives
 * what its manager holds at that moment, and may give something else at the next call.
 * App::instance and the managers must therefore exist before a controller uses these methods.
 */
#include "api/api_manager.h"
#include "app/app.h"
#include "core/network_hooks.h"
#include "engine/object.h"
#include "features/account/user_settings_manager.h"
#include "features/match/game_manager.h"
#include "features/party/party_manager.h"
#include "features/start/init_config_manager.h"
#include "model/account/settings_records.h"
#include "model/account/user_records.h"
#include "model/hooks.h"
#include "model/manager_hooks.h"
#include "model/match/records.h"
#include "model/rooms/records.h"
#include "net/chat_socket_manager.h"
#include "net/game_socket_manager.h"
#include "net/mediator_socket_manager.h"
#include "net/net_utils.h"

// The short ways from every controller to what the managers hold. This file alone may know all managers;
// those that aren't part of this program yet answer as if they held nothing.

namespace {

// For callers that can't go on without a user: it throws DeadReference where GetUser would give
// null. The reference is to the user signed in now, so it shouldn't be kept past a change of user.
User& GetSignedIn() {
  if (User* user = BaseController::GetUser()) return *user;
  throw DeadReference();
}

// Gives a reference, so the getters of the match below use it without a null check.
GameManager& GetGame() { return GameManager::InitSingleton(); }

// One body for both kinds of message, the bare data type and the filled data object. Without a
// connection the message is dropped, not queued: the caller must send it again once connected.
template <class Message>
void SendToMediator(Message&& message) {
  auto& manager = *MediatorSocketManager::GetInstance();
  if (manager.GetConnectionState() == MediatorSocketConnectionState::CONNECTED) return manager.Send(message);
  // Someone who isn't logged in gets no notice of the lost connection, and the message is dropped
  // silently.
  if (BaseController::IsLoggedIn()) NetworkHooks::sShowMediatorDisconnect();
}

}  // namespace

// ---- The backend
void BaseController::SendApiRequest(const Ref<ApiRequest>& request, bool isShowProgressAllowed,
                                    bool isRetryable) {
  // The flags are handed on as they are. BaseApp stores them in the request, where a later try
  // finds them.
  App::instance->SendApiRequest(request, isShowProgressAllowed, isRetryable);
}
void BaseController::CancelApiRequest(const Ref<ApiRequest>& request) {
  App::instance->CancelApiRequest(request);
}
void BaseController::CancelApiRequest(ApiMethodType methodType) {
  App::instance->CancelApiRequest(methodType);
}
void BaseController::CancelAllApiRequests() { App::instance->CancelAllApiRequests(); }
void BaseController::ShowApiErrorAlert(const Ref<ApiResponse>& apiResponse) {
  App::instance->ShowApiErrorAlert(apiResponse);
}
ApiManager& BaseController::GetApiManager() { return ApiManager::GetInstance(); }

// ---- The sockets
void BaseController::ConnectChatSocket(const std::string& token) {
  ChatSocketManager::GetInstance()->Connect(token);
}
void BaseController::DisconnectChatSocket() { ChatSocketManager::GetInstance()->Disconnect(); }
// For a message that is only its type. The overload below takes one that carries data.
void BaseController::SendChatSocketData(const ChatSocketDataType* dataType) {
  ChatSocketManager::GetInstance()->Send(dataType);
}
void BaseController::SendChatSocketData(BaseChatSocketData& data) {
  ChatSocketManager::GetInstance()->Send(data);
}
SocketConnectionState BaseController::GetChatSocketConnectionState() {
  return ChatSocketManager::GetInstance()->GetConnectionState();
}

void BaseController::ConnectMediatorSocket(const std::string& token) {
  MediatorSocketManager::GetInstance()->Connect(token);
}
void BaseController::DisconnectMediatorSocket() { MediatorSocketManager::GetInstance()->Disconnect(); }
// Unlike the chat's, these go through SendToMediator, which looks at the connection first.
void BaseController::SendMediatorSocketData(const MediatorSocketDataType* dataType) {
  SendToMediator(dataType);
}
void BaseController::SendMediatorSocketData(BaseMediatorSocketData& data) { SendToMediator(data); }
SocketConnectionState BaseController::GetMediatorSocketConnectionState() {
  return MediatorSocketManager::GetInstance()->GetConnectionState();
}

// A server behind our own public address stands in our own network, which can't be reached from outside.
void BaseController::ConnectGameSocket(const GameServer& gameServer) {
  // The check for an empty address matters: while ours isn't known, a server without a public
  // address would compare as equal and be taken for one of our own. Without a match the public
  // address is used, and the port is the same in both cases.
  bool isOurs = !NetUtils::publicIp.empty() && NetUtils::publicIp == gameServer.publicIp;
  GameSocketManager::GetInstance()->Connect(isOurs ? gameServer.localIp : gameServer.publicIp,
                                            gameServer.port);
}
void BaseController::DisconnectGameSocket() { GameSocketManager::GetInstance()->Disconnect(); }
// The count goes to the manager untouched, and so does the choice of what it means for the
// sending.
void BaseController::SendGameSocketData(const BaseGameSocketData& data, int count) {
  GameSocketManager::GetInstance()->Send(data, count);
}
int BaseController::GetPing() { return GameSocketManager::GetInstance()->GetPing(); }

// ---- The account
User* BaseController::GetUser() { return ModelHooks::sSignedInUser(); }
// Throws when nobody is signed in, as GetInventory does. Code that also runs before the sign-in
// should ask GetUser and check for null.
int BaseController::GetMyPlayerId() { return GetSignedIn().id; }
Ref<Inventory> BaseController::GetInventory() { return GetSignedIn().inventory; }
Ref<Club> BaseController::GetClub() { return ManagerHooks::sMyClub(); }
// Settings, app settings and prefs come from one manager and don't pass through GetSignedIn, so a
// missing user doesn't make them throw.
Ref<UserSettings> BaseController::GetUserSettings() {
  return UserSettingsManager::GetInstance()->GetUserSettings();
}
Ref<AppSettings> BaseController::GetAppSettings() {
  return UserSettingsManager::GetInstance()->GetAppSettings();
}
Ref<UserPrefs> BaseController::GetUserPrefs() { return UserSettingsManager::GetInstance()->GetUserPrefs(); }

// ---- What the servers say of the game
const Config& BaseController::GetConfig() { return ManagerHooks::sConfig(); }
// This and GetConfig return references, so a caller needs no null check. ConnectManagers sets both
// hooks so that a missing record gives default values.
const PlayerPowerConfig& BaseController::GetPlayerPowerConfig() { return ManagerHooks::sPlayerPowerConfig(); }
// Reads the manager's field at each call, so the result follows when the manager replaces its
// record.
Ref<InitConfig> BaseController::GetInitConfig() { return InitConfigManager::GetInstance()->initConfig; }

// ---- Rooms and matches
Ref<Lobby> BaseController::GetLobby() { return nullptr; }
// The party and the ranked lobby have the same manager but are separate: GetPlayerById looks into
// the lobby and not into the party.
Ref<Party> BaseController::GetParty() { return PartyManager::InitSingleton().GetParty(); }
Ref<RankedLobby> BaseController::GetRankedLobby() { return PartyManager::InitSingleton().GetRankedLobby(); }
Ref<PublicRoom> BaseController::GetPublicRoom() { return nullptr; }
// From here on the state of the match is read from GameManager, so that all controllers see the
// same one.
RoomType BaseController::GetRoomType() { return GetGame().GetRoomType(); }
Ref<Player> BaseController::GetMyPlayer() { return GetGame().GetMyPlayer(); }

Ref<Match> BaseController::GetMatch() { return GetGame().GetMatch(); }
Ref<MatchPlayer> BaseController::GetMyMatchPlayer() { return GetGame().GetMyMatchPlayer(); }
Ref<MatchOptions> BaseController::GetMatchOptions() { return GetGame().GetMatchOptions(); }
const MapSize* BaseController::GetMapSize() { return GetGame().GetMapSize(); }
const MapMode* BaseController::GetMapMode() { return GetGame().GetMapMode(); }
const GameMode* BaseController::GetGameMode() { return GetGame().GetGameMode(); }
const GameState* BaseController::GetGameState() { return GetGame().GetGameState(); }
Team BaseController::GetGameStateTeam() { return GetGame().GetGameStateTeam(); }
GamePlayState BaseController::GetGamePlayState() { return GetGame().GetGamePlayState(); }
int BaseController::GetFrame() { return GetGame().GetFrame(); }
bool BaseController::IsPlayingInGameServer() { return GetGame().IsPlayingInGameServer(); }
bool BaseController::IsPlayingInLocal() { return GetGame().IsPlayingInLocal(); }
void BaseController::SetPhysicFrameRate(int frameRate) { GetGame().SetPhysicsFrameRate(frameRate); }

// The first room that exists decides alone: if the player isn't in it, the later rooms aren't
// asked. GetLobby and GetPublicRoom give null here, so in effect the ranked lobby answers, and
// without one the result is null.
Ref<Player> BaseController::GetPlayerById(int playerId) {
  if (auto lobby = GetLobby()) return lobby->GetPlayerById(playerId);
  if (auto rankedLobby = GetRankedLobby()) return rankedLobby->GetPlayerById(playerId);
  if (auto publicRoom = GetPublicRoom()) return publicRoom->GetPlayerById(playerId);
  return nullptr;
}
