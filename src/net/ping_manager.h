#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>

#include "core/controller/base_manager.h"
#include "net/transport/echo_request.h"

// Measures how long the way to an address takes: one ping at a time, in the order in which they were asked for,
// so that none disturbs another.
class PingManager final : public BaseManager<PingManager> {
 public:
  static constexpr float TIMEOUT = 2;  // seconds

  // Gets milliseconds; -1 when there was no answer.
  using Callback = std::function<void(int time)>;
  void SendPing(const std::string& ip, Callback callback);

  // Tests measure ways of their own.
  static inline std::unique_ptr<EchoRequest> (*sSendEcho)(const std::string& ip) = EchoRequest::Send;

  void OnUpdate() override;

 private:
  struct WaitingPing {
    std::string ip;
    Callback callback;
  };
  void StartNext();
  void CheckEcho();
  void Finish(int time);

  std::deque<WaitingPing> mWaitingPings;  // the first one is being measured, when one is
  bool mIsPingMeasuring = false;
  std::unique_ptr<EchoRequest> mEcho;
  double mStartTime = 0;
};
