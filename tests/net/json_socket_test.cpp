/*
 * Runs the mediator and chat managers against a Socket.IO server in a Node program and checks what
 * listeners are told, and when. SocketWitness turns the callbacks of both into one string; the
 * tests turn frames until it has grown, compare it and empty it. No worker thread exists unless a
 * test starts one, which changes how time in the background is measured. Network type, uptime hook
 * and log switch are shared state, which the fixture's destructor puts back.
 */
#include "net/json_socket.h"

#include <gtest/gtest.h>

#include <atomic>
#include <future>

#include "core/controller/listeners.h"
#include "core/device/background_thread.h"
#include "core/device/main_thread.h"
#include "core/device/project_settings.h"
#include "engine/loop.h"
#include "engine/platform.h"
#include "model/hooks.h"
#include "model/mediator_socket_types.h"
#include "model/rooms/lobby_messages.h"
#include "net/chat_socket_manager.h"
#include "net/mediator_socket_manager.h"
#include "tests/support/loopback_server.h"
#include "tests/support/program.h"
#include "tests/support/wait.h"

namespace {

struct SocketWitness : BaseController, MediatorSocketListener, ChatSocketListener {
  void OnMediatorSocketConnect() override { Note("connect"); }
  void OnMediatorSocketConnectFail(const std::string& error) override { Note("fail: " + error); }
  void OnMediatorSocketDisconnect(bool isManuelDisconnect) override {
    // The flag tells a departure of our own from a connection that broke.
    Note(isManuelDisconnect ? "left" : "lost");
  }
  void OnChatSocketConnect() override { Note("chat"); }
  void OnChatSocketConnectFail() override { Note("no chat"); }
  void OnChatSocketDisconnect() override { Note("chat ended"); }
  void Note(const std::string& what) { notes += (notes.empty() ? "" : ", ") + what; }
  std::string notes;
};
REGISTER(SocketWitness, BaseController);

void Frame() { Loop::Frame(0.001F); }

// The two managers against a real server. It knows this player:
const std::string TOKEN = "ann & co";

struct JsonSocketTest : testing::Test {
  JsonSocketTest() {
    ProjectSettings::Load("settings/local.conf");
    MainThread::InitSingleton();
    mediator = &MediatorSocketManager::InitSingleton();
    chat = &ChatSocketManager::InitSingleton();
    witness = &Node::Create("SocketWitness").AddComponent<SocketWitness>();
  }
  // The server is a member and ends only after this body, so the managers are shut down while it
  // still runs, unless a test has stopped it.
  ~JsonSocketTest() override {
    Loop::Shutdown();
    ModelHooks::sUptime = uptime;
    L::sIsRecordEnabled = [] { return false; };
    Platform::Reset();
  }
  // The program prints its port as its first line, so reading that also waits until the server is
  // up. A further call starts the new server before the old one is dropped.
  void StartServer(const std::string& transport = "") {
    server = std::make_unique<Program>(
        std::vector<std::string>{"node", "tests/net/transport/socket_io_peer.mjs", transport});
    ProjectSettings::MEDIATOR_SOCKET_URL = ProjectSettings::CHAT_SOCKET_URL =
        "http://127.0.0.1:" + server->ReadLine();
  }
  // Waits for the length and not the text, so a wrong note shows up in the comparison instead of
  // using up the time limit. Emptying the notes lets the next step start afresh.
  void ExpectNotes(const std::string& notes) {
    EXPECT_TRUE(WaitFor([&] { return witness->notes.size() >= notes.size(); }, Frame));
    EXPECT_EQ(witness->notes, notes);
    witness->notes.clear();
  }

