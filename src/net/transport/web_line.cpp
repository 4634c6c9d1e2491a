#include "net/transport/web_line.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/ssl/ssl_stream.hpp>
#include <thread>

namespace asio = boost::asio;
namespace beast = boost::beast;
using asio::use_awaitable;
using asio::ip::tcp;

namespace {

// Each on a thread of its own, which nobody waits for: a silent name server holds up neither other names nor the
// game's end.
asio::awaitable<tcp::resolver::results_type> LookUp(asio::io_context& io, std::string host,
                                                    std::string port) {
  return asio::async_initiate<const asio::use_awaitable_t<>&,
                              void(beast::error_code, tcp::resolver::results_type)>(
      [&io](auto handler, std::string host, std::string port) {
        std::thread([&io, handler = std::move(handler), host, port]() mutable {
          beast::error_code error;
          auto places = tcp::resolver(io).resolve(host, port, error);
          asio::post(io, [handler = std::move(handler), error, places]() mutable {
            std::move(handler)(error, places);
          });
        }).detach();
      },
      use_awaitable, std::move(host), std::move(port));
}

}  // namespace

struct WebLine::Streams {
  asio::io_context& io;
  bool isSecure;
  beast::ssl_stream<tcp::socket> secure;
  tcp::socket& plain = secure.next_layer();
};

WebLine::WebLine(asio::io_context& io, asio::ssl::context& tls, bool isSecure)
    : mStreams(new Streams{io, isSecure, {io, tls}}) {}
WebLine::~WebLine() = default;

asio::awaitable<void> WebLine::Dial(std::string host, std::string port, const bool& isGivenUp) {
  auto& [io, isSecure, secure, plain] = *mStreams;
  auto places = co_await LookUp(io, host, port);
  if (isGivenUp) throw std::runtime_error("closed");
  co_await asio::async_connect(plain, places, use_awaitable);
  plain.set_option(tcp::no_delay(true));
  if (!isSecure) co_return;
  SSL_set_tlsext_host_name(secure.native_handle(), host.c_str());
  secure.set_verify_callback(asio::ssl::host_name_verification(host));
  co_await secure.async_handshake(asio::ssl::stream_base::client, use_awaitable);
}

void WebLine::Close() {
  beast::error_code ignored;
  mStreams->plain.close(ignored);
}

WebLine::executor_type WebLine::get_executor() { return mStreams->io.get_executor(); }

void WebLine::Read(std::vector<asio::mutable_buffer> places, Handler handler) {
  mStreams->isSecure ? mStreams->secure.async_read_some(places, std::move(handler))
                     : mStreams->plain.async_read_some(places, std::move(handler));
}

void WebLine::Write(std::vector<asio::const_buffer> pieces, Handler handler) {
  mStreams->isSecure ? mStreams->secure.async_write_some(pieces, std::move(handler))
                     : mStreams->plain.async_write_some(pieces, std::move(handler));
}

// At once, since whoever broke the protocol may never close their end.
void WebLine::TearDown(Handler handler) {
  Close();
  asio::post(mStreams->io, [handler = std::move(handler)] { handler({}, 0); });
}
