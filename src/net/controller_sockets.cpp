/*
 * Passes the socket calls of controllers on to the one manager of each socket: chat, mediator and
 * game. Chat and game managers drop what is sent without a connection. Mediator messages go
 * through SendToMediator, which checks the state first and reports a message that couldn't go.
 */
#include "core/controller/base_controller.h"
#include "model/known.h"
#include "model/rooms/records.h"
#include "net/chat_socket_manager.h"
#include "net/game_socket_manager.h"
#include "net/mediator_socket_manager.h"
#include "net/net_utils.h"

// The short ways from every controller to the sockets.

namespace {

// Takes both kinds of message: a pointer to a type without a body, and a record. The record stays
// a reference to the caller's object, so no copy cuts it down to its base. Without a login an
// unsent message is dropped with no report.
template <class Message>
void SendToMediator(Message&& message) {
  auto& manager = *MediatorSocketManager::GetInstance();
  if (manager.GetConnectionState() == MediatorSocketConnectionState::CONNECTED) return manager.Send(message);
  if (IsLoggedIn()) MediatorSocketManager::sOnUnsent();
}

}  // namespace

void BaseController::ConnectChatSocket(const std::string& token) {
  ChatSocketManager::GetInstance()->Connect(token);
}
// Unlike the game socket's, this tells the listeners when a client was open.
void BaseController::DisconnectChatSocket() { ChatSocketManager::GetInstance()->Disconnect(); }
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
void BaseController::SendMediatorSocketData(const MediatorSocketDataType* dataType) {
  SendToMediator(dataType);
}
void BaseController::SendMediatorSocketData(BaseMediatorSocketData& data) { SendToMediator(data); }
SocketConnectionState BaseController::GetMediatorSocketConnectionState() {
  return MediatorSocketManager::GetInstance()->GetConnectionState();
}

// A server behind our own public address stands in our own network, which can't be reached from outside.
void BaseController::ConnectGameSocket(const GameServer& gameServer) {
  // While our own public address is unknown it is empty, and without the first test it would equal
  // a server's empty one and choose the local address. The port is the same either way.
  bool isOurs = !NetUtils::publicIp.empty() && NetUtils::publicIp == gameServer.publicIp;
  GameSocketManager::GetInstance()->Connect(isOurs ? gameServer.localIp : gameServer.publicIp,
                                            gameServer.port);
}
void BaseController::DisconnectGameSocket() { GameSocketManager::GetInstance()->Disconnect(); }
// The message is encoded once and sent `count` times, so a count of 3 gives three equal frames and
// 0 gives none.
void BaseController::SendGameSocketData(const BaseGameSocketData& data, int count) {
  GameSocketManager::GetInstance()->Send(data, count);
}
int BaseController::GetPing() { return GameSocketManager::GetInstance()->GetPing(); }
