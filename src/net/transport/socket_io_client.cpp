/*
 * Speaks Engine.IO 4 and Socket.IO over either a WebSocket or HTTP polling. A Client hands texts
 * to its Connection, which runs on one network thread shared by all clients and carries packets
 * through a Pipe for the chosen transport. Run opens the pipe, checks the session, joins the
 * default namespace and then reads until the end; EmptyOutbox does the writing beside it. Errors,
 * time-outs and closing all meet in End, which tells the listener once.
 */
#include "net/transport/socket_io_client.h"

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket/stream.hpp>
#include <cstdlib>
#include <deque>
#include <mutex>
#include <nlohmann/json.hpp>
#include <thread>

#include "net/transport/web_line.h"

namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace ssl = asio::ssl;
namespace websocket = beast::websocket;
using asio::use_awaitable;
using std::chrono::milliseconds;
template <class T>
using Awaitable = asio::awaitable<T>;
using Packets = std::vector<std::string>;
using Json = nlohmann::json;

constexpr char SEPARATOR = '\x1e';           // between the packets of one HTTP body
constexpr milliseconds FAREWELL_TIME{2000};  // for what is still to be sent when a connection is closed

// Takes a URL apart and adds the protocol's query. A wss URL with "host:8443" and no path gives
// host "host", port "8443" and target "/socket.io/?EIO=4&transport=websocket". Without a scheme it
// counts as insecure, with port 80 unless another is given.
struct Address {
  bool isSecure;
  std::string host, port, target;

  Address(const std::string& url, const std::string& query, const char* transport) {
    size_t start = url.find("://");
    size_t hostStart = start == url.npos ? 0 : start + 3;
    std::string scheme = url.substr(0, start == url.npos ? 0 : start);
    isSecure = scheme == "https" || scheme == "wss";
    size_t path = std::min(url.find('/', hostStart), url.size());
    host = url.substr(hostStart, path - hostStart);
    size_t colon = host.find(':');
    port = colon == host.npos ? (isSecure ? "443" : "80") : host.substr(colon + 1);
    host = host.substr(0, colon);
    target = url.size() > path + 1 ? url.substr(path) : "/socket.io/";
    target += std::string("?EIO=4&transport=") + transport + (query.empty() ? "" : "&" + query);
  }
};

ssl::context MakeTls() {
  ssl::context tls(ssl::context::tls_client);
  tls.set_default_verify_paths();
  // Android starts programs in a way in which the line above doesn't look at this.
  beast::error_code isMissing;
  if (const char* file = std::getenv("SSL_CERT_FILE")) tls.load_verify_file(file, isMissing);
  tls.set_verify_mode(ssl::verify_peer);
  return tls;
}

// Why a server won't have us, in its own words. Those of a gateway before it may repeat our address, and with it the token.
std::string ReasonOf(const http::response<http::string_body>& response) {
  // Parsed without exceptions: a body that is no JSON comes out as no object, and only the HTTP
  // status is told.
  Json body = Json::parse(response.body(), nullptr, false);
  return body.is_object() ? body.value("message", "refused")
                          : "HTTP " + std::to_string(response.result_int());
}

// A time that the server names in milliseconds; what can't be one is replaced by the protocol's own.
milliseconds TimeOf(const Json& session, const char* name, int standard) {
  constexpr double LONGEST = 3600 * 1000;
  auto found = session.find(name);
  double time = found != session.end() && found->is_number() ? found->get<double>() : 0;
  // Capped before the cast, so that a huge number can't overflow the int. Missing, not a number or
  // below 1 gives the standard.
  return milliseconds(time >= 1 ? int(std::min(time, LONGEST)) : standard);
}

// ---- The two ways of carrying packets

