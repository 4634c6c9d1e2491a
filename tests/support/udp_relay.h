#pragma once

#include <atomic>
#include <map>
#include <random>
#include <thread>

// Stands between the players and a server on this machine, and loses some of what passes, each way.
class UdpRelay {
 public:
  UdpRelay(int serverPort, double loss, unsigned seed = 1);
  ~UdpRelay();

  int GetPort() const { return mPort; }
  void SetSilent(bool isSilent) { mIsSilent = isSilent; }  // from now on everything is lost

 private:
  void Work();

  int mSocket, mPort;
  const int mServerPort;
  std::bernoulli_distribution mLoss;
  std::mt19937 mRandom;
  std::map<int, int> mSocketsByPlayerPort;  // to the server, one for each player
  std::atomic<bool> mIsSilent{false}, mIsEnding{false};
  std::thread mThread;
};
