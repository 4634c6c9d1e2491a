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

UdpRelay::UdpRelay(int serverPort, double loss, unsigned seed)
    : mSocket(OpenSocket()), mServerPort(serverPort), mLoss(loss), mRandom(seed) {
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

void UdpRelay::Work() {
  while (!mIsEnding) {
    std::vector<pollfd> waiting{{mSocket, POLLIN, 0}};
    std::vector<int> ports{0};
    for (auto [port, socket] : mSocketsByPlayerPort) {
      waiting.push_back({socket, POLLIN, 0});
      ports.push_back(port);
    }
    poll(waiting.data(), waiting.size(), 10);
    for (size_t i = 0; i < waiting.size(); i++) {
      if (!(waiting[i].revents & POLLIN)) continue;
      char datagram[65536];
      sockaddr_in from{};
      socklen_t size = sizeof from;
      ssize_t length =
          recvfrom(waiting[i].fd, datagram, sizeof datagram, 0, reinterpret_cast<sockaddr*>(&from), &size);
      if (length < 0 || mIsSilent || mLoss(mRandom)) continue;
      bool isFromPlayer = i == 0;
      int& way = mSocketsByPlayerPort[isFromPlayer ? ntohs(from.sin_port) : ports[i]];
      if (!way) way = OpenSocket();
      sockaddr_in to = Loopback(isFromPlayer ? mServerPort : ports[i]);
      sendto(isFromPlayer ? way : mSocket, datagram, size_t(length), 0, reinterpret_cast<sockaddr*>(&to),
             sizeof to);
    }
  }
}
