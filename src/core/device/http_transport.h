#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>

enum class HttpMethodType : int;
enum class HttpRequestState : int;

struct HttpCall {
  std::string url;
  HttpMethodType method{};
  std::map<std::string, std::string> headers;
  std::string body;
  int connectTimeout = 10000;                 // ms, until the request can be sent
  int timeout = 60000;                        // ms, for everything
  size_t longestAnswer = 100 << 20;           // bytes; a longer one is an error
  std::function<void(size_t size)> received;  // called for each part of the answer, on the transport's thread
  bool isSentOnce = false;                    // also when its connection breaks
};

struct HttpAnswer {
  HttpRequestState state{};
  int statusCode = 0;  // the answer's, when it came
  std::string body;    // whole, or empty
  std::string error;   // why there is no answer
};

// What carries calls to web servers. Both may be called from any thread.
class HttpTransport {
 public:
  using Done = std::function<void(HttpAnswer answer)>;

  virtual ~HttpTransport() = default;  // aborts what still runs

  // `done` is called once, on the transport's own thread. Returns a number for Abort, never 0.
  virtual int64_t Start(HttpCall call, Done done) = 0;
  // Nothing more is heard of the call, unless its `done` is running at this moment.
  virtual void Abort(int64_t id) = 0;
};

// On the network, with one thread for all calls. Certificates are checked, redirects not followed.
std::unique_ptr<HttpTransport> MakeHttpTransport();
