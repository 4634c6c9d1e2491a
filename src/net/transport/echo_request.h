#pragma once

#include <memory>
#include <string>

// One ICMP echo ("ping") to an address. Nothing waits: whoever wants the answer asks now and then.
class EchoRequest {
 public:
  // Null when the address is no IPv4 address, or the system won't let us ping.
  static std::unique_ptr<EchoRequest> Send(const std::string& ip);
  virtual ~EchoRequest() = default;

  // Milliseconds there and back, at least 1; 0 while there is no answer. It is the system that measures: asking
  // late makes them no more.
  virtual int GetTime() = 0;
};
