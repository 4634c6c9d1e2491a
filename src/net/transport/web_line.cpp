/*
 * Carries bytes over one TCP connection, either directly or through the TLS stream wrapped around
 * it, as chosen once in the constructor. Dial has to finish before Read and Write are of use;
 * Close works on the TCP socket underneath in both cases.
 */
#include "net/transport/web_line.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/ssl/ssl_stream.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <boost/beast/websocket/teardown.hpp>

namespace asio = boost::asio;
namespace beast = boost::beast;
using asio::use_awaitable;
using asio::ip::tcp;

struct WebLine::Streams {
  asio::io_context& io;
  bool isSecure;
  beast::ssl_stream<tcp::socket> secure;
  // The socket inside the TLS stream, not a second one, so `secure` must be declared first.
  tcp::socket& plain = secure.next_layer();
};

WebLine::WebLine(asio::io_context& io, asio::ssl::context& tls, bool isSecure)
    : mStreams(new Streams{io, isSecure, {io, tls}}) {}
// Defined here because the unique_ptr can delete Streams only where its type is complete.
WebLine::~WebLine() = default;

asio::awaitable<void> WebLine::Dial(std::string host, std::string port, const bool& isGivenUp) {
  auto& [io, isSecure, secure, plain] = *mStreams;
  tcp::resolver resolver(io);
  auto places = co_await resolver.async_resolve(host, port, use_awaitable);
  // A Close during the lookup finds no open socket to end, and connecting would open one
  // afterwards. The flag is a reference, so it has to outlive this coroutine.
  if (isGivenUp) throw std::runtime_error("closed");
  co_await asio::async_connect(plain, places, use_awaitable);
  plain.set_option(tcp::no_delay(true));
  if (!isSecure) co_return;
  // Both must be set before the handshake: the name tells the server which host's certificate to
  // show, and the callback compares that certificate with it.
  SSL_set_tlsext_host_name(secure.native_handle(), host.c_str());
  secure.set_verify_callback(asio::ssl::host_name_verification(host));
  co_await secure.async_handshake(asio::ssl::stream_base::client, use_awaitable);
}

void WebLine::Close() {
  beast::error_code ignored;
  // The overload with an error code doesn't throw. Waiting operations finish with an error, so
  // their handlers are still called.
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

void WebLine::TearDown(beast::role_type role, Handler handler) {
  using beast::websocket::async_teardown;
  // Teardown reports only an error; the 0 fills the size that Handler also expects.
  auto finish = [handler = std::move(handler)](beast::error_code error) { handler(error, 0); };
  mStreams->isSecure ? async_teardown(role, mStreams->secure, std::move(finish))
                     : async_teardown(role, mStreams->plain, std::move(finish));
}
