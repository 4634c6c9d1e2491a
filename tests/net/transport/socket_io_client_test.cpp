/*
 * Runs the Socket.IO client against a real server in a Node program, and against hand-written
 * servers that fail or answer oddly. A client reports to an Ear, and the test polls the ear's
 * counters and texts with WaitFor. The ear is declared before its client, so it is still there
 * while the client is being destroyed. The parameterized tests repeat the same steps over
 * WebSocket and polling, or once for each fault or oddity. The servers written here speak just
 * enough HTTP and WebSocket to bring the client to the point in question.
 */
#include "net/transport/socket_io_client.h"

#include <gtest/gtest.h>
#include <openssl/sha.h>
#include <stdlib.h>

#include <atomic>
#include <filesystem>
#include <mutex>
#include <vector>

#include "model/base64.h"
#include "tests/support/loopback_server.h"
#include "tests/support/program.h"
#include "tests/support/silent_name.h"
#include "tests/support/temporary_folder.h"
#include "tests/support/wait.h"

namespace {

const char* const PEER = "tests/net/transport/socket_io_peer.mjs";

// The counters are atomic so that a test can poll them without the lock, while messages and error
// are written under the mutex.
struct Ear : SocketIoClient::Listener {
  void OnConnect() override { connects++; }
  void OnConnectFail(const std::string& text) override { End(text, fails); }
  void OnDisconnect(const std::string& text) override { End(text, disconnects); }
  void OnMessage(std::string_view text) override {
    std::lock_guard lock(mutex);
    messages.emplace_back(text);
  }

