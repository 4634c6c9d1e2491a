#pragma once

#include <string>

#include "model/values.h"

class ApiRequest;
class ApiResponse;
struct BaseChatSocketData;
struct BaseGameSocketData;
struct BaseMediatorSocketData;
struct ChatSocketDataType;
struct GameServer;
struct MediatorSocketDataType;
enum class ApiMethodType : int;
enum class SocketConnectionState : int;

// Short words for talking to the servers. What comes back is heard like everything else: see core/controller/ears.h.

// ---- The backend
// The overlay that keeps the player from doing anything else meanwhile.
enum class Progress { HIDDEN, SHOWN };

void SendApiRequest(const Ref<ApiRequest>& request, Progress progress = Progress::HIDDEN);
// The same with an error alert from which it goes out again.
void SendRetryableApiRequest(const Ref<ApiRequest>& request, Progress progress = Progress::HIDDEN);
void SendApiRequestAgain(const Ref<ApiRequest>& request);  // as it went out before
void CancelApiRequest(const Ref<ApiRequest>& request);
void CancelApiRequest(ApiMethodType methodType);
void CancelAllApiRequests();
void ShowApiErrorAlert(const Ref<ApiResponse>& apiResponse);

// ---- The chat
void ConnectChatSocket(const std::string& token);
void DisconnectChatSocket();
void SendChatSocketData(const ChatSocketDataType* dataType);
void SendChatSocketData(BaseChatSocketData& data);
SocketConnectionState GetChatSocketConnectionState();

// ---- The mediator. Without a connection a message is lost, and a player who is signed in is told of it.
void ConnectMediatorSocket(const std::string& token);
void DisconnectMediatorSocket();
void SendMediatorSocketData(const MediatorSocketDataType* dataType);
void SendMediatorSocketData(BaseMediatorSocketData& data);
SocketConnectionState GetMediatorSocketConnectionState();

// ---- The game server
void ConnectGameSocket(const GameServer& gameServer);
void DisconnectGameSocket();
void SendGameSocketData(const BaseGameSocketData& data, int count = 1);  // `count` times
int GetPing();                                                           // in ms
int GetSilence();                                                        // ms since its last sign of life
