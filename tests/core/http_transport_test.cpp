#include "core/device/http_transport.h"

#include <gtest/gtest.h>
#include <stdlib.h>

#include <future>

#include "model/api_types.h"
#include "tests/support/loopback_server.h"
#include "tests/support/program.h"
#include "tests/support/silent_name.h"
#include "tests/support/temporary_folder.h"

namespace {

using Server = LoopbackServer;

HttpCall PostTo(const std::string& url) {
  HttpCall call;
  call.url = url;
  call.method = HttpMethodType::POST;
  call.headers = {{"authorization", "abc"}};
  call.body = "ping";
  return call;
}

HttpAnswer Call(HttpTransport& transport, HttpCall call) {
  std::promise<HttpAnswer> answer;
  transport.Start(std::move(call), [&](HttpAnswer given) { answer.set_value(std::move(given)); });
  return answer.get_future().get();
}

TEST(HttpTransportTest, CarriesACallAndItsAnswer) {
  std::string request;
  Server server([&](int socket) {
    request = Server::ReadRequest(socket);
    Server::Write(socket, "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\npong");
  });
  HttpAnswer answer = Call(*MakeHttpTransport(), PostTo(server.GetUrl() + "/a/b?c=d"));
  EXPECT_EQ(answer.state, HttpRequestState::FINISHED);
  EXPECT_EQ(answer.statusCode, 404);
  EXPECT_EQ(answer.body, "pong");
  EXPECT_TRUE(request.starts_with("POST /a/b?c=d HTTP/1.1\r\n")) << request;
  EXPECT_NE(request.find("\r\nauthorization: abc\r\n"), request.npos);
  EXPECT_TRUE(request.ends_with("\r\n\r\nping"));
}

TEST(HttpTransportTest, UnpacksWhatComesPacked) {
  const uint8_t packed[] = {
      0x1f, 0x8b, 0x08, 0x00, 0x00, 0x00, 0x00, 0x00, 0x02, 0x03, 0xab, 0xa8,
      0xc0, 0x0e, 0x00, 0x92, 0x2a, 0x6b, 0xa7, 0x18, 0x00, 0x00, 0x00};  // 24 times an x
  Server server([&](int socket) {
    if (Server::ReadRequest(socket).find("gzip") == std::string::npos) return;
    const std::string head = "HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: ";
    Server::Write(socket, head + std::to_string(sizeof(packed)) + "\r\n\r\n" +
                              std::string(std::begin(packed), std::end(packed)));
  });
  EXPECT_EQ(Call(*MakeHttpTransport(), PostTo(server.GetUrl())).body, std::string(24, 'x'));
}

struct Fault {
  const char* name;
  void (*serve)(int socket);
  HttpRequestState expected;
  const char* scheme = "http";
};
void PrintTo(const Fault& fault, std::ostream* out) { *out << fault.name; }

class FaultyServerTest : public testing::TestWithParam<Fault> {};

TEST_P(FaultyServerTest, EndsTheCallInTime) {
  Server server(GetParam().serve);
  HttpCall call = PostTo(server.GetUrl(GetParam().scheme));
  call.connectTimeout = 700;
  call.timeout = 1000;
  call.longestAnswer = 1000;
  HttpAnswer answer = Call(*MakeHttpTransport(), std::move(call));
  EXPECT_EQ(answer.state, GetParam().expected) << answer.error;
  EXPECT_EQ(answer.body, "") << "an answer is whole or none";
  EXPECT_NE(answer.error, "");
}

const std::string HEAD = "HTTP/1.1 200 OK\r\nContent-Length: 100000\r\n\r\n";

INSTANTIATE_TEST_SUITE_P(, FaultyServerTest,
                         testing::Values(Fault{"Silent", Server::WaitForPeer, HttpRequestState::TIMED_OUT},
                                         Fault{"SilentBeforeTheCallCanBeSent", Server::WaitForPeer,
                                               HttpRequestState::CONNECTION_TIMED_OUT, "https"},
                                         Fault{"Dripping",
                                               [](int socket) {
                                                 Server::Write(socket, HEAD);
                                                 while (Server::Write(socket, "x"))
                                                   std::this_thread::sleep_for(std::chrono::milliseconds(20));
                                               },
                                               HttpRequestState::TIMED_OUT},
                                         Fault{"Closing", [](int) {}, HttpRequestState::ERROR},
                                         Fault{"ClosingHalfWay",
                                               [](int socket) {
                                                 Server::ReadRequest(socket);
                                                 Server::Write(socket, HEAD + "half");
                                               },
                                               HttpRequestState::ERROR},
                                         Fault{"TooLong",
                                               [](int socket) {
                                                 Server::ReadRequest(socket);
                                                 Server::Write(socket, HEAD + std::string(2000, 'x'));
                                                 Server::WaitForPeer(socket);
                                               },
                                               HttpRequestState::ERROR}),
                         [](const auto& info) { return info.param.name; });

TEST(HttpTransportTest, TellsThatNobodyListens) {
  std::string url = "http://127.0.0.1:" + std::to_string(Server::FindClosedPort());
  EXPECT_EQ(Call(*MakeHttpTransport(), PostTo(url)).state, HttpRequestState::ERROR);
}

TEST(HttpTransportTest, TrustsWhomTheNamedFileTrusts) {
  const TemporaryFolder folder;
  const std::string certificate = folder.GetPath() + "/certificate.pem", key = folder.GetPath() + "/key.pem";
  ASSERT_EQ(system(("openssl req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=localhost -addext "
                    "subjectAltName=DNS:localhost -keyout " +
                    key + " -out " + certificate + " 2>/dev/null")
                       .c_str()),
            0);
  Program server{{"node", "-e", R"(
      const [cert, key] = process.argv.slice(1).map((file) => require('fs').readFileSync(file));
      const server = require('https').createServer({ cert, key }, (request, response) => response.end('pong'));
      server.listen(0, '127.0.0.1', () => console.log(server.address().port));
      process.stdin.on('end', () => process.exit()).resume();)",
                  certificate, key}};
  const std::string url = "https://localhost:" + server.ReadLine();
  const std::string refusal = Call(*MakeHttpTransport(), PostTo(url)).error;
  EXPECT_NE(refusal, "");
  setenv("SSL_CERT_FILE", "/missing.pem", true);  // changes nothing
  EXPECT_EQ(Call(*MakeHttpTransport(), PostTo(url)).error, refusal);
  setenv("SSL_CERT_FILE", certificate.c_str(), true);
  const HttpAnswer answer = Call(*MakeHttpTransport(), PostTo(url));
  unsetenv("SSL_CERT_FILE");
  EXPECT_EQ(answer.body, "pong") << answer.error;
}

