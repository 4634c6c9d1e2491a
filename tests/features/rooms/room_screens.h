#pragma once

#include "core/controller/ears.h"
#include "features/rooms/lobby/lobby_fragment.h"
#include "features/samples/sample_match.h"
#include "model/account/user_records.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "model/mediator_socket_types.h"
#include "model/rooms/records.h"
#include "net/json_socket.h"
#include "net/servers.h"
#include "tests/features/main_screen/main_screen_test.h"
#include "tests/support/local_servers.h"
#include "tests/support/server_voices.h"
#include "tests/support/wait.h"

// Writes down what the mediator gets, which a stand-in says back.
struct MediatorEar final : BaseController {
  void Hear(Ears& on) override {
    on([this](const Ref<BaseMediatorSocketData>& message) {
      std::string json = ToJson(*message);
      const std::string all = ",\"errorType\":-1";
      json.erase(json.find(all), all.size());
      heard += json + "\n";
    });
  }
  std::string heard;
};

// The screens of rooms, with a mediator that says everything back.
struct RoomScreensTest : LocalServers, MainScreenTest {
  RoomScreensTest() : LocalServers("tests/net/echo_servers.mjs") {
    ProjectSettings::MEDIATOR_SOCKET_URL = addresses[0];
    ConnectMediatorSocket("anybody");
    EXPECT_TRUE(WaitFor([] { return GetMediatorSocketConnectionState() == SocketConnectionState::CONNECTED; },
                        Frame));
    activity = &BaseController::CreatePrefab("SceneRoot", nullptr)
                    ->FindChild("Activity")
                    ->AddComponent<BaseActivity>();
    TakeSent();  // what everybody says on connecting
  }
  static void Frame() { Loop::Frame(TestFinger::FRAME); }

  // As the mediator says it, by itself.
  void Say(const std::string& json) {
    const std::string sentBefore = ear->heard;
    const Ref<BaseMediatorSocketData> data = ReadMediatorSocketData(json);
    SayAsMediator(data->GetDataType(), data);
    ear->heard = sentBefore;
  }

  // All that was sent since the last time, a line each. No time passes meanwhile.
  std::string TakeSent() {
    SendMediatorSocketData(MediatorSocketDataType::GET_ONLINE_COUNT_REQUEST);  // comes back last
    const std::string last = "{\"type\":20}\n";
    EXPECT_TRUE(WaitFor([&] { return ear->heard.ends_with(last); }, [] { Loop::Frame(0); }, 5));
    std::string sent = std::exchange(ear->heard, "");
    return sent.erase(sent.rfind(last));
  }

  // I am 1. Odd ones are red, even ones blue; the last one watches.
  LobbyFragment& OpenLobby(int playerCount, const MapMode* mapMode, int mapSize, int adminId = 1) {
    auto lobby = std::make_shared<Lobby>();
    lobby->name = "Lena's room";
    lobby->players = MakeSamplePlayers(playerCount, 2);
    lobby->players.back()->team = Team::NONE;
    lobby->GetPlayerById(adminId)->isAdmin = true;
    lobby->matchOptions = std::make_shared<MatchOptions>();
    lobby->matchOptions->mapModeId = mapMode->id;
    lobby->matchOptions->mapSizeId = mapSize;
    lobby->matchOptions->gameModeId = GameMode::CLASSIC->id;
    lobby->matchOptions->time = 120;
    known.lobby = lobby;
    auto& page = activity->StartFragment<LobbyFragment>();
    Wait(0.5f);
    return page;
  }

  BaseActivity* activity;
  MediatorEar* ear = &Node::Create("MediatorEar").AddComponent<MediatorEar>();
};
