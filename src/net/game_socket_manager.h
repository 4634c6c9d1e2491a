#pragma once

#include <atomic>

#include "core/controller/base_manager.h"
#include "model/security_helper.h"
#include "net/game_socket_net_statistics_manager.h"
#include "net/json_socket.h"
#include "net/udp_transport_manager.h"

struct BaseGameSocketData;
using GameSocketConnectionState = SocketConnectionState;

// The connection to the game server of a match. It is never made again by itself. The server asks for a sign of
// life every second; the answer is given on the transport's thread, also while the game draws nothing.
class GameSocketManager final : public BaseManager<GameSocketManager>,
                                private UdpTransportManager::UdpTransportListener {
 public:
  static constexpr int MAX_PING_PONG_TIME_TO_STOP = 60;  // seconds of game time without a PING

  GameSocketManager();

  // An open connection is closed, and the new one made a second later.
  void Connect(const std::string& ip, int port);
  void Disconnect();  // no listener hears of it; also calls off a connection that waits for its second
  bool IsConnected() const { return mConnectionState == GameSocketConnectionState::CONNECTED; }
  GameSocketConnectionState GetConnectionState() const { return mConnectionState; }
  // The message `count` times; lost while there is no connection.
  void Send(const BaseGameSocketData& data, int count = 1);
  int GetPing() const { return mUdpTransportManager.GetPing(); }                    // ms
  int GetSilence() { return mUdpTransportManager.GetSilence(); }                    // ms
  void SetLine(const UdpRelay::Line& line) { mUdpTransportManager.SetLine(line); }  // for developers
  const std::string& GetLastConnectionIp() const { return mLastConnectionIp; }

  void OnStart() override;
  void OnDestroyed() override;

 private:
  void OnSocketConnect() override;
  void OnSocketConnectFail(const GameSocketDisconnectInfo& disconnectInfo) override;
  void OnSocketDisconnect(const GameSocketDisconnectInfo& disconnectInfo) override;
  void OnSocketDataReceive(std::string_view data) override;
  void InvokeForThisConnection(Action action);
  void ConnectAgain() { Connect(mLastConnectionIp, mLastConnectionPort); }
  void CheckLastPingReceiveTime();
  void WriteStatistics() { mNetStatisticsManager.WriteLog(); }

  SecurityHelper mSecurityHelper;
  GameSocketNetStatisticsManager mNetStatisticsManager;
  std::atomic<GameSocketConnectionState> mConnectionState{GameSocketConnectionState::DISCONNECTED};
  std::atomic<int> mConnection{0};  // counts them
  std::string mLastConnectionIp;
  int mLastConnectionPort = 0;
  double mLastPingReceiveTime = 0;           // game time
  UdpTransportManager mUdpTransportManager;  // last, so that its thread ends before what it uses
};
