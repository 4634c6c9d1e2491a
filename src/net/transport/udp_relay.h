#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <map>
#include <mutex>
#include <random>
#include <string>
#include <thread>

// Stands between players on this machine and a server, and makes the line between them as bad as wished. It works
// beneath the connections, datagram by datagram, so what is reliable still arrives.
class UdpRelay {
 public:
  // For each datagram, each way. Jitter also changes their order.
  struct Line {
    int minLatency = 0, maxLatency = 0;  // ms added
    float loss = 0;                      // share; 1 loses everything
  };

  // Throws std::runtime_error when the address is none, or there is no socket to be had.
  UdpRelay(const std::string& serverAddress, int serverPort, const Line& line, unsigned seed = 1);
  ~UdpRelay();  // passes on what is under way

  int GetPort() const { return mPort; }  // on this machine, for the players
  void SetLine(const Line& line);        // from any thread, for the datagrams from now on

 private:
  using Time = std::chrono::steady_clock::time_point;
  struct Address {
    uint32_t ip;  // in the order of the network
    int port;
  };
  struct Datagram {
    int socket;
    Address to;
    std::string bytes;
  };

  void Work();
  void Wait();
  void Receive(int socket, int playerPort);
  int GetWay(int playerPort);
  void SendUntil(Time now);

  static Address FindAddress(const std::string& name, int port);

  const Address mServer;
  int mSocket, mPort;
  std::mutex mLock;
  Line mLine;  // under the lock
  std::atomic<bool> mIsEnding{false};
  // The thread's own.
  std::mt19937 mRandom;
  std::map<int, int> mWays;  // a socket to the server for each player's port
  std::multimap<Time, Datagram> mHeld;
  std::thread mThread;
};
