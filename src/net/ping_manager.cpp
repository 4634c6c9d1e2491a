/*
 * Works through a queue of pings, one at a time: OnUpdate starts the first, CheckEcho looks for
 * its answer at short intervals, and Finish reports the time and goes on to the next.
 */
#include "net/ping_manager.h"

#include "engine/clock.h"

REGISTER_MANAGER(PingManager);

void PingManager::SendPing(const std::string& ip, Callback callback) {
  mWaitingPings.push_back({ip, std::move(callback)});
}

void PingManager::OnUpdate() {
  BaseManager::OnUpdate();
  if (!mIsPingMeasuring) StartNext();
}

void PingManager::StartNext() {
  if (mWaitingPings.empty()) return;
  mIsPingMeasuring = true;
  mStartTime = Clock::GetTime();
  mEcho = sSendEcho(mWaitingPings.front().ip);
  CheckEcho();
}

void PingManager::CheckEcho() {
  if (!mEcho || Clock::GetTime() - mStartTime > TIMEOUT) return Finish(-1);
  if (int time = mEcho->GetTime()) return Finish(time);
  InvokeDelayedAction(0.05F, {this, &PingManager::CheckEcho});
}

void PingManager::Finish(int time) {
  // The callback is moved out and the state cleared before the call, so that a callback may itself
  // ask for another ping.
  Callback callback = std::move(mWaitingPings.front().callback);
  mWaitingPings.pop_front();
  mEcho.reset();
  mIsPingMeasuring = false;
  callback(time);
  StartNext();
}