struct Pipe {
  virtual ~Pipe() = default;
  virtual Awaitable<void> Open() = 0;
  virtual Awaitable<std::string> Read() = 0;
  virtual Awaitable<void> Write(const Packets& packets) = 0;
  // In a way that lets the server hear what was written before: it drops what comes along with a good-bye.
  virtual Awaitable<void> Leave() = 0;
  virtual void Close() { isClosed = true; }  // ends whatever is under way
  virtual void SetSession(const Json& session) {}

  bool isClosed = false;
};

struct WebSocketPipe : Pipe {
  WebSocketPipe(Address address_, asio::io_context& io, ssl::context& tls)
      : address(std::move(address_)), socket(io, tls, address.isSecure) {}

  Awaitable<void> Open() override {
    co_await socket.next_layer().Dial(address.host, address.port, isClosed);
    // The error is caught in a variable instead of thrown, because a declined upgrade still brings
    // a response whose body holds the reason.
    websocket::response_type response;
    beast::error_code error;
    co_await socket.async_handshake(response, address.host + ":" + address.port, address.target,
                                    asio::redirect_error(use_awaitable, error));
    if (error == websocket::error::upgrade_declined) throw std::runtime_error(ReasonOf(response));
    if (error) throw beast::system_error(error);
  }

  Awaitable<std::string> Read() override {
    beast::flat_buffer buffer;
    // Bytes come out as an empty packet: Run doesn't handle it, but still takes it for a sign of
    // life.
    co_await socket.async_read(buffer, use_awaitable);
    // Bytes are an event's attachment, which no message of ours has.
    co_return socket.got_text() ? beast::buffers_to_string(buffer.data()) : "";
  }

  Awaitable<void> Write(const Packets& packets) override {
    for (const std::string& packet : packets)
      co_await socket.async_write(asio::buffer(packet), use_awaitable);
  }

  Awaitable<void> Leave() override {
    co_await socket.async_close(websocket::close_code::normal, use_awaitable);
  }
  void Close() override {
    Pipe::Close();
    socket.next_layer().Close();
  }

  // Stands before the socket, whose construction reads isSecure from it.
  const Address address;
  websocket::stream<WebLine, false> socket;  // uncompressed
};

// Packets arrive as the answers to requests that the server holds back until it has some.
struct PollingPipe : Pipe {
  PollingPipe(Address address_, asio::io_context& io_, ssl::context& tls_)
      : address(std::move(address_)), target(address.target), io(io_), tls(tls_) {}

  // Nothing to do: the first GET in Read opens the session, and its answer is the opening packet.
  Awaitable<void> Open() override { co_return; }

  Awaitable<std::string> Read() override {
    // An empty body brings no packet, so the server is asked again.
    while (received.empty()) {
      std::string body = co_await Call(reading, http::verb::get, "");
      for (size_t start = 0, end; start < body.size(); start = end + 1) {
        // Without a further separator the packet reaches to the end of the body. "2", separator,
        // "40" gives the packets "2" and "40".
        end = std::min(body.find(SEPARATOR, start), body.size());
        received.push_back(body.substr(start, end - start));
      }
    }
    std::string packet = std::move(received.front());
    received.pop_front();
    co_return packet;
  }

  Awaitable<void> Write(const Packets& packets) override {
    std::string body;
    for (const std::string& packet : packets) {
      // The >= leaves room for the separator. With a limit of 10, 4 + 5 bytes make 10 and go
      // together, while 5 + 5 would make 11, so the first part is posted beforehand. A packet that
      // is too long by itself goes out alone.
      if (!body.empty() && body.size() + packet.size() >= longestBody) {
        co_await Post(std::move(body));
        body.clear();
      }
      if (!body.empty()) body += SEPARATOR;
      body += packet;
    }
    co_await Post(std::move(body));
  }

  // On a line of its own each time: a server closes one that has been quiet for seconds.
  Awaitable<void> Post(std::string body) {
    writing.reset();
    co_await Call(writing, http::verb::post, std::move(body));
  }

