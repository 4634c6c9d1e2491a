#include "net/transport/socket_io_client.h"

#include <gtest/gtest.h>
#include <stdlib.h>

#include <atomic>
#include <filesystem>
#include <mutex>
#include <vector>

#include "tests/support/loopback_server.h"
#include "tests/support/program.h"
#include "tests/support/wait.h"

namespace {

const char* const PEER = "tests/net/transport/socket_io_peer.mjs";

struct Ear : SocketIoClient::Listener {
  void OnConnect() override { connects++; }
  void OnConnectFail(const std::string& text) override { End(text, fails); }
  void OnDisconnect(const std::string& text) override { End(text, disconnects); }
  void OnMessage(std::string_view text) override {
    std::lock_guard lock(mutex);
    messages.emplace_back(text);
  }

  void End(const std::string& text, std::atomic<int>& count) {
    std::lock_guard lock(mutex);
    error = text;
    count++;
  }
  bool WaitForMessages(size_t count) {
    return WaitFor([&] {
      std::lock_guard lock(mutex);
      return messages.size() >= count;
    });
  }

  std::mutex mutex;
  std::vector<std::string> messages;
  std::string error;
  std::atomic<int> connects{0}, fails{0}, disconnects{0};
};

SocketIoClient::Settings SettingsFor(const std::string& url,
                                     SocketIoTransport transport = SocketIoTransport::WEBSOCKET) {
  return {.url = url, .query = "token=ann%20%26%20co", .transport = transport, .connectTimeout = 5000};
}

// Both transports against the real server.
struct SocketIoClientTest : testing::TestWithParam<SocketIoTransport> {
  std::unique_ptr<SocketIoClient> Connect(const std::string& query = "token=ann%20%26%20co") {
    auto settings = SettingsFor("http://127.0.0.1:" + port, GetParam());
    settings.query = query;
    return SocketIoClient::Connect(settings, ear);
  }

