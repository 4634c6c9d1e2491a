#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <string>

#include "engine/action.h"
#include "model/security_helper.h"
#include "net/transport/socket_io_client.h"

enum class SocketConnectionState : int { DISCONNECTED = 0, CONNECTING = 1, CONNECTED = 2 };

// What the connections to the mediator and to the chat have in common: enciphered JSON over Socket.IO, opened
// with the user's token. It is never made again by itself.
//
// A server or a network that won't have WebSockets is asked by polling once, and from then on always.
//
// All hooks run on the main thread, save OnReceive. Each tells of the present connection: what an earlier one
// still had to say is dropped.
class JsonSocket : private SocketIoClient::Listener {
 public:
  // Closes the connection that there is, without a word to anybody.
  void Connect(const std::string& token);
  // Tells OnSocketDisconnect before it returns; nothing when there is no connection.
  void Disconnect();
  SocketConnectionState GetConnectionState() const { return mConnectionState; }

 protected:
  explicit JsonSocket(int connectTimeout);  // ms

  // What the phone's system does to a game that isn't looked at, done in good time by ourselves. From any
  // thread; heard as a connection that was lost.
  void DisconnectForBackground();

  void SendJson(const std::string& json);
  void InvokeForThisConnection(Action action);  // on the main thread
  std::string GetTransportName() const;

  virtual const std::string& GetUrl() const = 0;
  virtual void OnSocketConnect() = 0;
  virtual void OnSocketConnectFail(const std::string& error) = 0;
  virtual void OnSocketDisconnect(bool isManuelDisconnect) = 0;
  virtual void OnReceive(const std::string& json) = 0;  // on the network's thread
  virtual void LogConnecting() = 0;
  virtual void Log(const std::string& text) = 0;  // the manager's name is put in front

 private:
  void OnConnect() override;
  void OnConnectFail(const std::string& error) override;
  void OnDisconnect(const std::string& error) override;
  void OnMessage(std::string_view text) override;
  void HandleConnectFail(const std::string& error);
  bool CloseClient();  // false when there was none

  const int mConnectTimeout;
  SecurityHelper mSecurityHelper;
  std::string mToken;
  SocketIoTransport mTransport = SocketIoTransport::WEBSOCKET;
  std::atomic<SocketConnectionState> mConnectionState{SocketConnectionState::DISCONNECTED};
  std::atomic<int> mConnection{0};  // counts them
  std::mutex mLock;
  std::unique_ptr<SocketIoClient> mClient;  // under the lock
};
