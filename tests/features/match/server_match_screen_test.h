#pragma once

#include <mutex>
#include <optional>

#include "features/match/pitch/player_controller.h"
#include "features/samples/sample_match.h"
#include "match_sim/tick_conversion.h"
#include "model/known.h"
#include "model/rooms/records.h"
#include "model/security_helper.h"
#include "net/game_socket_manager.h"
#include "net/servers.h"
#include "net/transport/udp_host.h"
#include "tests/support/line_match.h"
#include "tests/support/screen_test.h"
#include "tests/support/wait.h"
#include "ui/activity_type.h"

// The game's managers take the keys when they are made.
struct LocalSettings {
  explicit LocalSettings(bool hasPanel) {
    ProjectSettings::Load("settings/local.conf");
    ProjectSettings::NETWORK_TEST_PANEL_ENABLED = hasPanel;
  }
  ~LocalSettings() { ProjectSettings::NETWORK_TEST_PANEL_ENABLED = false; }
};

// The game on the match's screen, and over a real socket the server's match. I am 1 and RED; 2 is BLUE, and its line
// never fails.
struct ServerMatchScreenTest : LocalSettings, ScreenTest, UdpHost::Listener {
  explicit ServerMatchScreenTest(bool hasPanel = false) : LocalSettings(hasPanel) {
    SignInSamplePlayer();
    *known.config = LineMatch::GetConfig();
    const MapType* map = MapType::STREETBALL_CLASSIC_1V1;
    const Ref<RankedLobby> room = MakeSampleRankedLobby(*map);
    room->isPlayingInGameServer = true;
    FindSampleMatch(room);

    host = UdpHost::Listen(0, {.key = ProjectSettings::GetGameSocketSecretKey(), .isOnLoopbackOnly = true},
                           *this);
    ServerMatch::Order order = OrderMatch(map);
    order.isTrial = hasPanel;
    match.emplace(
        order, GetConfig(), [this](const std::vector<int>& players, const BaseGameSocketData& data) {
          if (std::ranges::count(players, 1))
            host->Send(UdpHost::FIRST_PEER, data.ToByteArray(&cipher), data.GetDataType()->deliveryMethod);
        });
    match->Join(2);
    GameServer address;
    address.publicIp = "127.0.0.1";
    address.port = host->GetPort();
    ConnectGameSocket(address);
    const bool isConnected =
        WaitFor([] { return GameSocketManager::GetInstance()->IsConnected(); }, [] { Loop::Frame(0.001f); });
    EXPECT_TRUE(isConnected);
    BaseController::StartActivity(ActivityType::GAME);
  }
  ~ServerMatchScreenTest() override { host.reset(); }

  void OnPeerConnected(UdpHost::Peer) override {}
  void OnPeerDisconnected(UdpHost::Peer, const GameSocketDisconnectInfo&) override {}
  void OnReceive(UdpHost::Peer, std::string_view message) override {
    std::lock_guard guard(lock);
    received.push_back(ReadGameSocketData(message, &cipher));
  }

  // Both sides' ticks, and time for the socket between them. A phone doesn't run a game that has been left.
  void Play(float seconds, bool isGameLeft = false) {
    for (int tick = 0; tick < int(seconds * MatchWorld::FRAME_RATE); tick++) {
      std::vector<Ref<BaseGameSocketData>> messages;
      {
        std::lock_guard guard(lock);
        messages.swap(received);
      }
      for (const auto& message : messages) {
        if (dynamic_cast<const JoinToGameServerRequestData*>(message.get())) match->Join(1);
        match->Receive(1, *message);
      }
      PlayerInputData data;
      data.inputs = {ToPlayerInput({.id = ++inputId, .joystick = blueJoystick}, 2)};
      match->Receive(2, data);
      match->Tick();
      if (!isGameLeft) Loop::Frame(TestFinger::FRAME);
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
  }

  const SimPlayer& OnServer(int id) { return *match->GetRun().world.FindPlayer(id); }

  SecurityHelper cipher{ProjectSettings::API_ENCRYPTION_SECRET_KEY};
  std::unique_ptr<UdpHost> host;
  std::optional<ServerMatch> match;
  std::mutex lock;
  std::vector<Ref<BaseGameSocketData>> received;
  int inputId = 0;
  const JoystickState* blueJoystick = JoystickState::UP;
};
