/*
 * Tests the UDP host with a server and players in one process, over loopback. An Ear on each side
 * notes what its end hears, and the test thread polls the ears. Where the line has to be slow,
 * lossy or dead, the player connects to the port of a UdpRelay that stands before the server, and
 * SetLine changes the line while the connection lives. The fixture starts a fresh server for each
 * test, and the players are made by the tests themselves.
 */
#include "net/transport/udp_host.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <mutex>
#include <random>
#include <vector>

#include "model/socket_rows.h"
#include "net/transport/udp_relay.h"
#include "tests/support/wait.h"

namespace {

// Remembers what an end hears. A server answers nothing by itself.
struct Ear : UdpHost::Listener {
  void OnPeerConnected(UdpHost::Peer peer) override {
    lastPeer = peer;
    connects++;
  }
  void OnPeerDisconnected(UdpHost::Peer, const GameSocketDisconnectInfo& disconnectInfo) override {
    std::lock_guard lock(mutex);
    // The reason is stored before the count rises, so a test that sees the new count reads the
    // matching info.
    info = disconnectInfo;
    disconnects++;
  }
  void OnReceive(UdpHost::Peer, std::string_view message) override {
    {
      std::lock_guard lock(mutex);
      messages.emplace_back(message);
    }
    // The lock is released by now, so the test can count messages while this call holds up the
    // delivery of the next ones.
    if (message == "sleep") std::this_thread::sleep_for(std::chrono::milliseconds(1200));
  }
  void OnLatencyUpdated(UdpHost::Peer, int milliseconds) override { latency = milliseconds; }

  size_t GetCount() {
    std::lock_guard lock(mutex);
    return messages.size();
  }

  std::string GetLast() {
    std::lock_guard lock(mutex);
    return messages.empty() ? "" : messages.back();
  }

  std::mutex mutex;
  std::vector<std::string> messages;
  GameSocketDisconnectInfo info;
  // latency starts at -1 because 0 is a possible measurement on loopback; a value of 0 or more
  // means that a ping has come back.
  std::atomic<int> connects{0}, disconnects{0}, lastPeer{0}, latency{-1};
};

struct UdpHostTest : testing::Test {
  static UdpHost::Settings MakeSettings(const std::string& key = "open") {
    return {
        .key = key, .connectTimeout = 2000, .latencyInterval = 50, .mostPeers = 4, .isOnLoopbackOnly = true};
  }
  std::unique_ptr<UdpHost> Connect(int port, const std::string& key = "open") {
    return UdpHost::Connect("127.0.0.1", port, MakeSettings(key), playerEar);
  }

