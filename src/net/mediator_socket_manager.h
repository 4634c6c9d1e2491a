#pragma once

#include "core/controller/base_manager.h"
#include "net/json_socket.h"

enum class Connection;
struct BaseMediatorSocketData;
struct MediatorSocketDataType;
using MediatorSocketConnectionState = SocketConnectionState;

// The connection to the mediator, the game's control channel: presence, rooms, matchmaking, notices. The
// messages stand in model/socket_rows.h. Controllers connect and send by their own short ways, see
// BaseController.
class MediatorSocketManager final : public BaseManager<MediatorSocketManager>, public JsonSocket {
 public:
  static constexpr int DISCONNECT_FOR_BACKGROUND_TIMEOUT = 300;  // seconds

  MediatorSocketManager() : JsonSocket(300000) {}

  // Lost, like the other, while there is no connection.
  void Send(const MediatorSocketDataType* dataType);  // a message without a body
  void Send(BaseMediatorSocketData& data);            // its type is set by its class

  // The player wanted to send something, but there is no connection. The application fills this in.
  static inline void (*sOnUnsent)() = [] {};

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
  void CheckReachability();

  Connection mLastNetworkReachability{};
};
