#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A server on this machine that does what a test tells it, connection by connection: also what no decent
// server would do.
class LoopbackServer {
 public:
  // One thread a connection. The socket is closed when the handler returns.
  explicit LoopbackServer(std::function<void(int socket)> handler);
  ~LoopbackServer();

  std::string GetUrl(const std::string& scheme = "http") const;
  int GetConnectionCount();

  static std::string ReadRequest(int socket);  // with its body; empty when the peer has gone
  static bool Write(int socket, const std::string& text);
  static void WaitForPeer(int socket);  // until it has closed the connection

  static int FindClosedPort();

 private:
  void Accept();

  int mListening;
  int mPort;
  std::function<void(int socket)> mHandler;
  std::mutex mLock;
  std::vector<int> mSockets;  // these three under the lock
  std::vector<std::thread> mThreads;
  bool mIsEnding = false;
  std::thread mAccepting;
};