  // The text is stored before the count rises, so a test that has seen fails or disconnects change
  // finds the matching error in place.
  void End(const std::string& text, std::atomic<int>& count) {
    std::lock_guard lock(mutex);
    error = text;
    count++;
  }
  // At least count messages are enough, so a surplus one doesn't hang the wait but shows in the
  // comparison after it.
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
  // The query is percent-encoded already: the token reads "ann & co", and its ampersand would
  // split the query if it went out decoded.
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
  // Members are initialized in the order of their declaration, so the program must stand above the
  // port that is read from its first line.
  std::string port = server.ReadLine();
};

TEST_P(SocketIoClientTest, TextsTravelBothWays) {
  auto client = Connect();
  ASSERT_TRUE(WaitFor([&] { return ear.connects == 1; })) << ear.error;
  // These are texts that framing or JSON could spoil: an empty one, quotes with a backslash and a
  // line break, letters beyond ASCII with a line separator, and one of 300000 bytes.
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
  // connects has reached 1 before, so a sum of 1 means that fails is still 0: leaving after a
  // connection isn't told as a failure too.
  EXPECT_EQ(ear.connects + ear.fails, 1);
}

TEST_P(SocketIoClientTest, ABurstArrivesWholeAndInOrder) {
  auto client = Connect();
  ASSERT_TRUE(WaitFor([&] { return ear.connects == 1; })) << ear.error;
  constexpr int COUNT = 10000;
  const std::string load(150, '#');
  // The loop sends 9999 loads, and "count" itself is the 10000th message, hence the answer COUNT.
  for (int i = 1; i < COUNT; i++) client->Send(load);
  client->Send("count");
  ASSERT_TRUE(ear.WaitForMessages(1));
  EXPECT_EQ(ear.messages[0], std::to_string(COUNT));

  client->Send("burst " + std::to_string(COUNT));
  ASSERT_TRUE(ear.WaitForMessages(COUNT + 1));
  // The answer to "count" stands at index 0, so number 0 of the burst is at index 1 and 9999 at
  // index 10000.
  for (int i = 0; i < COUNT; i++) ASSERT_EQ(ear.messages[size_t(i + 1)], std::to_string(i));
}

TEST_P(SocketIoClientTest, ClosingSendsWhatIsLeftAndIsSilent) {
  auto client = Connect();
  ASSERT_TRUE(WaitFor([&] { return ear.connects == 1; })) << ear.error;
  for (int i = 0; i < 1000; i++) client->Send("#");
  // Destroying the client right after the sends must still deliver what is queued. The server
  // prints how many it got, and disconnects stays 0 because an end that the owner asks for isn't
  // reported to the listener.
  client.reset();
  EXPECT_EQ(server.ReadLine(), "left after 1000");
  EXPECT_EQ(ear.disconnects, 0);
}

TEST_P(SocketIoClientTest, ARefusedTokenIsToldWithTheServersWords) {
  auto client = Connect("token=bob");
  ASSERT_TRUE(WaitFor([&] { return ear.fails == 1; }));
  // The whole error is compared here, so the client must pass the server's words on without adding
  // to them.
  EXPECT_EQ(ear.error, "nobody we know");
  EXPECT_EQ(ear.connects, 0);
}

INSTANTIATE_TEST_SUITE_P(, SocketIoClientTest,
                         testing::Values(SocketIoTransport::WEBSOCKET, SocketIoTransport::POLLING),
                         [](const auto& info) {
                           // GoogleTest would number the cases otherwise; names may hold letters,
                           // digits and underscores.
                           return info.param == SocketIoTransport::POLLING ? "Polling" : "WebSocket";
                         });

TEST(SocketIoRefusalTest, AServerWithoutWebSocketsSaysSo) {
  Program server{{"node", PEER, "polling"}};
  Ear ear;
  // SettingsFor picks WebSocket unless told otherwise, and that is the transport refused here. The
  // search allows for words that the client puts round the server's own.
  auto client = SocketIoClient::Connect(SettingsFor("http://127.0.0.1:" + server.ReadLine()), ear);
  ASSERT_TRUE(WaitFor([&] { return ear.fails == 1; }));
  EXPECT_NE(ear.error.find("Transport unknown"), ear.error.npos) << ear.error;
}

TEST(SocketIoRefusalTest, OnlyATrustedCertificateOfThatHostWillDo) {
  const TemporaryFolder temporary;
  const std::filesystem::path folder = temporary.GetPath();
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

    // OpenSSL finds its default file of trusted certificates through this variable. It is set
    // after the stranger has failed and unset right after the two calls, so Connect must have read
    // it by the time it returns. The next round's stranger then finds the certificate unknown
    // again.
    setenv("SSL_CERT_FILE", certificate.c_str(), true);
    auto trusted = SocketIoClient::Connect(SettingsFor("https://localhost:" + port, transport), friendly);
    auto misnamed = SocketIoClient::Connect(SettingsFor("https://127.0.0.1:" + port, transport), other);
    unsetenv("SSL_CERT_FILE");
    ASSERT_TRUE(WaitFor([&] { return friendly.connects == 1; })) << friendly.error;
    EXPECT_TRUE(WaitFor([&] { return other.fails == 1; }));
    trusted->Send("safe");
    EXPECT_TRUE(friendly.WaitForMessages(1));
  }
}

struct Fault {
  const char* name;
  void (*serve)(int socket);
};
// GoogleTest finds this overload through the argument's namespace and prints the name in place of
// the struct's raw bytes.
void PrintTo(const Fault& fault, std::ostream* out) { *out << fault.name; }

struct SocketIoFaultTest : testing::TestWithParam<Fault> {};

TEST_P(SocketIoFaultTest, EndsInOneFailure) {
  LoopbackServer server(GetParam().serve);
  for (SocketIoTransport transport : {SocketIoTransport::WEBSOCKET, SocketIoTransport::POLLING}) {
    Ear ear;
    auto settings = SettingsFor(server.GetUrl(), transport);
    // Silent and Dripping never complete an answer, so this timeout is what ends them, and it has
    // to work for both transports.
    settings.connectTimeout = 700;
    auto client = SocketIoClient::Connect(settings, ear);
    ASSERT_TRUE(WaitFor([&] { return ear.fails == 1; }));
    // The client is gone before the counts are read, so a late connect or disconnect would have
    // been counted by then.
    client.reset();
    EXPECT_EQ(ear.connects + ear.disconnects, 0);
    // The query holds a token, and the repeating gateway sends the whole request back as its body.
    // An error text built from that body or from the address would give the token away.
    EXPECT_EQ(ear.error.find("token"), ear.error.npos) << ear.error;
  }
}