  Awaitable<std::string> Call(std::unique_ptr<WebLine>& line, http::verb method, std::string body) {
    // Reading and writing each have their own line, since the server may hold back the answer to a
    // GET while a POST has to go out. A line is dialled when there is none and kept while the
    // server allows it.
    if (!line) {
      line = std::make_unique<WebLine>(io, tls, address.isSecure);
      co_await line->Dial(address.host, address.port, isClosed);
    }
    http::request<http::string_body> request(method, target, 11, std::move(body));
    request.set(http::field::host, address.host + ":" + address.port);
    request.set(http::field::content_type, "text/plain;charset=UTF-8");
    request.prepare_payload();
    co_await http::async_write(*line, request, use_awaitable);
    http::response<http::string_body> response;
    beast::flat_buffer buffer;
    co_await http::async_read(*line, buffer, response, use_awaitable);
    // Given up before the status is looked at; the next call dials again.
    if (!response.keep_alive()) line.reset();
    if (response.result() != http::status::ok) throw std::runtime_error(ReasonOf(response));
    co_return std::move(response.body());
  }

  // "4" is an Engine.IO message, "1" in it the Socket.IO disconnect.
  Awaitable<void> Leave() override { co_await Post("41"); }
  void Close() override {
    Pipe::Close();
    for (WebLine* line : {reading.get(), writing.get()}) {
      if (line) line->Close();
    }
  }

  void SetSession(const Json& session) override {
    // Built from the address's target and not from the present one, so that only one session id
    // stands in it.
    target = address.target + "&sid=" + session.value("sid", "");
    longestBody = session.value("maxPayload", longestBody);
  }

  const Address address;
  std::string target;
  asio::io_context& io;
  ssl::context& tls;
  std::unique_ptr<WebLine> reading, writing;
  std::deque<std::string> received;
  size_t longestBody = 100000;
};

// ---- The conversation

class Connection : public std::enable_shared_from_this<Connection> {
 public:
  Connection(asio::io_context& io, SocketIoClient::Settings settings, SocketIoClient::Listener& listener)
      : mIo(io), mSettings(std::move(settings)), mTls(MakeTls()), mTimer(io), mListener(&listener) {}

  // Apart from the constructor, because Spawn needs shared_from_this, which works only once a
  // shared_ptr owns the object.
  void Start() { Spawn(&Connection::Run); }

  // The listener is never called again after this.
  void Forget() {
    // Tell holds this lock during a call, so this waits until a running hook has returned. A hook
    // must therefore not destroy its own client on the network's thread.
    std::lock_guard lock(mListenerLock);
    mListener = nullptr;
  }

  void Send(std::string packet) {
    // Posted, so that the connection's state is touched on the network's thread alone and needs no
    // lock. What is sent before the server has let us in is dropped.
    asio::post(mIo, [self = shared_from_this(), packet = std::move(packet)]() mutable {
      if (self->mIsConnected) self->Write(std::move(packet));
    });
  }

  void Leave() {
    asio::post(mIo, [self = shared_from_this()] {
      // Before the connection stands there is nobody to say good-bye to, so it ends at once.
      if (!self->mIsConnected) return self->End("closed");
      self->mIsLeaving = true;
      self->SetTimer(FAREWELL_TIME);
      // A write under way sees mIsLeaving when the outbox is empty and says good-bye itself;
      // otherwise one is started for it.
      if (!std::exchange(self->mIsWriting, true)) self->Spawn(&Connection::EmptyOutbox);
    });
  }

 private:
  void Spawn(Awaitable<void> (Connection::*step)()) {
    // Guard takes the shared_ptr by value, so the connection lives as long as a step is running,
    // even when its Client is gone.
    asio::co_spawn(mIo, Guard(shared_from_this(), step), asio::detached);
  }

  // Whatever goes wrong in a step ends the connection.
  static Awaitable<void> Guard(std::shared_ptr<Connection> self, Awaitable<void> (Connection::*step)()) {
    std::string error;
    try {
      co_await ((*self).*step)();
      co_return;
    } catch (const beast::system_error& exception) {
      error = exception.code().message();
    } catch (const std::exception& exception) {
      error = exception.what();
    }
    self->End(error);
  }

