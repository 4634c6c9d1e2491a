#include "tests/support/loopback_server.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

int Listen(int& port) {
  int listening = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof address;
  bind(listening, reinterpret_cast<sockaddr*>(&address), size);
  getsockname(listening, reinterpret_cast<sockaddr*>(&address), &size);
  port = ntohs(address.sin_port);
  return listening;
}

}  // namespace

LoopbackServer::LoopbackServer(std::function<void(int socket)> handler) : mHandler(std::move(handler)) {
  mListening = Listen(mPort);
  listen(mListening, 16);
  mAccepting = std::thread(&LoopbackServer::Accept, this);
}

LoopbackServer::~LoopbackServer() {
  {
    std::lock_guard lock(mLock);
    mIsEnding = true;
    for (int socket : mSockets) shutdown(socket, SHUT_RDWR);
  }
  shutdown(mListening, SHUT_RDWR);
  mAccepting.join();
  for (std::thread& thread : mThreads) thread.join();
  for (int socket : mSockets) close(socket);
  close(mListening);
}

void LoopbackServer::Accept() {
  for (int socket; (socket = accept(mListening, nullptr, nullptr)) >= 0;) {
    std::lock_guard lock(mLock);
    mSockets.push_back(socket);
    if (mIsEnding) return;
    mThreads.emplace_back([this, socket] {
      mHandler(socket);
      shutdown(socket, SHUT_RDWR);
    });
  }
}

std::string LoopbackServer::GetUrl(const std::string& scheme) const {
  return scheme + "://127.0.0.1:" + std::to_string(mPort);
}

int LoopbackServer::GetConnectionCount() {
  std::lock_guard lock(mLock);
  return int(mSockets.size());
}

std::string LoopbackServer::ReadRequest(int socket) {
  std::string text;
  char part[4096];
  for (size_t wanted = 1; text.size() < wanted;) {
    ssize_t count = recv(socket, part, sizeof part, 0);
    if (count <= 0) return "";
    text.append(part, size_t(count));
    size_t end = text.find("\r\n\r\n");
    if (end == text.npos) {
      wanted = text.size() + 1;
      continue;
    }
    size_t length = text.find("Content-Length: ");
    wanted = end + 4 + (length < end ? std::stoul(text.substr(length + 16)) : 0);
  }
  return text;
}

bool LoopbackServer::Write(int socket, const std::string& text) {
  return send(socket, text.data(), text.size(), MSG_NOSIGNAL) == ssize_t(text.size());
}

void LoopbackServer::WaitForPeer(int socket) {
  char part[4096];
  while (recv(socket, part, sizeof part, 0) > 0) {
  }
}

int LoopbackServer::FindClosedPort() {
  int port;
  close(Listen(port));
  return port;
}
