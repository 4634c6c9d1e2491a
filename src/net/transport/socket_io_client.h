#pragma once

#include <memory>
#include <string>
#include <string_view>

enum class SocketIoTransport { WEBSOCKET, POLLING };

// A connection to a Socket.IO server (version 3 or later) that exchanges texts as its event "message". It is
// made once: whoever loses it makes another.
//
// All connections share one thread, which calls their listeners. Send comes from any thread; the end of the
// object can't come from its listener.
class SocketIoClient {
 public:
  struct Listener {
    virtual ~Listener() = default;
    // One of these two is the first call.
    virtual void OnConnect() = 0;
    virtual void OnConnectFail(const std::string& error) = 0;  // the last one too
    virtual void OnMessage(std::string_view text) = 0;
    virtual void OnDisconnect(const std::string& error) = 0;  // the last one
  };

  struct Settings {
    std::string url;    // http or https, ws or wss; without a path the server's is /socket.io/
    std::string query;  // for the server, percent-encoded: token=abc
    SocketIoTransport transport = SocketIoTransport::WEBSOCKET;
    int connectTimeout = 20000;  // ms
  };

  static std::unique_ptr<SocketIoClient> Connect(Settings settings, Listener& listener);

  // Closes the connection once all that was sent is on its way. The listener hears nothing more.
  virtual ~SocketIoClient() = default;
  virtual void Send(std::string_view text) = 0;  // lost when there is no connection yet
};