TEST(HttpTransportTest, AnAbortedCallIsSilentAndOthersGoOn) {
  Server server([&](int socket) {
    bool isSlow = Server::ReadRequest(socket).starts_with("POST /slow");
    if (isSlow) return Server::WaitForPeer(socket);
    Server::Write(socket, "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
  });
  auto transport = MakeHttpTransport();
  bool isHeard = false;
  HttpCall slow = PostTo(server.GetUrl() + "/slow");
  int64_t id = transport->Start(slow, [&](HttpAnswer) { isHeard = true; });
  transport->Start(slow, [&](HttpAnswer) { isHeard = true; });
  transport->Abort(id);
  EXPECT_EQ(Call(*transport, PostTo(server.GetUrl() + "/quick")).statusCode, 200);
  transport.reset();  // ends the second without waiting for it
  EXPECT_FALSE(isHeard);
}

TEST(HttpTransportTest, ASilentNameServerHoldsUpNothingElse) {
  auto start = std::chrono::steady_clock::now();
  Server server([&](int socket) {
    Server::ReadRequest(socket);
    Server::Write(socket, "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
  });
  auto transport = MakeHttpTransport();
  HttpCall lost = PostTo(std::string("http://") + SILENT_NAME);
  lost.connectTimeout = 100;
  EXPECT_EQ(Call(*transport, lost).state, HttpRequestState::CONNECTION_TIMED_OUT);
  lost.connectTimeout = 60000;
  transport->Start(lost, [](HttpAnswer) {});
  EXPECT_EQ(Call(*transport, PostTo(server.GetUrl())).statusCode, 200);
  transport.reset();
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(SILENCE / 2));
}

}  // namespace
