#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "model/named_enum.h"

enum class DeliveryMethod : int;

// Why a connection ended; one that the program closed itself, or that never began, has no reason. FAILED: nobody answered.
// TIMEOUT: the peer has fallen silent. REJECTED: it wants another key.
#define DISCONNECT_REASONS(V, T) \
  V(T, NONE, 0)                  \
  V(T, CONNECTION_FAILED, 1)     \
  V(T, TIMEOUT, 2)               \
  V(T, REMOTE_CLOSED, 3)         \
  V(T, REJECTED, 4)              \
  V(T, UNKNOWN_HOST, 5)
NAMED_ENUM(DisconnectReason, DISCONNECT_REASONS)

struct GameSocketDisconnectInfo {
  DisconnectReason reason{};
  int socketErrorCode = 0;
  std::string additionalData;  // what the peer said on closing
};

// One end of the game socket, on UDP: a player's, which connects to one server, or a server's, which many
// players connect to. Messages arrive whole, whatever their size, and are delivered as their type asks for.
// A connection counts from the moment on which the server has found the right key in its first message.
//
// One thread does all the work and calls the listener. The calls below come from any thread; only the end of
// the object, which says good-bye to the peers and waits for that thread, can't come from the listener.
class UdpHost {
 public:
  // A peer is known by a number that never comes again, even when the same machine connects twice.
  using Peer = int;

  struct Listener {
    virtual ~Listener() = default;
    virtual void OnPeerConnected(Peer peer) = 0;
    // Also ends an attempt to connect; of a player's end it is the last call.
    virtual void OnPeerDisconnected(Peer peer, const GameSocketDisconnectInfo& disconnectInfo) = 0;
    virtual void OnReceive(Peer peer, std::string_view message) = 0;
    virtual void OnLatencyUpdated(Peer, int /*milliseconds, there and back*/) {}
  };

  struct Settings {
    std::string key;                // both ends must have the same
    int connectTimeout = 5000;      // ms: ten attempts half a second apart
    int silenceTimeout = 5000;      // ms without a sign of life; a server may wait twice as long
    int latencyInterval = 1000;     // ms
    int mostPeers = 64;             // of a server
    bool isOnLoopbackOnly = false;  // a server that only this machine sees
  };

  // Both throw std::runtime_error when there is no socket to be had.
  static std::unique_ptr<UdpHost> Connect(const std::string& address, int port, Settings settings,
                                          Listener& listener);
  static std::unique_ptr<UdpHost> Listen(int port, Settings settings, Listener& listener);  // 0: any port

  virtual ~UdpHost() = default;

  virtual int GetPort() const = 0;
  // Of a player's end: ms since the last sign of life, which comes every 250 ms at least while the line is good.
  virtual int GetSilence() const = 0;
  // Reliable messages of one peer arrive in the order of these calls.
  virtual void Send(Peer peer, std::string message, DeliveryMethod deliveryMethod) = 0;
  void SendToServer(std::string message, DeliveryMethod deliveryMethod) {
    Send(FIRST_PEER, std::move(message), deliveryMethod);
  }
  // After everything reliable that was sent before has arrived.
  virtual void Disconnect(Peer peer, std::string additionalData = "") = 0;

  static constexpr Peer FIRST_PEER = 1;
};
