#pragma once

#include <boost/asio/awaitable.hpp>
#include <boost/asio/buffer.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ssl/context.hpp>
#include <boost/beast/core/error.hpp>
#include <boost/beast/core/role.hpp>
#include <functional>
#include <memory>
#include <string>
#include <vector>

// A line to a web server, with TLS or without, as Boost.Beast wants its streams. It hides from Beast's templates what it is
// made of, and whoever waits for it is told through one type: else the compiler takes minutes for all combinations.
class WebLine {
 public:
  using Error = boost::beast::error_code;
  using Handler = std::function<void(Error, size_t)>;
  using executor_type = boost::asio::io_context::executor_type;

  WebLine(boost::asio::io_context& io, boost::asio::ssl::context& tls, bool isSecure);
  ~WebLine();

  // `isGivenUp` may turn true while the name is looked up, which nothing can interrupt.
  boost::asio::awaitable<void> Dial(std::string host, std::string port, const bool& isGivenUp);
  void Close();  // ends whatever is under way

  // ---- What Beast calls

  executor_type get_executor();

  template <class Buffers, class Token>
  auto async_read_some(const Buffers& buffers, Token&& token) {
    return boost::asio::async_initiate<Token, void(Error, size_t)>(
        [this](auto handler, std::vector<boost::asio::mutable_buffer> places) {
          Read(std::move(places), Wrap(std::move(handler)));
        },
        token, ListOf<boost::asio::mutable_buffer>(buffers));
  }

  template <class Buffers, class Token>
  auto async_write_some(const Buffers& buffers, Token&& token) {
    return boost::asio::async_initiate<Token, void(Error, size_t)>(
        [this](auto handler, std::vector<boost::asio::const_buffer> pieces) {
          Write(std::move(pieces), Wrap(std::move(handler)));
        },
        token, ListOf<boost::asio::const_buffer>(buffers));
  }

  template <class Waiting>
  friend void async_teardown(boost::beast::role_type role, WebLine& line, Waiting&& handler) {
    line.TearDown(role, [wrapped = std::make_shared<std::decay_t<Waiting>>(std::forward<Waiting>(handler))](
                            Error error, size_t) { std::move (*wrapped)(error); });
  }
  friend void beast_close_socket(WebLine& line) { line.Close(); }

 private:
  struct Streams;

  template <class Buffer, class Buffers>
  static std::vector<Buffer> ListOf(const Buffers& buffers) {
    return {boost::asio::buffer_sequence_begin(buffers), boost::asio::buffer_sequence_end(buffers)};
  }

  // Beast's handlers can't be copied, as a std::function must be.
  template <class Waiting>
  static Handler Wrap(Waiting handler) {
    return [wrapped = std::make_shared<Waiting>(std::move(handler))](Error error, size_t size) {
      std::move (*wrapped)(error, size);
    };
  }

  void Read(std::vector<boost::asio::mutable_buffer> places, Handler handler);
  void Write(std::vector<boost::asio::const_buffer> pieces, Handler handler);
  void TearDown(boost::beast::role_type role, Handler handler);

  std::unique_ptr<Streams> mStreams;
};
