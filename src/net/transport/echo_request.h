#pragma once

#include <cstdint>
#include <memory>
#include <string>

// One ICMP echo ("ping") to an address. Nothing waits: whoever wants the answer asks now and then.
class EchoRequest {
 public:
  // Null when the address is no IPv4 address, or the system won't let us ping.
  static std::unique_ptr<EchoRequest> Send(const std::string& ip);
  ~EchoRequest();

  bool IsAnswered();
  // ms there and back, at least 1, as the system measured it: asking late makes it no longer.
  int GetTime() const { return mTime; }

 private:
  explicit EchoRequest(int socket) : mSocket(socket) {}

  int mSocket;
  int64_t mSentTime = 0;  // microseconds
  uint64_t mMark = 0;
  int mTime = 0;
};
