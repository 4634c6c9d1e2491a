/*
 * Sends one ICMP echo over a non-blocking read cycle and works out how long it took. Send opens
 * the socket, notes the time and puts a mark into the message; GetTime later empties the socket
 * until it finds the reply with that mark. The time is the system's arrival stamp less the noted
 * one, and is kept for further calls.
 */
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
// An IPv4 header gives its length in 4 bits as words of 4 bytes: 15 * 4 = 60.
constexpr size_t LONGEST_IP_HEADER = 60;

// What is sent, and comes back with another type.
struct Message {
  uint8_t type = ECHO, code = 0;
  uint16_t checksum = 0;
  uint16_t id = 0, sequence = 0;
  uint64_t mark = 0;  // tells our answer from those to others
};

// The Internet checksum: the complement of the sum of 16-bit words, with carries added back in.
// 0x1fffe folds to 0xfffe + 1 = 0xffff, whose complement is 0. The checksum field must still be 0
// when this is called.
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
  // Asks for an arrival stamp with each packet. If the system refuses, ArrivalOf falls back on the
  // time of reading.
  if (opened >= 0) setsockopt(opened, SOL_SOCKET, SO_TIMESTAMP, &isOn, sizeof isOn);
  return opened;
}

class SystemEchoRequest final : public EchoRequest {
 public:
  explicit SystemEchoRequest(int socket) : mSocket(socket) {}
  ~SystemEchoRequest() override { close(mSocket); }

  bool SendTo(const sockaddr_in& address) {
    timeval now;
    gettimeofday(&now, nullptr);
    mSentTime = ToMicroseconds(now);
    Message message;
    // The low byte comes from the socket's number, so two requests of the same microsecond still
    // differ.
    message.mark = mMark = uint64_t(mSentTime) << 8 | uint8_t(mSocket);
    message.checksum = Checksum(message);
    const auto* to = reinterpret_cast<const sockaddr*>(&address);
    return sendto(mSocket, &message, sizeof message, 0, to, sizeof address) > 0;
  }

  int GetTime() override {
    char packet[LONGEST_IP_HEADER + sizeof(Message)];
    alignas(cmsghdr) char control[256];
    iovec part{packet, sizeof packet};
    while (!mTime) {
      // Built anew for each packet, since recvmsg overwrites the lengths in it.
      msghdr header{nullptr, 0, &part, 1, control, sizeof control, 0};
      ssize_t size = recvmsg(mSocket, &header, MSG_DONTWAIT);
      if (size < 0) break;
      // Rounds to whole milliseconds: 12499 us gives 12, 12500 us gives 13. 300 us would give 0,
      // which means no answer yet, so it is raised to 1.
      if (IsOurs(packet, size_t(size)))
        mTime = std::max(1, int((ArrivalOf(header) - mSentTime + 500) / 1000));
    }
    return mTime;
  }

 private:
  // A raw socket hands out the IP header too, and everybody's messages.
  bool IsOurs(const char* packet, size_t size) const {
    Message message;
    if (size < sizeof message) return false;
    // Read from the end, so that it makes no difference whether an IP header stands in front.
    std::memcpy(&message, packet + size - sizeof message, sizeof message);
    return message.type == ECHO_REPLY && message.mark == mMark;
  }

  static int64_t ArrivalOf(msghdr& header) {
    timeval arrival;
    gettimeofday(&arrival, nullptr);
    for (cmsghdr* item = CMSG_FIRSTHDR(&header); item; item = CMSG_NXTHDR(&header, item)) {
      bool isTime = item->cmsg_level == SOL_SOCKET && item->cmsg_type == SCM_TIMESTAMP;
      if (isTime) std::memcpy(&arrival, CMSG_DATA(item), sizeof arrival);
    }
    return ToMicroseconds(arrival);
  }

  const int mSocket;
  int64_t mSentTime = 0;  // microseconds
  uint64_t mMark = 0;
  int mTime = 0;
};

}  // namespace

std::unique_ptr<EchoRequest> EchoRequest::Send(const std::string& ip) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  if (inet_pton(AF_INET, ip.c_str(), &address.sin_addr) != 1) return nullptr;
  int opened = OpenSocket();
  if (opened < 0) return nullptr;
  // From here on the request owns the socket and closes it, also when sending fails.
  auto request = std::make_unique<SystemEchoRequest>(opened);
  if (!request->SendTo(address)) return nullptr;
  return request;
}