  Ear ear;
  Program server{{"node", PEER}};
  std::string port = server.ReadLine();
};

TEST_P(SocketIoClientTest, TextsTravelBothWays) {
  auto client = Connect();
  ASSERT_TRUE(WaitFor([&] { return ear.connects == 1; })) << ear.error;
  const std::vector<std::string> texts = {"plain", "", "\"quoted\" \\ [1,2]\n", "Straße \u2028 ⚽",
                                          std::string(300000, 'x')};
  for (const std::string& text : texts) client->Send(text);
  ASSERT_TRUE(ear.WaitForMessages(texts.size()));
  EXPECT_EQ(ear.messages, texts);

  client->Send("nonsense");
  ASSERT_TRUE(ear.WaitForMessages(texts.size() + 1));
  EXPECT_EQ(ear.messages.back(), "end of nonsense");

  client->Send("leave");
  ASSERT_TRUE(WaitFor([&] { return ear.disconnects == 1; }));
  EXPECT_EQ(ear.connects + ear.fails, 1);
}

TEST_P(SocketIoClientTest, ABurstArrivesWholeAndInOrder) {
  auto client = Connect();
  ASSERT_TRUE(WaitFor([&] { return ear.connects == 1; })) << ear.error;
  constexpr int COUNT = 10000;
  const std::string load(150, '#');
  for (int i = 1; i < COUNT; i++) client->Send(load);
  client->Send("count");
  ASSERT_TRUE(ear.WaitForMessages(1));
  EXPECT_EQ(ear.messages[0], std::to_string(COUNT));

  client->Send("burst " + std::to_string(COUNT));
  ASSERT_TRUE(ear.WaitForMessages(COUNT + 1));
  for (int i = 0; i < COUNT; i++) ASSERT_EQ(ear.messages[size_t(i + 1)], std::to_string(i));
}

TEST_P(SocketIoClientTest, ClosingSendsWhatIsLeftAndIsSilent) {
  auto client = Connect();
  ASSERT_TRUE(WaitFor([&] { return ear.connects == 1; })) << ear.error;
  for (int i = 0; i < 1000; i++) client->Send("#");
  client.reset();
  EXPECT_EQ(server.ReadLine(), "left after 1000");
  EXPECT_EQ(ear.disconnects, 0);
}

TEST_P(SocketIoClientTest, ARefusedTokenIsToldWithTheServersWords) {
  auto client = Connect("token=bob");
  ASSERT_TRUE(WaitFor([&] { return ear.fails == 1; }));
  EXPECT_EQ(ear.error, "nobody we know");
  EXPECT_EQ(ear.connects, 0);
}

INSTANTIATE_TEST_SUITE_P(, SocketIoClientTest,
                         testing::Values(SocketIoTransport::WEBSOCKET, SocketIoTransport::POLLING),
                         [](const auto& info) {
                           return info.param == SocketIoTransport::POLLING ? "Polling" : "WebSocket";
                         });

TEST(SocketIoRefusalTest, AServerWithoutWebSocketsSaysSo) {
  Program server{{"node", PEER, "polling"}};
  Ear ear;
  auto client = SocketIoClient::Connect(SettingsFor("http://127.0.0.1:" + server.ReadLine()), ear);
  ASSERT_TRUE(WaitFor([&] { return ear.fails == 1; }));
  EXPECT_NE(ear.error.find("Transport unknown"), ear.error.npos) << ear.error;
}

TEST(SocketIoRefusalTest, OnlyATrustedCertificateOfThatHostWillDo) {
  auto folder = std::filesystem::temp_directory_path() / ("certificate" + std::to_string(getpid()));
  std::filesystem::create_directory(folder);
  std::string certificate = folder / "certificate.pem", key = folder / "key.pem";
  ASSERT_EQ(system(("openssl req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=localhost -addext "
                    "subjectAltName=DNS:localhost -keyout " +
                    key + " -out " + certificate + " 2>/dev/null")
                       .c_str()),
            0);
  Program server{{"node", PEER, "", certificate, key}};
  std::string port = server.ReadLine();
  for (SocketIoTransport transport : {SocketIoTransport::WEBSOCKET, SocketIoTransport::POLLING}) {
    Ear stranger, other, friendly;
    auto untrusted = SocketIoClient::Connect(SettingsFor("https://localhost:" + port, transport), stranger);
    ASSERT_TRUE(WaitFor([&] { return stranger.fails == 1; }));
    EXPECT_NE(stranger.error.find("certificate verify failed"), stranger.error.npos) << stranger.error;

    setenv("SSL_CERT_FILE", certificate.c_str(), true);
    auto trusted = SocketIoClient::Connect(SettingsFor("https://localhost:" + port, transport), friendly);
    auto misnamed = SocketIoClient::Connect(SettingsFor("https://127.0.0.1:" + port, transport), other);
    unsetenv("SSL_CERT_FILE");
    ASSERT_TRUE(WaitFor([&] { return friendly.connects == 1; })) << friendly.error;
    EXPECT_TRUE(WaitFor([&] { return other.fails == 1; }));
    trusted->Send("safe");
    EXPECT_TRUE(friendly.WaitForMessages(1));
  }
  std::filesystem::remove_all(folder);
}

struct Fault {
  const char* name;
  void (*serve)(int socket);
};
void PrintTo(const Fault& fault, std::ostream* out) { *out << fault.name; }

struct SocketIoFaultTest : testing::TestWithParam<Fault> {};

TEST_P(SocketIoFaultTest, EndsInOneFailure) {
  LoopbackServer server(GetParam().serve);
  for (SocketIoTransport transport : {SocketIoTransport::WEBSOCKET, SocketIoTransport::POLLING}) {
    Ear ear;
    auto settings = SettingsFor(server.GetUrl(), transport);
    settings.connectTimeout = 700;
    auto client = SocketIoClient::Connect(settings, ear);
    ASSERT_TRUE(WaitFor([&] { return ear.fails == 1; }));
    client.reset();
    EXPECT_EQ(ear.connects + ear.disconnects, 0);
    EXPECT_EQ(ear.error.find("token"), ear.error.npos) << ear.error;
  }
}

INSTANTIATE_TEST_SUITE_P(
    , SocketIoFaultTest,
    testing::Values(Fault{"Silent", LoopbackServer::WaitForPeer}, Fault{"Closing", [](int) {}},
                    Fault{"Dripping",
                          [](int socket) {
                            while (LoopbackServer::Write(socket, "H"))
                              std::this_thread::sleep_for(std::chrono::milliseconds(20));
                          }},
                    Fault{"ClosingHalfWay",
                          [](int socket) {
                            LoopbackServer::ReadRequest(socket);
                            LoopbackServer::Write(socket,
                                                  "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n0{\"sid\"");
                          }},
                    Fault{"GatewayThatRepeatsTheAddress",
                          [](int socket) {
                            std::string request = LoopbackServer::ReadRequest(socket);
                            LoopbackServer::Write(socket, "HTTP/1.1 502 Bad Gateway\r\nContent-Length: " +
                                                              std::to_string(request.size()) + "\r\n\r\n" +
                                                              request);
                            LoopbackServer::WaitForPeer(socket);
                          }},
                    Fault{"AnotherProtocol",
                          [](int socket) {
                            LoopbackServer::ReadRequest(socket);
                            LoopbackServer::Write(socket,
                                                  "HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello");
                            LoopbackServer::WaitForPeer(socket);
                          }}),
    [](const auto& info) { return info.param.name; });

TEST(SocketIoRefusalTest, NobodyListening) {
  Ear ear;
  auto client = SocketIoClient::Connect(
      SettingsFor("http://127.0.0.1:" + std::to_string(LoopbackServer::FindClosedPort())), ear);
  ASSERT_TRUE(WaitFor([&] { return ear.fails == 1; }));
}

}  // namespace
