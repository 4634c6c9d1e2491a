/*
 * Runs GameSocketManager against UDP servers on the loopback address. Server plays the other end
 * and collects what it receives, while Player writes the events it hears into a string of notes
 * that the tests compare. Network work goes on outside the frames, but listeners are called as
 * frames run, so the helpers turn Loop::Frame while they wait. Tests that need a working
 * connection begin with the fixture's Connect, which leaves the notes empty.
 */
#include "net/game_socket_manager.h"

#include <gtest/gtest.h>

#include "core/controller/ears.h"
#include "core/controller/listeners.h"
#include "core/device/main_thread.h"
#include "core/device/project_settings.h"
#include "engine/loop.h"
#include "model/game_socket_types.h"
#include "model/match/messages.h"
#include "model/match/tick_records.h"
#include "net/net_utils.h"
#include "tests/support/wait.h"

namespace {

struct Player : BaseController, GameSocketListener {
  void OnGameSocketConnect() override { Note("connect"); }
  void OnGameSocketConnectFail(const GameSocketDisconnectInfo&) override { Note("fail"); }
  void OnGameSocketDisconnect(const GameSocketDisconnectInfo& disconnectInfo) override {
    Note("disconnect " + disconnectInfo.additionalData);
  }
  void Hear(Ears& on) override {
    // Takes the base class, so whatever message arrives is noted by the name of its row, such as
    // SHOUT.
    on([this](const BaseGameSocketData& data) { Note(data.GetDataType()->name); });
  }
  // Joined by single spaces with none in front, so a whole sequence can be compared as one text.
  void Note(const std::string& what) { notes += (notes.empty() ? "" : " ") + what; }
  std::string notes;
};
REGISTER(Player, BaseController);

// A game server that remembers what it was sent.
struct Server : UdpHost::Listener {
  // The key decides whether a game can connect, and the default is the one the manager uses; the
  // cipher below is separate and covers the messages. Port 0 lets the system choose, so several
  // servers can run side by side.
  explicit Server(const std::string& key = ProjectSettings::GetGameSocketSecretKey()) {
    UdpHost::Settings settings;
    settings.key = key;
    settings.isOnLoopbackOnly = true;
    host = UdpHost::Listen(0, settings, *this);
  }
  void OnPeerConnected(UdpHost::Peer connected) override { peer = connected; }
  void OnPeerDisconnected(UdpHost::Peer, const GameSocketDisconnectInfo&) override { peer = 0; }
  void OnReceive(UdpHost::Peer, std::string_view message) override {
    auto data = ReadGameSocketData(message, &cipher);
    // The test reads the list while the host delivers, so both sides take the lock.
    std::lock_guard lock(mutex);
    received.push_back(data);
  }
  void Send(const BaseGameSocketData& data) {
    host->Send(peer, data.ToByteArray(&cipher), data.GetDataType()->deliveryMethod);
  }
  size_t GetReceivedCount() {
    std::lock_guard lock(mutex);
    return received.size();
  }

  SecurityHelper cipher{ProjectSettings::API_ENCRYPTION_SECRET_KEY};
  // 0 stands for no peer. Atomic, because the tests poll it while the host's callbacks set it.
  std::atomic<int> peer{0};
  std::mutex mutex;
  std::vector<Ref<BaseGameSocketData>> received;
  // Declared last and so destroyed first, while the mutex, list and cipher that its callbacks use
  // still exist.
  std::unique_ptr<UdpHost> host;
};

struct GameSocketManagerTest : testing::Test {
  GameSocketManagerTest() {
    ProjectSettings::Load("settings/local.conf");
    MainThread::InitSingleton();
    manager = &GameSocketManager::InitSingleton();
    player = &Node::Create("Player").AddComponent<Player>();
  }
  // These switches are static and would carry over into the next test. Servers are locals of the
  // test body, so they are gone before this runs.
  ~GameSocketManagerTest() override {
    ProjectSettings::NETWORK_STATISTICS_LOG_ENABLED = false;
    Loop::Shutdown();
    L::sIsRecordEnabled = [] { return false; };
  }
  // The two ends learn of the connection at different moments, so both are awaited before anything
  // is sent. A failed ASSERT leaves only this helper, not the test.
  void Connect(Server& server) {
    manager->Connect("127.0.0.1", server.host->GetPort());
    ASSERT_TRUE(WaitForNotes("connect"));
    ASSERT_TRUE(WaitFor([&] { return server.peer != 0; }));
    player->notes.clear();
  }
  static void Wait(float seconds) {  // of game time
    for (float passed = 0; passed < seconds; passed += 0.1F) Loop::Frame(0.1F);
  }
  // Waits for the exact text, so one note too many keeps it from matching and the wait fails.
  bool WaitForNotes(const std::string& notes) {
    return WaitFor([&] { return player->notes == notes; }, [] { Loop::Frame(0.001F); });
  }