  std::unique_ptr<Pipe> MakePipe() {
    bool isPolling = mSettings.transport == SocketIoTransport::POLLING;
    Address address(mSettings.url, mSettings.query, isPolling ? "polling" : "websocket");
    if (isPolling) return std::make_unique<PollingPipe>(address, mIo, mTls);
    return std::make_unique<WebSocketPipe>(address, mIo, mTls);
  }

  Awaitable<void> Run() {
    // Covers all up to the namespace's answer: Run leaves this timer alone until mIsConnected is
    // set.
    SetTimer(milliseconds(mSettings.connectTimeout));
    mPipe = MakePipe();
    co_await mPipe->Open();
    std::string opening = co_await mPipe->Read();
    // The opening packet is "0" followed by the session as JSON. The min keeps substr from
    // throwing on an empty packet.
    Json session = Json::parse(opening.substr(std::min<size_t>(opening.size(), 1)), nullptr, false);
    if (!opening.starts_with('0') || !session.is_object())
      throw std::runtime_error("the server speaks another protocol");
    mPipe->SetSession(session);
    // The server asks for a sign of life at each interval and waits for it as long as the time-out.
    mLongestSilence = TimeOf(session, "pingInterval", 25000) + TimeOf(session, "pingTimeout", 20000);
    // Asks to join the default namespace; the answer "40" makes the connection count as connected.
    Write("40");
    while (!mIsEnded) {
      std::string packet = co_await mPipe->Read();
      // Any packet proves that the server lives. With the standard times the silence may last
      // 25000 + 20000 = 45000 ms. While leaving, the shorter farewell time must stand.
      if (mIsConnected && !mIsLeaving) SetTimer(mLongestSilence);
      if (!packet.empty()) Handle(packet);
    }
  }

  void Handle(const std::string& packet) {
    // The first character is the Engine.IO type: 1 close, 2 ping, answered with 3, and 4 a
    // message, whose second character is the Socket.IO type. What is thrown here passes through
    // Run to Guard, which ends the connection with that text as the reason.
    if (packet[0] == '1') throw std::runtime_error("closed by the server");
    if (packet[0] == '2') return Write("3");
    if (packet[0] != '4' || packet.size() < 2) return;
    std::string_view content = std::string_view(packet).substr(2);
    if (content.starts_with('/')) return;  // of another namespace than the one that we are in
    switch (packet[1]) {
      case '0':
        // A second welcome is ignored, so OnConnect is told once.
        if (std::exchange(mIsConnected, true)) return;
        SetTimer(mLongestSilence);
        return Tell([](SocketIoClient::Listener& listener) { listener.OnConnect(); });
      case '1':
        throw std::runtime_error("disconnected by the server");
      case '2':
        return HandleEvent(content);
      case '4': {
        Json refusal = Json::parse(content, nullptr, false);
        throw std::runtime_error(refusal.is_object() ? refusal.value("message", "refused") : "refused");
      }
    }
  }

  void HandleEvent(std::string_view content) {
    // Starting at the bracket skips an acknowledgement number, as in 17["message","hi"]. Without a
    // bracket the empty rest fails to parse and the event is ignored.
    Json event = Json::parse(content.substr(std::min(content.find('['), content.size())), nullptr, false);
    if (!event.is_array() || event.size() < 2 || event[0] != "message" || !event[1].is_string()) return;
    Tell([&](SocketIoClient::Listener& listener) {
      // The text belongs to the local event, so a listener that wants to keep it has to copy it
      // before returning.
      listener.OnMessage(event[1].get_ref<const std::string&>());
    });
  }

  void Write(std::string packet) {
    if (mIsEnded) return;
    mOutbox.push_back(std::move(packet));
    // One write at a time: a running EmptyOutbox picks up the new packet in its next round.
    if (std::exchange(mIsWriting, true)) return;
    Spawn(&Connection::EmptyOutbox);
  }

