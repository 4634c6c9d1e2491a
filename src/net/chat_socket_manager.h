#pragma once

#include "core/controller/base_manager.h"
#include "net/json_socket.h"

struct BaseChatSocketData;
struct ChatSocketDataType;
using ChatSocketConnectionState = SocketConnectionState;

// The connection to the chat server, which carries the talk of every room, who is typing and who is muted.
class ChatSocketManager final : public BaseManager<ChatSocketManager>, public JsonSocket {
 public:
  static constexpr int DISCONNECT_FOR_BACKGROUND_TIMEOUT = 180;  // seconds

  ChatSocketManager() : JsonSocket(20000) {}

  // Lost, like the other, while there is no connection.
  void Send(const ChatSocketDataType* dataType);  // a message without a body
  void Send(BaseChatSocketData& data);            // its type is set by its class

  void OnApplicationBackground() override;
  void OnApplicationForeground() override;
  void OnDestroyed() override;

 private:
  const std::string& GetUrl() const override;
  void OnSocketConnect() override;
  void OnSocketConnectFail(const std::string& error) override;
  void OnSocketDisconnect(bool isManuelDisconnect) override;
  void OnReceive(const std::string& json) override;
  void LogConnecting() override;
  void Log(const std::string& text) override;
};
