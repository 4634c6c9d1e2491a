/*
 * One thread moves every datagram through three steps: Wait polls the sockets, Receive drops a
 * datagram or gives it a due time in mHeld, and SendUntil sends what is due. Players send to one
 * common socket, and each player port gets its own socket towards the server, so an answer is
 * matched to its player by the socket it arrives on. Only the line's settings are shared with
 * other threads, under the lock.
 */
#include "net/transport/udp_relay.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <stdexcept>
#include <vector>

namespace {

using Clock = std::chrono::steady_clock;

constexpr int LONGEST_WAIT = 10;  // ms until the thread looks whether it is to end

const uint32_t LOOPBACK = htonl(INADDR_LOOPBACK);

sockaddr_in ToSocketAddress(uint32_t ip, int port) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(uint16_t(port));
  address.sin_addr.s_addr = ip;
  return address;
}

}  // namespace

UdpRelay::Address UdpRelay::FindAddress(const std::string& name, int port) {
  addrinfo wanted{}, *found = nullptr;
  wanted.ai_family = AF_INET;
  if (getaddrinfo(name.c_str(), nullptr, &wanted, &found) != 0)
    throw std::runtime_error("there is no " + name);
  // Only the first address found is used, copied out before the list is freed. It is already in
  // network order, so ToSocketAddress converts just the port.
  const uint32_t ip = reinterpret_cast<const sockaddr_in*>(found->ai_addr)->sin_addr.s_addr;
  freeaddrinfo(found);
  return {ip, port};
}

UdpRelay::UdpRelay(const std::string& serverAddress, int serverPort, const Line& line, unsigned seed)
    : mServer(FindAddress(serverAddress, serverPort)), mLine(line), mRandom(seed) {
  mSocket = socket(AF_INET, SOCK_DGRAM, 0);
  sockaddr_in address = ToSocketAddress(LOOPBACK, 0);
  socklen_t size = sizeof address;
  // Port 0 lets the system choose a free port, which getsockname then reads back. The destructor
  // doesn't run when a constructor throws, so the socket must be closed here.
  if (bind(mSocket, reinterpret_cast<sockaddr*>(&address), size) != 0) {
    close(mSocket);
    throw std::runtime_error("there is no socket to be had");
  }
  getsockname(mSocket, reinterpret_cast<sockaddr*>(&address), &size);
  mPort = ntohs(address.sin_port);
  mThread = std::thread(&UdpRelay::Work, this);
}

UdpRelay::~UdpRelay() {
  mIsEnding = true;
  mThread.join();
  // Only after the join, as the thread uses mWays and the sockets without a lock.
  for (auto [port, way] : mWays) close(way);
  close(mSocket);
}

void UdpRelay::SetLine(const Line& line) {
  std::lock_guard lock(mLock);
  mLine = line;
}

void UdpRelay::Work() {
  while (!mIsEnding) {
    Wait();
    SendUntil(Clock::now());
  }
  // A last round after the flag: it takes what already lies in the sockets without waiting, and
  // Time::max makes everything held due at once, whatever delay is left.
  Wait();
  SendUntil(Time::max());
}

// For datagrams, or until one that is held is due.
void UdpRelay::Wait() {
  std::vector<pollfd> sockets{{mSocket, POLLIN, 0}};
  std::vector<int> ports{0};
  // Both lists run in parallel. Receive may add to mWays during the loop below, which is why that
  // goes over these copies; a new socket is polled from the next round on.
  for (auto [port, way] : mWays) {
    sockets.push_back({way, POLLIN, 0});
    ports.push_back(port);
  }
  int wait = mIsEnding ? 0 : LONGEST_WAIT;
  if (!mHeld.empty()) {
    // Rounded up, so that poll doesn't wake just before the time and spin. With 2.3 ms left it
    // waits 3, with 25 left 10, and with something overdue 0.
    const auto rest = std::chrono::ceil<std::chrono::milliseconds>(mHeld.begin()->first - Clock::now());
    wait = std::clamp(int(rest.count()), 0, wait);
  }
  poll(sockets.data(), sockets.size(), wait);
  for (size_t i = 0; i < sockets.size(); i++) {
    if (sockets[i].revents & POLLIN) Receive(sockets[i].fd, ports[i]);
  }
}

// All that has arrived: from players at their common port, 0, or from the server for one of them.
void UdpRelay::Receive(int socket, int playerPort) {
  Line line;
  {
    std::lock_guard lock(mLock);
    line = mLine;
  }
  // A maximum below the minimum counts as the minimum: 50 and 20 give a steady 50 ms.
  std::uniform_real_distribution<float> latency(float(line.minLatency),
                                                float(std::max(line.minLatency, line.maxLatency)));
  std::bernoulli_distribution isLost(std::clamp(line.loss, 0.f, 1.f));
  char bytes[65536];
  while (true) {
    sockaddr_in from{};
    socklen_t size = sizeof from;
    const ssize_t length =
        recvfrom(socket, bytes, sizeof bytes, MSG_DONTWAIT, reinterpret_cast<sockaddr*>(&from), &size);
    if (length < 0) return;
    if (isLost(mRandom)) continue;
    Datagram datagram{mSocket, {LOOPBACK, playerPort}, std::string(bytes, size_t(length))};
    // The datagram is first addressed as an answer, from the common socket to the player's port.
    // One from a player goes to the server instead, through that player's own socket.
    if (playerPort == 0) datagram.socket = GetWay(ntohs(from.sin_port)), datagram.to = mServer;
    const std::chrono::duration<float, std::milli> delay(latency(mRandom));
    // Sorted by due time, so a later datagram can overtake: one that came at 0 ms with 80 ms of
    // delay leaves after one that came at 10 with 20.
    mHeld.emplace(Clock::now() + std::chrono::duration_cast<Clock::duration>(delay), std::move(datagram));
  }
}

int UdpRelay::GetWay(int playerPort) {
  // An existing entry stays as it is; only the first datagram from a port opens a socket, which is
  // kept until the relay ends.
  const auto [way, isNew] = mWays.emplace(playerPort, 0);
  if (isNew) way->second = socket(AF_INET, SOCK_DGRAM, 0);
  return way->second;
}

void UdpRelay::SendUntil(Time now) {
  while (!mHeld.empty() && mHeld.begin()->first <= now) {
    const Datagram& datagram = mHeld.begin()->second;
    const sockaddr_in to = ToSocketAddress(datagram.to.ip, datagram.to.port);
    sendto(datagram.socket, datagram.bytes.data(), datagram.bytes.size(), 0,
           reinterpret_cast<const sockaddr*>(&to), sizeof to);
    mHeld.erase(mHeld.begin());
  }
}
