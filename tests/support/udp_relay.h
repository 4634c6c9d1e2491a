#pragma once

#include <atomic>
#include <chrono>
#include <map>
#include <mutex>
#include <random>
#include <string>
#include <thread>

// Stands between the players and a server on this machine, and delays and loses some of what passes, each way.
class UdpRelay {
 public:
  struct Line {
    double loss = 0;               // share
    double delay = 0, jitter = 0;  // ms; each datagram takes between delay - jitter and delay + jitter
  };

  UdpRelay(int serverPort, Line line, unsigned seed = 1);
  ~UdpRelay();

  int GetPort() const { return mPort; }
  void SetLine(Line line);
  void SetSilent(bool isSilent) { mIsSilent = isSilent; }  // from now on everything is lost

 private:
  using Clock = std::chrono::steady_clock;
  struct Datagram {
    int socket, port;  // from which and to which
    std::string bytes;
  };

  void Work();
  void Receive(int socket, int playerPort);
  void Deliver();

  int mSocket, mPort;
  const int mServerPort;
  std::mt19937 mRandom;
  std::map<int, int> mSocketsByPlayerPort;  // to the server, one for each player
  std::multimap<Clock::time_point, Datagram> mOnTheirWay;
  std::mutex mLock;
  Line mLine;  // under the lock
  std::atomic<bool> mIsSilent{false}, mIsEnding{false};
  std::thread mThread;
};