INSTANTIATE_TEST_SUITE_P(
    , SocketIoFaultTest,
    testing::Values(Fault{"Silent", LoopbackServer::WaitForPeer}, Fault{"Closing", [](int) {}},
                    Fault{"Dripping",
                          [](int socket) {
                            // A byte each 20 ms makes about 35 of them in 700 ms. A timeout that
                            // began anew with each byte would never run out.
                            while (LoopbackServer::Write(socket, "H"))
                              std::this_thread::sleep_for(std::chrono::milliseconds(20));
                          }},
                    Fault{"ClosingHalfWay",
                          [](int socket) {
                            LoopbackServer::ReadRequest(socket);
                            // The header promises 100 bytes and 7 follow, so the body is cut off
                            // in the middle of the opening packet.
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
                            // As HTTP this answer is complete, so only its meaning can fail:
                            // "hello" is no opening packet for polling, and a WebSocket upgrade
                            // needs status 101, not 200.
                            LoopbackServer::Write(socket,
                                                  "HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello");
                            LoopbackServer::WaitForPeer(socket);
                          }}),
    [](const auto& info) { return info.param.name; });

// ---- What a server says that speaks WebSocket, but isn't quite right

std::string Frame(const std::string& text, int head = 0x81) {
  // Builds one unmasked frame: 0x81 is a final text frame and 0x82 a final binary one. "40{}"
  // becomes 0x81, 0x04 and its four characters. Longer texts won't do, because 126 and 127 in the
  // length byte announce a wider length field and 128 sets the mask bit.
  return std::string{char(head), char(text.size())} + text;  // up to 125 bytes
}
std::string Bytes(const std::string& text) { return Frame(text, 0x82); }

// Completes the WebSocket handshake. The client's key is 16 bytes in Base64, hence 24 characters;
// with the protocol's fixed suffix it is hashed to 20 bytes, which go back in Base64. A client
// that checks the accept header would give up on another value.
void ShakeHands(int socket) {
  std::string request = LoopbackServer::ReadRequest(socket), digest(SHA_DIGEST_LENGTH, '\0');
  const std::string name = "Sec-WebSocket-Key: ";
  std::string key =
      request.substr(request.find(name) + name.size(), 24) + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
  SHA1(reinterpret_cast<const uint8_t*>(key.data()), key.size(), reinterpret_cast<uint8_t*>(digest.data()));
  LoopbackServer::Write(socket,
                        "HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
                        "Sec-WebSocket-Accept: " +
                            ToBase64(digest) + "\r\n\r\n");
}

struct Oddity {
  const char* name;
  // session is the JSON that follows the 0 of the opening packet, while frames holds finished
  // frames, to be sent right after the namespace is connected.
  std::string session, frames;
};
void PrintTo(const Oddity& oddity, std::ostream* out) { *out << oddity.name; }

class OddServerTest : public testing::TestWithParam<Oddity> {};

TEST_P(OddServerTest, IsListenedToAllTheSame) {
  LoopbackServer server([](int socket) {
    ShakeHands(socket);
    // "0" opens the session and "40" connects the default namespace. All frames go out in one
    // write, so the client may find several in a single read.
    LoopbackServer::Write(socket, Frame("0" + GetParam().session) + Frame("40{}") + GetParam().frames);
    std::this_thread::sleep_for(std::chrono::milliseconds(50));  // enough for a line that is given up at once
    LoopbackServer::Write(socket, Frame(R"(42["message","end"])"));
    LoopbackServer::WaitForPeer(socket);
  });
  Ear ear;
  auto client = SocketIoClient::Connect(SettingsFor(server.GetUrl()), ear);
  // Either outcome ends the wait, so a lost connection fails at once and with its error text.
  ASSERT_TRUE(WaitFor([&] { return ear.disconnects || !ear.messages.empty(); }));
  EXPECT_EQ(ear.disconnects, 0) << ear.error;
  // Comparing the whole list shows that nothing forged, foreign or repeated was passed on before
  // "end".
  EXPECT_EQ(ear.messages, std::vector<std::string>{"end"});
  EXPECT_EQ(ear.connects, 1);
}