  // The ears stand above the server because members are destroyed in reverse order, so the server
  // is gone before the ear it reports to. Port 0 lets the system choose a free port, which GetPort
  // tells.
  Ear serverEar, playerEar;
  std::unique_ptr<UdpHost> server = UdpHost::Listen(0, MakeSettings(), serverEar);
};

// Adds 0 to 39 dots, so lengths vary along with the contents: 40 stays "40", 41 becomes "41." and
// 79 gets 39 dots.
std::string Numbered(int number) { return std::to_string(number) + std::string(size_t(number % 40), '.'); }

TEST_F(UdpHostTest, TheRightKeyOpensAndTheWrongOneDoesNot) {
  auto stranger = Connect(server->GetPort(), "sesame");
  ASSERT_TRUE(WaitFor([&] { return playerEar.disconnects == 1; }));
  EXPECT_EQ(playerEar.info.reason, DisconnectReason::REJECTED);
  EXPECT_EQ(serverEar.connects + serverEar.disconnects, 0);

  auto player = Connect(server->GetPort());
  // Both players report to playerEar, so connects == 1 also means that the stranger wasn't counted
  // as connected.
  ASSERT_TRUE(WaitFor([&] { return playerEar.connects == 1 && playerEar.latency >= 0; }));
  player.reset();  // says good-bye
  ASSERT_TRUE(WaitFor([&] { return serverEar.disconnects == 1; }));
  EXPECT_EQ(serverEar.info.reason, DisconnectReason::REMOTE_CLOSED);
}

TEST_F(UdpHostTest, AClosingServerGetsItsLastWordsThrough) {
  auto player = Connect(server->GetPort());
  ASSERT_TRUE(WaitFor([&] { return serverEar.connects == 1; }));
  for (int i = 0; i < 100; i++)
    server->Send(serverEar.lastPeer, Numbered(i), DeliveryMethod::RELIABLE_ORDERED);
  // Up to 100 messages may still be on their way at this call. They have to arrive before the end
  // does, and the text reaches the player as additionalData.
  server->Disconnect(serverEar.lastPeer, "match over");
  ASSERT_TRUE(WaitFor([&] { return playerEar.disconnects == 1 && serverEar.disconnects == 1; }));
  EXPECT_EQ(playerEar.GetCount(), 100u);
  EXPECT_EQ(playerEar.info.reason, DisconnectReason::REMOTE_CLOSED);
  EXPECT_EQ(playerEar.info.additionalData, "match over");
}

// Each way, over a line that loses a datagram in seven.
TEST_F(UdpHostTest, ABadLineLosesNothingReliable) {
  UdpRelay relay("127.0.0.1", server->GetPort(), {.loss = 0.15f});
  auto player = Connect(relay.GetPort());
  ASSERT_TRUE(WaitFor([&] { return playerEar.connects == 1; }));
  constexpr int COUNT = 10000;
  std::string large(300000, ' ');
  // The fixed seed gives the same bytes in each run.
  std::mt19937 random(1);
  for (char& c : large) c = char(random());
  for (int i = 0; i < COUNT; i++) {
    player->SendToServer(Numbered(i), DeliveryMethod::RELIABLE_ORDERED);
    // This makes 100 messages towards the player, and large is the 101st, so a count above COUNT /
    // 100 below means that all have come.
    if (i % 100 == 0) server->Send(serverEar.lastPeer, Numbered(i), DeliveryMethod::RELIABLE_UNORDERED);
  }
  server->Send(serverEar.lastPeer, large, DeliveryMethod::RELIABLE_UNORDERED);
  ASSERT_TRUE(WaitFor([&] { return serverEar.GetCount() >= COUNT && playerEar.GetCount() > COUNT / 100; },
                      [] {}, 60));
  for (int i = 0; i < COUNT; i++) ASSERT_EQ(serverEar.messages[size_t(i)], Numbered(i));
  // Comparing to a bool keeps a failure from printing 300000 random bytes.
  EXPECT_EQ(playerEar.messages.back() == large, true);
  EXPECT_EQ(serverEar.disconnects + playerEar.disconnects, 0);
}

TEST_F(UdpHostTest, UnreliableMessagesAreNeverDoubledAndSequencedOnesNeverStepBack) {
  UdpRelay relay("127.0.0.1", server->GetPort(), {.loss = 0.15f});
  auto player = Connect(relay.GetPort());
  ASSERT_TRUE(WaitFor([&] { return playerEar.connects == 1; }));
  constexpr int COUNT = 300;
  for (int i = 0; i < COUNT; i++) {
    // Starting at 1000 keeps the numbers at four digits, 1000 to 1299, so that order as text is
    // order by number.
    player->SendToServer("u" + std::to_string(1000 + i), DeliveryMethod::UNRELIABLE);
    player->SendToServer("s" + std::to_string(1000 + i), DeliveryMethod::SEQUENCED);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  // Only a reliable message can mark the end, since the last of the other kinds may be lost.
  player->SendToServer("end", DeliveryMethod::RELIABLE_ORDERED);
  ASSERT_TRUE(WaitFor([&] { return serverEar.GetLast() == "end"; }));
  std::vector<std::string> unreliable, sequenced;
  for (const std::string& message : serverEar.messages) {
    if (message != "end") (message[0] == 'u' ? unreliable : sequenced).push_back(message);
  }
  // At a loss of 0.15 about 255 of 300 should get through, well above the 150 asked for.
  EXPECT_GT(unreliable.size(), COUNT / 2u);
  EXPECT_GT(sequenced.size(), COUNT / 2u);
  EXPECT_LT(unreliable.size() + sequenced.size(), 2u * COUNT) << "the relay lost nothing";
  EXPECT_TRUE(std::is_sorted(sequenced.begin(), sequenced.end()));
  std::sort(unreliable.begin(), unreliable.end());
  // unique drops only neighbours that are equal, hence the sort before it. It returns the end when
  // there was nothing to drop.
  EXPECT_EQ(std::unique(unreliable.begin(), unreliable.end()), unreliable.end());
}

TEST_F(UdpHostTest, SilenceEndsAPlayersConnectionInTime) {
  UdpRelay relay("127.0.0.1", server->GetPort(), {});
  UdpHost::Settings settings = MakeSettings();
  settings.silenceTimeout = 1500;
  auto player = UdpHost::Connect("127.0.0.1", relay.GetPort(), settings, playerEar);
  ASSERT_TRUE(WaitFor([&] { return playerEar.connects == 1; }));
  // This pause is longer than the 500 ms allowed below, so the check can pass only if something
  // was heard meanwhile.
  std::this_thread::sleep_for(std::chrono::milliseconds(600));
  EXPECT_LT(player->GetSilence(), 500) << "pings come and go";
  relay.SetLine({.loss = 1});
  const auto start = std::chrono::steady_clock::now();
  ASSERT_TRUE(WaitFor([&] { return playerEar.disconnects == 1; }));
  EXPECT_EQ(playerEar.info.reason, DisconnectReason::TIMEOUT);
  // Silence counts from the last datagram heard, which came at about the time the line died. That
  // makes 1500 ms, with 300 ms to spare.
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(1800));
  EXPECT_GE(player->GetSilence(), settings.silenceTimeout);
}

// A phone stops a game that isn't seen. What has arrived by then is read, and says nothing of the line.
TEST_F(UdpHostTest, AfterAStopTheLineHasASecondToSpeak) {
  for (const bool isLineDead : {false, true}) {
    UdpRelay relay("127.0.0.1", server->GetPort(), {});
    Ear ear;
    // serverEar lives through both rounds, so the wait is for one connection more than before, not
    // for a fixed number.
    const int known = serverEar.connects;
    auto player = UdpHost::Connect("127.0.0.1", relay.GetPort(), MakeSettings(), ear);
    ASSERT_TRUE(WaitFor([&] { return serverEar.connects > known; }));
    server->Send(serverEar.lastPeer, "sleep", DeliveryMethod::RELIABLE_ORDERED);
    ASSERT_TRUE(WaitFor([&] { return ear.GetCount() == 1; }));
    const auto start = std::chrono::steady_clock::now();
    server->Send(serverEar.lastPeer, "meanwhile", DeliveryMethod::RELIABLE_ORDERED);
    // "meanwhile" gets 100 ms to reach the player's side before the line may die, so it is waiting
    // there when the ear wakes.
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    if (isLineDead) relay.SetLine({.loss = 1});
    // Counted from start, the ear wakes at about 1200 ms and the line's second ends at about 2200.
    // At 2600 the dead line must have ended the connection and the living one must not.
    std::this_thread::sleep_until(start + std::chrono::milliseconds(2600));
    EXPECT_EQ(ear.GetLast(), "meanwhile");
    EXPECT_EQ(ear.disconnects, int(isLineDead));
  }
}

TEST_F(UdpHostTest, APingTellsHowSlowTheLineIsNow) {
  UdpRelay relay("127.0.0.1", server->GetPort(), {.minLatency = 60, .maxLatency = 80});
  auto player = Connect(relay.GetPort());
  // 60 ms or more each way makes a round trip of at least 120, so latency is the whole trip and
  // not half of it. Falling below 60 afterwards shows that old measurements don't hold the value
  // up.
  ASSERT_TRUE(WaitFor([&] { return playerEar.latency >= 120; }));
  relay.SetLine({});
  EXPECT_TRUE(WaitFor([&] { return playerEar.latency < 60; }));
}

TEST_F(UdpHostTest, ConnectingToNobodyFailsInTime) {
  // A relay that loses everything swallows the attempt without a sign, whereas a closed port could
  // be answered with an ICMP error.
  UdpRelay nobody("127.0.0.1", 1, {.loss = 1});
  auto player = Connect(nobody.GetPort());
  ASSERT_TRUE(WaitFor([&] { return playerEar.disconnects == 1; }));
  EXPECT_EQ(playerEar.info.reason, DisconnectReason::CONNECTION_FAILED);
  EXPECT_EQ(playerEar.connects, 0);

  // A name that can't be resolved is told through the listener too. The ear is the same as before,
  // so this is its second disconnect.
  auto lost = UdpHost::Connect("no such host", 1, MakeSettings(), playerEar);
  ASSERT_TRUE(WaitFor([&] { return playerEar.disconnects == 2; }));
  EXPECT_EQ(playerEar.info.reason, DisconnectReason::UNKNOWN_HOST);
}

TEST_F(UdpHostTest, GarbageDisturbsNobody) {
  auto player = Connect(server->GetPort());
  ASSERT_TRUE(WaitFor([&] { return serverEar.connects == 1; }));
  int noise = socket(AF_INET, SOCK_DGRAM, 0);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(uint16_t(server->GetPort()));
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  std::mt19937 random(7);
  for (int i = 0; i < 3000; i++) {
    // Sizes run from 0 to 1499 bytes; UDP allows empty datagrams, so they are part of the noise.
    std::string datagram(random() % 1500, ' ');
    for (char& c : datagram) c = char(random());
    sendto(noise, datagram.data(), datagram.size(), 0, reinterpret_cast<sockaddr*>(&address), sizeof address);
  }
  close(noise);
  player->SendToServer("still here", DeliveryMethod::RELIABLE_ORDERED);
  ASSERT_TRUE(WaitFor([&] { return serverEar.GetCount() == 1; }));
  EXPECT_EQ(serverEar.messages[0], "still here");
  // The count is still 1, so none of the noise opened a connection, and the message above shows
  // that the player's own has survived it.
  EXPECT_EQ(serverEar.connects, 1);
}

}  // namespace
