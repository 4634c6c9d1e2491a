#include "net/transport/udp_host.h"

#include <enet/enet.h>

#include <algorithm>
#include <atomic>
#include <map>
#include <mutex>
#include <stdexcept>
#include <thread>
#include <vector>

#include "model/socket_rows.h"

namespace {

// What the channels carry. On CONTROL the player's first message is the key and the server's answer the
// welcome; later ones are what the peer says on closing.
enum Channel : uint8_t { CONTROL, ORDERED, UNORDERED, SEQUENCED, UNRELIABLE, CHANNEL_COUNT };

// The numbers that ENet carries with a good-bye. It reports 0 when the peer has fallen silent.
enum Goodbye : uint32_t { NONE, CLOSED, REFUSED };

constexpr int WAIT = 3;  // ms that a message to send may lie until the thread looks
constexpr size_t LONGEST_MESSAGE = 1 << 20;
constexpr int PING_INTERVAL = 250;  // ms; they also measure the latency

// The thread looks every few ms. After a longer gap the whole game was stopped, in the background, and a line that still
// lives says something new within the second time.
constexpr int LONGEST_GAP = 1000, LONGEST_WAKING = 1000;  // ms

struct Order {
  UdpHost::Peer peer;
  Channel channel;
  std::string message;
};

struct Connection {
  ENetPeer* enet;
  uint32_t lastTime =
      enet_time_get();  // of its beginning; once it is accepted, of the last word on its latency
  bool isAccepted = false;
  bool isClosing = false;  // at our wish
  std::string farewell;
};

class EnetHost final : public UdpHost {
 public:
  EnetHost(bool isServer, std::string address, int port, Settings settings, Listener& listener)
      : mAddress(std::move(address)),
        mIsServer(isServer),
        mSettings(std::move(settings)),
        mListener(listener) {
    static const int sInit = enet_initialize();
    ENetAddress own{mSettings.isOnLoopbackOnly ? htonl(INADDR_LOOPBACK) : ENET_HOST_ANY,
                    uint16_t(mIsServer ? port : 0)};
    size_t peers = mIsServer ? size_t(mSettings.mostPeers) : 1;
    mHost = sInit ? nullptr : enet_host_create(&own, peers, CHANNEL_COUNT, 0, 0);
    if (!mHost) throw std::runtime_error("there is no socket to be had at port " + std::to_string(port));
    mHost->maximumPacketSize = LONGEST_MESSAGE;
    mPort = mIsServer ? mHost->address.port : port;
    mThread = std::thread(&EnetHost::Work, this);
  }

  ~EnetHost() override {
    mIsEnding = true;
    mThread.join();
    enet_host_destroy(mHost);
  }

  int GetPort() const override { return mPort; }
  int GetSilence() const override { return int(enet_time_get() - mLastSignTime); }

  void Send(Peer peer, std::string message, DeliveryMethod deliveryMethod) override {
    Add({peer, Channel(ORDERED + int(deliveryMethod)), std::move(message)});
  }

  void Disconnect(Peer peer, std::string additionalData) override {
    Add({peer, CONTROL, std::move(additionalData)});
  }

 private:
  void Add(Order order) {
    std::lock_guard lock(mLock);
    mOrders.push_back(std::move(order));
  }

  void Work() {
    if (!mIsServer && !StartConnecting()) return;
    while (!mIsEnding && (mIsServer || !mConnections.empty())) {
      CarryOutOrders();
      const uint32_t received = mHost->totalReceivedPackets;
      ENetEvent event;
      if (enet_host_service(mHost, &event, WAIT) > 0) Handle(event);
      if (mHost->totalReceivedPackets != received) mLastSignTime = enet_time_get();
      LookAtClock();
    }
    CarryOutOrders();
    enet_host_flush(mHost);
    for (auto& [peer, connection] : mConnections) enet_peer_disconnect_now(connection.enet, CLOSED);
  }

  bool StartConnecting() {
    ENetAddress address{};
    address.port = uint16_t(mPort);
    ENetPeer* enet = nullptr;
    if (enet_address_set_host(&address, mAddress.c_str()) == 0) {
      enet = enet_host_connect(mHost, &address, CHANNEL_COUNT, 0);
    }
    if (enet) {
      AddConnection(enet);
    } else {
      mListener.OnPeerDisconnected(FIRST_PEER, {DisconnectReason::UNKNOWN_HOST, 0, ""});
    }
    return enet;
  }

  void AddConnection(ENetPeer* enet) {
    Peer peer = ++mLastPeer;
    enet->data = reinterpret_cast<void*>(intptr_t(peer));
    // ENet looks for silence only when it sends something again, each time after twice as long. A player is to know
    // sooner, so LookAtClock does it there.
    const uint32_t timeout = mIsServer ? uint32_t(mSettings.silenceTimeout) : UINT32_MAX;
    enet_peer_timeout(enet, 0, timeout, timeout);
    enet_peer_ping_interval(enet, PING_INTERVAL);
    mConnections.emplace(peer, Connection{enet});
  }

  void CarryOutOrders() {
    std::vector<Order> orders;
    {
      std::lock_guard lock(mLock);
      orders.swap(mOrders);
    }
    for (const Order& order : orders) {
      auto connection = mConnections.find(order.peer);
      if (connection == mConnections.end() || !connection->second.isAccepted) continue;
      Post(*connection->second.enet, order.channel, order.message);
      if (order.channel != CONTROL) continue;
      connection->second.isClosing = true;
      enet_peer_disconnect_later(connection->second.enet, CLOSED);
    }
  }

