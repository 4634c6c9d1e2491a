#include "tests/support/udp_relay.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <vector>

namespace {

sockaddr_in Loopback(int port) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(uint16_t(port));
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  return address;
}

int OpenSocket() {
  int opened = socket(AF_INET, SOCK_DGRAM, 0);
  sockaddr_in address = Loopback(0);
  bind(opened, reinterpret_cast<sockaddr*>(&address), sizeof address);
  return opened;
}

}  // namespace

UdpRelay::UdpRelay(int serverPort, Line line, unsigned seed)
    : mSocket(OpenSocket()), mServerPort(serverPort), mRandom(seed), mLine(line) {
  sockaddr_in address{};
  socklen_t size = sizeof address;
  getsockname(mSocket, reinterpret_cast<sockaddr*>(&address), &size);
  mPort = ntohs(address.sin_port);
  mThread = std::thread(&UdpRelay::Work, this);
}

UdpRelay::~UdpRelay() {
  mIsEnding = true;
  mThread.join();
  for (auto [port, socket] : mSocketsByPlayerPort) close(socket);
  close(mSocket);
}

void UdpRelay::SetLine(Line line) {
  std::lock_guard lock(mLock);
  mLine = line;
}

void UdpRelay::Work() {
  while (!mIsEnding) {
    std::vector<pollfd> waiting{{mSocket, POLLIN, 0}};
    std::vector<int> ports{0};
    for (auto [port, socket] : mSocketsByPlayerPort) {
      waiting.push_back({socket, POLLIN, 0});
      ports.push_back(port);
    }
    poll(waiting.data(), waiting.size(), mOnTheirWay.empty() ? 10 : 1);
    for (size_t i = 0; i < waiting.size(); i++) {
      if (waiting[i].revents & POLLIN) Receive(waiting[i].fd, ports[i]);
    }
    Deliver();
  }
}

// From a player when there is no port yet, else from the server to the player of that port.
void UdpRelay::Receive(int from, int playerPort) {
  char datagram[65536];
  sockaddr_in sender{};
  socklen_t size = sizeof sender;
  const ssize_t length =
      recvfrom(from, datagram, sizeof datagram, 0, reinterpret_cast<sockaddr*>(&sender), &size);
  std::lock_guard lock(mLock);
  if (length < 0 || mIsSilent || std::bernoulli_distribution(mLine.loss)(mRandom)) return;
  const bool isFromPlayer = playerPort == 0;
  int& way = mSocketsByPlayerPort[isFromPlayer ? ntohs(sender.sin_port) : playerPort];
  if (!way) way = OpenSocket();
  const double delay =
      std::uniform_real_distribution(mLine.delay - mLine.jitter, mLine.delay + mLine.jitter + 1e-9)(mRandom);
  mOnTheirWay.emplace(Clock::now() + std::chrono::microseconds(int64_t(delay * 1000)),
                      Datagram{isFromPlayer ? way : mSocket, isFromPlayer ? mServerPort : playerPort,
                               std::string(datagram, size_t(length))});
}

void UdpRelay::Deliver() {
  while (!mOnTheirWay.empty() && mOnTheirWay.begin()->first <= Clock::now()) {
    const Datagram& next = mOnTheirWay.begin()->second;
    const sockaddr_in to = Loopback(next.port);
    sendto(next.socket, next.bytes.data(), next.bytes.size(), 0, reinterpret_cast<const sockaddr*>(&to),
           sizeof to);
    mOnTheirWay.erase(mOnTheirWay.begin());
  }
}
