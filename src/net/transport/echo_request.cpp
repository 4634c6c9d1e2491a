#include "net/transport/echo_request.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>

namespace {

constexpr uint8_t ECHO = 8, ECHO_REPLY = 0;
constexpr size_t LONGEST_IP_HEADER = 60;

// What is sent, and comes back with another type.
struct Message {
  uint8_t type = ECHO, code = 0;
  uint16_t checksum = 0;
  uint16_t id = 0, sequence = 0;
  uint64_t mark = 0;  // tells our answer from those to others
};

uint16_t Checksum(const Message& message) {
  uint16_t words[sizeof message / 2];
  std::memcpy(words, &message, sizeof message);
  uint32_t sum = 0;
  for (uint16_t word : words) sum += word;
  while (sum >> 16) sum = (sum & 0xffff) + (sum >> 16);
  return uint16_t(~sum);
}

int64_t ToMicroseconds(const timeval& time) { return int64_t(time.tv_sec) * 1000000 + time.tv_usec; }

// Phones and most desktops have ping sockets for everybody. Elsewhere an administrator's raw one will do.
int OpenSocket() {
  int opened = socket(AF_INET, SOCK_DGRAM, IPPROTO_ICMP);
  if (opened < 0) opened = socket(AF_INET, SOCK_RAW, IPPROTO_ICMP);
  int isOn = 1;
  if (opened >= 0) setsockopt(opened, SOL_SOCKET, SO_TIMESTAMP, &isOn, sizeof isOn);
  return opened;
}

}  // namespace

std::unique_ptr<EchoRequest> EchoRequest::Send(const std::string& ip) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  if (inet_pton(AF_INET, ip.c_str(), &address.sin_addr) != 1) return nullptr;
  int opened = OpenSocket();
  if (opened < 0) return nullptr;
  std::unique_ptr<EchoRequest> request(new EchoRequest(opened));
  timeval now;
  gettimeofday(&now, nullptr);
  request->mSentTime = ToMicroseconds(now);
  Message message;
  message.mark = uint64_t(request->mSentTime) << 8 | uint8_t(opened);
  message.checksum = Checksum(message);
  request->mMark = message.mark;
  const auto* to = reinterpret_cast<sockaddr*>(&address);
  return sendto(opened, &message, sizeof message, 0, to, sizeof address) < 0 ? nullptr : std::move(request);
}

EchoRequest::~EchoRequest() { close(mSocket); }

bool EchoRequest::IsAnswered() {
  char packet[LONGEST_IP_HEADER + sizeof(Message)];
  alignas(cmsghdr) char control[256];
  iovec part{packet, sizeof packet};
  while (!mTime) {
    msghdr header{nullptr, 0, &part, 1, control, sizeof control, 0};
    ssize_t size = recvmsg(mSocket, &header, MSG_DONTWAIT);
    if (size < 0) return false;
    // A raw socket hands out the IP header too, and everybody's messages.
    Message message;
    if (size_t(size) < sizeof message) continue;
    std::memcpy(&message, packet + size - sizeof message, sizeof message);
    if (message.type != ECHO_REPLY || message.mark != mMark) continue;
    for (cmsghdr* item = CMSG_FIRSTHDR(&header); item; item = CMSG_NXTHDR(&header, item)) {
      if (item->cmsg_level != SOL_SOCKET || item->cmsg_type != SCM_TIMESTAMP) continue;
      timeval arrival;
      std::memcpy(&arrival, CMSG_DATA(item), sizeof arrival);
      mTime = std::max(1, int((ToMicroseconds(arrival) - mSentTime + 500) / 1000));
    }
  }
  return true;
}