  GameSocketManager* manager;
  Player* player;
};

TEST_F(GameSocketManagerTest, MessagesTravelBothWays) {
  Server server;
  Connect(server);
  EXPECT_TRUE(manager->IsConnected());
  ShoutData shout;
  shout.playerId = 7;
  server.Send(shout);
  ASSERT_TRUE(WaitForNotes("SHOUT"));

  // Garbage is dropped, and the connection lives.
  for (const char* garbage : {"", "\x7f", "\x04not enciphered", "\x08\x01\x02"}) {
    // Goes straight to the host, past Send, so nothing is enciphered.
    server.host->Send(server.peer, garbage, DeliveryMethod::RELIABLE_ORDERED);
  }
  player->notes.clear();
  server.Send(GoalEmojiData());
  server.Send(PlayerLeftFromGameServerData());
  // Waits by length, 10 + 1 + 11 = 22 characters; the text itself is checked below, once the
  // disconnection and its reason have been added.
  ASSERT_TRUE(WaitFor([&] { return player->notes.size() == std::string("GOAL_EMOJI PLAYER_LEFT").size(); },
                      [] { Loop::Frame(0.001F); }));

  JoinToGameServerRequestData join;
  join.username = "ann";
  // The second argument asks for three copies, and each arrives as a message of its own.
  manager->Send(join, 3);
  ASSERT_TRUE(WaitFor([&] { return server.GetReceivedCount() == 3; }));
  EXPECT_EQ(static_cast<JoinToGameServerRequestData&>(*server.received[2]).username, "ann");

  server.host->Disconnect(server.peer, "match over");
  EXPECT_TRUE(WaitForNotes("GOAL_EMOJI PLAYER_LEFT disconnect match over")) << player->notes;
  EXPECT_FALSE(manager->IsConnected());
}

// The server must not take a game for dead that is busy loading a scene.
TEST_F(GameSocketManagerTest, PingIsAnsweredWhileNoFrameRuns) {
  Server server;
  Connect(server);
  Ping ping;
  ping.sequence = 5;
  server.Send(ping);
  // No frame is turned during this wait, so the answer can't depend on the main loop.
  ASSERT_TRUE(WaitFor([&] { return server.GetReceivedCount() == 1; }));
  EXPECT_EQ(static_cast<Pong&>(*server.received[0]).sequence, 5);
  // Would bring out a note that was still waiting.
  Loop::Frame(0);
  EXPECT_EQ(player->notes, "") << "a PING is nobody else's business";
}

TEST_F(GameSocketManagerTest, AMinuteWithoutAPingEndsTheConnectionSilently) {
  Server server;
  Connect(server);
  // 59 and then 62 seconds lie on both sides of the minute, with room for the rounding of repeated
  // float additions.
  Wait(59);
  EXPECT_TRUE(manager->IsConnected());
  Wait(3);
  EXPECT_FALSE(manager->IsConnected());
  EXPECT_EQ(player->notes, "");
}

TEST_F(GameSocketManagerTest, AnotherKeyIsAFailure) {
  Server server("another key");
  manager->Connect("127.0.0.1", server.host->GetPort());
  ASSERT_TRUE(WaitForNotes("fail"));
  EXPECT_EQ(manager->GetConnectionState(), GameSocketConnectionState::DISCONNECTED);
}

TEST_F(GameSocketManagerTest, ANewConnectionReplacesTheOldOneASecondLater) {
  Server first, second, third;
  manager->Connect("127.0.0.1", first.host->GetPort());  // still connecting when it is replaced
  manager->Connect("127.0.0.1", second.host->GetPort());
  // With an attempt already under way the manager lets go first and connects later; until then it
  // counts as disconnected.
  EXPECT_EQ(manager->GetConnectionState(), GameSocketConnectionState::DISCONNECTED);
  Wait(0.5F);
  manager->Connect("127.0.0.1", third.host->GetPort());  // the last word counts, also after that second
  ASSERT_TRUE(WaitForNotes("connect"));
  // Time enough for a connection to second to show itself, were it still planned.
  Wait(1.5F);
  EXPECT_TRUE(WaitFor([&] { return third.peer != 0; }));
  EXPECT_EQ(second.peer, 0);
  EXPECT_EQ(player->notes, "connect");
  manager->Disconnect();
  EXPECT_TRUE(WaitFor([&] { return third.peer == 0; }));
  // Leaving by our own call brings no disconnect note; this frame would show one.
  Loop::Frame(0);
  EXPECT_EQ(player->notes, "connect");
}

TEST_F(GameSocketManagerTest, AServerOfOurOwnNetworkIsReachedFromWithin) {
  ProjectSettings::GAME_SOCKET_LOG_ENABLED = true;
  L::sIsRecordEnabled = [] { return true; };
  // When the target equals our own public address, the local address is used instead. The log is
  // where that shows, as GetLastConnectionIp keeps the address that was asked for.
  NetUtils::publicIp = "192.0.2.1";
  manager->Connect("192.0.2.1", 0);  // nothing can be sent to that port
  NetUtils::publicIp = nullptr;
  ProjectSettings::GAME_SOCKET_LOG_ENABLED = false;
  EXPECT_NE(L::GetLogRecord().find("Connect, ip: " + NetUtils::GetLocalIp() + ", port: 0"),
            std::string::npos);
  EXPECT_EQ(manager->GetLastConnectionIp(), "192.0.2.1");
}

TEST_F(GameSocketManagerTest, TrafficIsCountedByMessage) {
  Server server;
  Connect(server);
  L::sIsRecordEnabled = [] { return true; };
  // Switched on after connecting, so that the count begins with the messages below.
  ProjectSettings::NETWORK_STATISTICS_LOG_ENABLED = true;
  PlayerInputData input;
  manager->Send(input, 2);
  server.Send(ShoutData());
  ASSERT_TRUE(WaitForNotes("SHOUT"));
  // The summary follows game time, so a little over a second has to pass before it is in the log.
  Wait(1.1F);
  std::string record = L::GetLogRecord();
  // Each pair is a count and a total size: two copies of PlayerInputData make 2 - 10, so 5 each,
  // and one ShoutData makes 1 - 9.
  EXPECT_NE(
      record.find("\nSent: 2 - 10   ___   Received: 1 - 9\nPlayerInputData: 2 - 10\n\nShoutData: 1 - 9\n"),
      record.npos)
      << record;
}

}  // namespace