  static void Post(ENetPeer& enet, Channel channel, const std::string& message) {
    uint32_t flags = channel == SEQUENCED    ? 0
                     : channel == UNRELIABLE ? ENET_PACKET_FLAG_UNSEQUENCED
                                             : ENET_PACKET_FLAG_RELIABLE;
    ENetPacket* packet = enet_packet_create(message.data(), message.size(), flags);
    if (enet_peer_send(&enet, channel, packet) != 0) enet_packet_destroy(packet);
  }

  void Handle(const ENetEvent& event) {
    if (event.type == ENET_EVENT_TYPE_CONNECT) {
      // Else it would hold unreliable messages back when the latency swings.
      enet_peer_throttle_configure(event.peer, ENET_PEER_PACKET_THROTTLE_INTERVAL,
                                   ENET_PEER_PACKET_THROTTLE_SCALE, 0);
      if (mIsServer) return AddConnection(event.peer);
      return Post(*event.peer, CONTROL, mSettings.key);
    }
    auto connection = mConnections.find(Peer(reinterpret_cast<intptr_t>(event.peer->data)));
    if (event.type == ENET_EVENT_TYPE_RECEIVE) {
      std::string_view message(reinterpret_cast<const char*>(event.packet->data), event.packet->dataLength);
      if (connection != mConnections.end()) {
        Receive(connection->first, connection->second, Channel(event.channelID), message);
      }
      enet_packet_destroy(event.packet);
    } else if (event.type == ENET_EVENT_TYPE_DISCONNECT && connection != mConnections.end()) {
      End(connection, event.data);
    }
  }

  void Receive(Peer peer, Connection& connection, Channel channel, std::string_view message) {
    if (!connection.isAccepted) {
      if (mIsServer) {
        if (channel != CONTROL || message != mSettings.key)
          return enet_peer_disconnect(connection.enet, REFUSED);
        Post(*connection.enet, CONTROL, "");
      }
      // A server speaks to none that it hasn't accepted, so any word of it will do: the welcome may come
      // late.
      connection.isAccepted = true;
      mListener.OnPeerConnected(peer);
      if (channel == CONTROL) return;
    }
    if (channel == CONTROL) {
      connection.farewell = message;
    } else {
      mListener.OnReceive(peer, message);
    }
  }

  using Connections = std::map<Peer, Connection>;

  void End(Connections::iterator place, uint32_t goodbye) {
    auto [peer, connection] = std::move(*place);
    mConnections.erase(place);
    if (mIsServer && !connection.isAccepted) return;
    DisconnectReason reason = connection.isClosing     ? DisconnectReason::NONE
                              : goodbye == REFUSED     ? DisconnectReason::REJECTED
                              : !connection.isAccepted ? DisconnectReason::CONNECTION_FAILED
                              : goodbye == CLOSED      ? DisconnectReason::REMOTE_CLOSED
                                                       : DisconnectReason::TIMEOUT;
    mListener.OnPeerDisconnected(peer, {reason, 0, std::move(connection.farewell)});
  }

  // What has arrived while the game was stopped says nothing of the line as it is now.
  void WakeUp() {
    ENetEvent event;
    while (enet_host_service(mHost, &event, 0) > 0) Handle(event);
    const uint32_t now = enet_time_get();
    mLastSignTime = now - uint32_t(std::max(mSettings.silenceTimeout - LONGEST_WAKING, 0));
    for (auto& [peer, connection] : mConnections) connection.lastTime = now;
  }

  void LookAtClock() {
    const int gap = int(enet_time_get() - mLastLookTime);
    if (gap < 0 || gap > LONGEST_GAP) WakeUp();  // or somebody has set the device's clock
    const uint32_t now = mLastLookTime = enet_time_get();
    const bool isSilent = !mIsServer && GetSilence() >= mSettings.silenceTimeout;
    for (auto next = mConnections.begin(); next != mConnections.end();) {
      auto place = next++;
      Connection& connection = place->second;
      int passed = int(now - connection.lastTime);
      if (connection.isAccepted ? isSilent : passed >= mSettings.connectTimeout) {
        enet_peer_reset(connection.enet);
        End(place, NONE);
      } else if (connection.isAccepted && passed >= mSettings.latencyInterval) {
        connection.lastTime = now;
        mListener.OnLatencyUpdated(place->first, int(connection.enet->roundTripTime));
      }
    }
  }

  const std::string mAddress;
  const bool mIsServer;
  const Settings mSettings;
  Listener& mListener;
  ENetHost* mHost;
  int mPort;
  std::mutex mLock;
  std::vector<Order> mOrders;  // under the lock
  std::atomic<bool> mIsEnding{false};
  std::atomic<uint32_t> mLastSignTime{enet_time_get()};
  // The thread's own.
  Connections mConnections;
  Peer mLastPeer = 0;
  uint32_t mLastLookTime = enet_time_get();
  std::thread mThread;
};

}  // namespace

std::unique_ptr<UdpHost> UdpHost::Connect(const std::string& address, int port, Settings settings,
                                          Listener& listener) {
  return std::make_unique<EnetHost>(false, address, port, std::move(settings), listener);
}

std::unique_ptr<UdpHost> UdpHost::Listen(int port, Settings settings, Listener& listener) {
  return std::make_unique<EnetHost>(true, "", port, std::move(settings), listener);
}