  Awaitable<void> EmptyOutbox() {
    while (!mOutbox.empty()) {
      // Takes all that is waiting in one go; packets that come during the write gather in the
      // emptied outbox.
      Packets packets = std::exchange(mOutbox, {});
      co_await mPipe->Write(packets);
    }
    if (!mIsLeaving) {
      // Nothing is awaited between finding the outbox empty and this, so no packet can slip in and
      // be left lying. While leaving, the flag stays set and no second writer starts.
      mIsWriting = false;
      co_return;
    }
    co_await mPipe->Leave();
    End("closed");
  }

  void SetTimer(milliseconds time) {
    mTimer.expires_after(time);
    mTimer.async_wait([self = shared_from_this()](beast::error_code error) {
      // Setting the timer anew cancels the old wait, but a handler that was already queued still
      // comes without an error. The expiry then lies in the future, which shows that it is out of
      // date.
      if (!error && self->mTimer.expiry() <= std::chrono::steady_clock::now()) self->End("timed out");
    });
  }

  void End(const std::string& error) {
    // The first reason counts. Closing the pipe makes pending reads and writes fail, and their
    // errors come back here through Guard.
    if (std::exchange(mIsEnded, true)) return;
    mTimer.cancel();
    if (mPipe) mPipe->Close();
    Tell([&](SocketIoClient::Listener& listener) {
      // mIsConnected isn't reset at the end, so it still tells a lost connection from one that
      // never came about.
      mIsConnected ? listener.OnDisconnect(error) : listener.OnConnectFail(error);
    });
  }

  template <class F>
  void Tell(F&& call) {
    std::lock_guard lock(mListenerLock);
    if (mListener) call(*mListener);
  }

  asio::io_context& mIo;
  const SocketIoClient::Settings mSettings;
  // Declared before the pipe, which refers to it, and so destroyed after it.
  ssl::context mTls;
  asio::steady_timer mTimer;
  std::unique_ptr<Pipe> mPipe;
  Packets mOutbox;
  milliseconds mLongestSilence{};
  bool mIsConnected = false, mIsLeaving = false, mIsEnded = false, mIsWriting = false;
  std::mutex mListenerLock;
  SocketIoClient::Listener* mListener;  // under the lock
};

struct Network {
  // Never freed: names may still be looked up when the game has ended.
  asio::io_context& io = *new asio::io_context(1);
  // Keeps run() from returning while there is no connection.
  asio::executor_work_guard<asio::io_context::executor_type> work{io.get_executor()};
  std::thread thread;

  Network() {
    // OpenSSL registers its clean-up for the program's exit here, before this object's destructor
    // is registered. Exit goes in reverse order, so the thread is joined first.
    OPENSSL_init_ssl(0, nullptr);  // now, so that it is there until all connections are gone
    thread = std::thread([this] { io.run(); });
  }
  ~Network() {
    io.stop();
    thread.join();
  }
};

class Client final : public SocketIoClient {
 public:
  Client(Settings settings, Listener& listener) {
    // Made with the first client and shared by all later ones.
    static Network sNetwork;
    mConnection = std::make_shared<Connection>(sNetwork.io, std::move(settings), listener);
    mConnection->Start();
  }
  ~Client() override {
    // Forgotten first, so that the farewell isn't reported to a listener that may be gone.
    mConnection->Forget();
    mConnection->Leave();
  }

  void Send(std::string_view text) override {
    // "hi" becomes 42["message","hi"]. Invalid UTF-8 is replaced, where dump would otherwise
    // throw.
    mConnection->Send("42" +
                      Json::array({"message", text}).dump(-1, ' ', false, Json::error_handler_t::replace));
  }

 private:
  std::shared_ptr<Connection> mConnection;
};

}  // namespace

std::unique_ptr<SocketIoClient> SocketIoClient::Connect(Settings settings, Listener& listener) {
  return std::make_unique<Client>(std::move(settings), listener);
}
