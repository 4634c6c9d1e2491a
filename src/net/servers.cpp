/*
 * Passes the short calls for the chat, mediator and game connections on to the managers that hold
 * them. Two of them decide something on the way: a mediator message without a connection is
 * reported to the application, and a game server in our own network is reached by its local
 * address.
 */
#include "net/servers.h"

#include "model/known.h"
#include "model/rooms/records.h"
#include "net/chat_socket_manager.h"
#include "net/game_socket_manager.h"
#include "net/mediator_socket_manager.h"
#include "net/net_utils.h"

// The words for the sockets; those for the backend are the application's (app/base_app.cpp).

namespace {

// Serves both a bare type and a message with a body; the argument picks the overload of Send. If
// the connection goes between the check and the call, Send drops the message and sOnUnsent isn't
// called.
template <class Message>
void SendToMediator(Message&& message) {
  auto& manager = *MediatorSocketManager::GetInstance();
  if (manager.GetConnectionState() == MediatorSocketConnectionState::CONNECTED) return manager.Send(message);
  if (IsLoggedIn()) MediatorSocketManager::sOnUnsent();
}

}  // namespace

void ConnectChatSocket(const std::string& token) { ChatSocketManager::GetInstance()->Connect(token); }
void DisconnectChatSocket() { ChatSocketManager::GetInstance()->Disconnect(); }
void SendChatSocketData(const ChatSocketDataType* dataType) {
  ChatSocketManager::GetInstance()->Send(dataType);
}
void SendChatSocketData(BaseChatSocketData& data) { ChatSocketManager::GetInstance()->Send(data); }
SocketConnectionState GetChatSocketConnectionState() {
  return ChatSocketManager::GetInstance()->GetConnectionState();
}

void ConnectMediatorSocket(const std::string& token) { MediatorSocketManager::GetInstance()->Connect(token); }
void DisconnectMediatorSocket() { MediatorSocketManager::GetInstance()->Disconnect(); }
void SendMediatorSocketData(const MediatorSocketDataType* dataType) { SendToMediator(dataType); }
void SendMediatorSocketData(BaseMediatorSocketData& data) { SendToMediator(data); }
SocketConnectionState GetMediatorSocketConnectionState() {
  return MediatorSocketManager::GetInstance()->GetConnectionState();
}

// A server behind our own public address stands in our own network, which can't be reached from outside.
void ConnectGameSocket(const GameServer& gameServer) {
  // Our own address is empty until FetchPublicIp has had its answer. Without the first test it
  // would equal that of a server that names no public address, and the local one would be dialled
  // wrongly. The port is the same either way.
  bool isOurs = !NetUtils::publicIp.empty() && NetUtils::publicIp == gameServer.publicIp;
  GameSocketManager::GetInstance()->Connect(isOurs ? gameServer.localIp : gameServer.publicIp,
                                            gameServer.port);
}
void DisconnectGameSocket() { GameSocketManager::GetInstance()->Disconnect(); }
void SendGameSocketData(const BaseGameSocketData& data, int count) {
  GameSocketManager::GetInstance()->Send(data, count);
}
int GetPing() { return GameSocketManager::GetInstance()->GetPing(); }
int GetSilence() { return GameSocketManager::GetInstance()->GetSilence(); }