// Times of -1 and -20000 would put a ping deadline in the past, and 1e300 fits no integer type;
// neither may end the line. The binary frames hold what would be an event and a closing packet if
// they were text. Packets for /other, its disconnect included, must leave the default namespace
// alone.
INSTANTIATE_TEST_SUITE_P(
    , OddServerTest,
    testing::Values(Oddity{"NegativePingTimes", R"({"pingInterval":-1,"pingTimeout":-20000})"},
                    Oddity{"HugePingTimes", R"({"pingInterval":2147483647,"pingTimeout":1e300})"},
                    Oddity{"BytesThatLookLikeText", "{}", Bytes(R"(42["message","forged"])") + Bytes("1")},
                    Oddity{"SecondConnect", "{}", Frame("40{}")},
                    Oddity{"AnotherNamespace", "{}",
                           Frame("40/other,{}") + Frame(R"(42/other,["message","x"])") + Frame("41/other,")}),
    [](const auto& info) { return info.param.name; });

TEST(SocketIoRefusalTest, ABrokenFrameEndsTheConnectionAtOnce) {
  LoopbackServer server([](int socket) {
    ShakeHands(socket);
    // 0xF1 is a final text frame with all three reserved bits set, which the protocol forbids
    // unless an extension was agreed on. The handshake above agrees on none.
    LoopbackServer::Write(socket, Frame("0{}") + Frame("40{}") + Frame("broken", 0xF1));
    LoopbackServer::WaitForPeer(socket);
  });
  Ear ear;
  auto client = SocketIoClient::Connect(SettingsFor(server.GetUrl()), ear);
  EXPECT_TRUE(WaitFor([&] { return ear.disconnects == 1; }, [] {}, 20));
}

// ---- Names

TEST(SocketIoNameTest, ASilentNameServerHoldsUpNoOtherName) {
  auto start = std::chrono::steady_clock::now();
  Program server{{"node", PEER}};
  Ear silent, heard;
  // The silent name is asked for first, so lookups that wait in one queue would hold up localhost
  // behind it. The limit of half the SILENCE below tells the two apart.
  auto lost = SocketIoClient::Connect(SettingsFor(std::string("http://") + SILENT_NAME), silent);
  auto client = SocketIoClient::Connect(SettingsFor("http://localhost:" + server.ReadLine()), heard);
  ASSERT_TRUE(WaitFor([&] { return heard.connects + heard.fails > 0; }));
  EXPECT_EQ(heard.connects, 1) << heard.error;
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(SILENCE / 2));
}

TEST(SocketIoNameTest, NorTheEndOfTheProgram) {
  // This style runs the test program anew for the child, where a plain fork would carry over the
  // calling thread alone and none of the client's others.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  auto start = std::chrono::steady_clock::now();
  // The attempt is given up after 100 ms, when the lookup may still be under way. Destroying the
  // client and leaving the program must both get past it.
  EXPECT_EXIT(
      {
        Ear ear;
        auto settings = SettingsFor(std::string("http://") + SILENT_NAME);
        settings.connectTimeout = 100;
        auto client = SocketIoClient::Connect(settings, ear);
        WaitFor([&] { return ear.fails == 1; });
        client.reset();
        exit(0);
      },
      testing::ExitedWithCode(0), "");
  // The time covers the child's whole life, so an exit that waited for the lookup would show here.
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(SILENCE / 2));
}

TEST(SocketIoRefusalTest, NobodyListening) {
  Ear ear;
  auto client = SocketIoClient::Connect(
      SettingsFor("http://127.0.0.1:" + std::to_string(LoopbackServer::FindClosedPort())), ear);
  ASSERT_TRUE(WaitFor([&] { return ear.fails == 1; }));
}

}  // namespace