  // Initialised before the constructor body runs, so it keeps the hook as it was before the test.
  const decltype(ModelHooks::sUptime) uptime = ModelHooks::sUptime;
  std::unique_ptr<Program> server;
  MediatorSocketManager* mediator;
  ChatSocketManager* chat;
  SocketWitness* witness;
};

TEST_F(JsonSocketTest, ListenersHearHowAConnectionGoes) {
  StartServer();
  mediator->Connect(TOKEN);
  EXPECT_EQ(mediator->GetConnectionState(), MediatorSocketConnectionState::CONNECTING);
  ExpectNotes("connect");
  chat->Connect(TOKEN);
  ExpectNotes("chat");
  mediator->Disconnect();
  mediator->Disconnect();
  // No frame has run since the calls: our own departure is told directly, and the second
  // Disconnect has nothing left to end.
  EXPECT_EQ(witness->notes, "left") << "at once, and once";
  witness->notes.clear();

  mediator->Connect("bob");
  ExpectNotes("fail: nobody we know");
  EXPECT_EQ(mediator->GetConnectionState(), MediatorSocketConnectionState::DISCONNECTED);

  // The mediator is already disconnected, so only the chat has a connection to lose with the
  // server.
  server.reset();
  ExpectNotes("chat ended");
  Loop::SetPaused(true);  // what is lost already can't be lost in the background
  Loop::SetPaused(false);
  EXPECT_EQ(witness->notes, "");
  chat->Connect(TOKEN);
  ExpectNotes("no chat");
}

TEST_F(JsonSocketTest, WhereWebSocketsAreRefusedPollingServesFromThenOn) {
  StartServer("polling");
  mediator->Connect(TOKEN);
  ExpectNotes("connect");
  // This server refuses polling. Its error shows that the manager now begins with polling instead
  // of trying WebSockets first.
  StartServer("websocket");
  mediator->Connect(TOKEN);
  EXPECT_TRUE(WaitFor([&] { return witness->notes.starts_with("fail"); }, Frame));
  EXPECT_NE(witness->notes.find("Transport unknown"), std::string::npos) << witness->notes;
}

TEST_F(JsonSocketTest, AReplacedConnectionIsNotHeardOfAgain) {
  StartServer();
  std::string url = ProjectSettings::MEDIATOR_SOCKET_URL;
  // One handler returns at once and the other holds on to its peer, so one attempt can fail and
  // the other can still be pending when it is replaced.
  LoopbackServer closing([](int) {}), silent(LoopbackServer::WaitForPeer);
  for (const LoopbackServer* other : {&closing, &silent}) {
    ProjectSettings::MEDIATOR_SOCKET_URL = other->GetUrl();
    // No frame is turned in this loop, so a failure reported meanwhile stays queued until the real
    // connection below, where it must not be heard.
    mediator->Connect(TOKEN);
    // The failure may be on its way to the main thread by now.
    EXPECT_TRUE(WaitFor([&] { return const_cast<LoopbackServer*>(other)->GetConnectionCount() == 1; }));
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
  }
  ProjectSettings::MEDIATOR_SOCKET_URL = url;
  mediator->Connect(TOKEN);
  ExpectNotes("connect");
  // Replaces a live connection: the server sees the old one leave, but the listeners hear only the
  // new connect, and neither left nor lost.
  mediator->Connect(TOKEN);
  EXPECT_EQ(server->ReadLine(), "left after 0");
  ExpectNotes("connect");
}

TEST_F(JsonSocketTest, AnotherNetworkEndsTheMediatorsConnection) {
  StartServer();
  Platform::SetConnection(Connection::LOCAL_NETWORK);
  mediator->Connect(TOKEN);
  ExpectNotes("connect");
  // 52 frames of 0.1 make 5.2 seconds of game time, long enough for the manager to notice another
  // network.
  auto Wait = [] {
    for (int i = 0; i < 52; i++) Loop::Frame(0.1F);
  };
  Wait();
  EXPECT_EQ(witness->notes, "");
  Platform::SetConnection(Connection::CELLULAR);
  Wait();
  EXPECT_EQ(witness->notes, "lost");
}

// Without a worker thread the minutes in the background pass at once.
TEST_F(JsonSocketTest, AGameThatIsLongInTheBackgroundLosesItsConnections) {
  StartServer();
  mediator->Connect(TOKEN);
  ExpectNotes("connect");
  chat->Connect(TOKEN);
  ExpectNotes("chat");
  Loop::SetPaused(true);
  Loop::SetPaused(false);
  EXPECT_EQ(witness->notes, "lost, chat ended");
  EXPECT_EQ(mediator->GetConnectionState(), MediatorSocketConnectionState::DISCONNECTED);
}

// Whose timers sleep as well.
TEST_F(JsonSocketTest, APhoneThatSleptLosesItsConnectionsWhenItWakes) {
  // Static for the lambda without captures, and atomic since the worker thread may read it while
  // the test moves it on.
  static std::atomic<double> sUptime;
  ModelHooks::sUptime = [] { return sUptime.load(); };
  // With a worker thread the minutes no longer pass at once, so the uptime has to tell how long
  // the pause was.
  BackgroundThread::InitSingleton();
  StartServer();
  mediator->Connect(TOKEN);
  ExpectNotes("connect");
  chat->Connect(TOKEN);
  ExpectNotes("chat");
  // 181 seconds are enough to end the chat but not the mediator, which goes at 301; by then the
  // chat has ended already and gives no second note.
  const struct {
    int seconds;
    const char* notes;
  } CASES[] = {{5, ""}, {181, "chat ended"}, {301, "lost"}};
  for (const auto& [seconds, notes] : CASES) {
    Loop::SetPaused(true);
    sUptime = sUptime + seconds;
    Loop::SetPaused(false);
    std::promise<void> isThrough;
    // Queued behind the work of the wake-up: once this job has run, that work has too, and the
    // next frame can deliver its notes. The wait also keeps the promise alive for as long as the
    // lambda refers to it.
    BackgroundThread::Invoke([&] { isThrough.set_value(); });
    isThrough.get_future().wait();
    Frame();
    EXPECT_EQ(std::exchange(witness->notes, ""), notes) << seconds;
  }
}

TEST_F(JsonSocketTest, TokensAndPasswordsStayOutOfTheLog) {
  L::sIsRecordEnabled = [] { return true; };
  // A mark to cut the log at: the newest entries come first, so what stands before it was written
  // later. Recording must be on beforehand, or the mark is missing.
  L::Record("begins");
  StartServer();
  JoinLobbyRequestData join;
  join.lobbyId = "lobby 7";
  join.password = "sesame";
  mediator->Send(join);  // lost: there is no connection yet
  mediator->Connect(TOKEN);
  ExpectNotes("connect");
  mediator->Send(join);
  mediator->Connect("ann's other token");
  EXPECT_TRUE(WaitFor([&] { return !witness->notes.empty(); }, Frame));
  std::string record = L::GetLogRecord();  // the newest first
  record.resize(record.find("begins"));
  size_t sent = record.find("MediatorSocketManager.Send: JOIN_LOBBY_REQUEST, data: {");
  EXPECT_NE(sent, record.npos);
  // One entry only: the message sent without a connection was dropped and must not be logged as
  // sent.
  EXPECT_EQ(record.find("MediatorSocketManager.Send: ", sent + 1), record.npos);
  // Shows that the body was logged, so that the missing password below means something.
  EXPECT_NE(record.find("lobby 7"), record.npos);
  // Both tokens begin with ann, which URL encoding leaves as it is. Being so short it also matches
  // inside words such as cannot, so a new log text with one of those fails here.
  for (const char* secret : {"sesame", "ann", "token="})
    EXPECT_EQ(record.find(secret), record.npos) << record;
}

}  // namespace
