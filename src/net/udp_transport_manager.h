#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <string>

#include "net/transport/udp_host.h"
#include "net/transport/udp_relay.h"

// The one connection of a player to a game server. A failed attempt and a lost connection are told apart.
class UdpTransportManager : private UdpHost::Listener {
 public:
  // Called on the transport's thread. What an earlier connection still had to say never arrives.
  struct UdpTransportListener {
    virtual ~UdpTransportListener() = default;
    virtual void OnSocketConnect() = 0;
    virtual void OnSocketConnectFail(const GameSocketDisconnectInfo& disconnectInfo) = 0;
    virtual void OnSocketDisconnect(const GameSocketDisconnectInfo& disconnectInfo) = 0;
    virtual void OnSocketDataReceive(std::string_view data) = 0;
  };

  explicit UdpTransportManager(UdpTransportListener& listener) : mListener(listener) { Log("Created"); }

  void Connect(const std::string& serverAddress, int serverPort);
  void Send(const std::string& data, DeliveryMethod deliveryMethod);  // from any thread
  void Stop();
  // Makes the running connection as bad as a developer wants it, who has the network's panel.
  void SetLine(const UdpRelay::Line& line);
  int GetPing() const { return mLastPing; }  // ms, there and back; the last one known
  int GetSilence();  // ms since the server's last sign of life; goes on when the line is lost

 private:
  void OnPeerConnected(UdpHost::Peer peer) override;
  void OnPeerDisconnected(UdpHost::Peer peer, const GameSocketDisconnectInfo& disconnectInfo) override;
  void OnReceive(UdpHost::Peer peer, std::string_view message) override;
  void OnLatencyUpdated(UdpHost::Peer peer, int milliseconds) override;
  static void Log(const std::string& text);

  UdpTransportListener& mListener;
  std::atomic<bool> mIsConnecting{false};
  std::atomic<int> mLastPing{0};
  std::unique_ptr<UdpRelay> mRelay;  // between us and the server, where there is the panel
  std::mutex mLock;
  std::unique_ptr<UdpHost> mNetManager;  // under the lock; last, so that its thread ends before what it uses
};
