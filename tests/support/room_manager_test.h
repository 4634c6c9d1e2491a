#pragma once

#include "core/controller/ears.h"
#include "features/account/user_manager.h"
#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/mediator_socket_types.h"
#include "net/mediator_socket_manager.h"
#include "net/servers.h"
#include "tests/features/party/match_screens.h"
#include "tests/support/local_servers.h"
#include "tests/support/server_voices.h"
#include "tests/support/wait.h"
#include "ui/activity_stack_manager.h"
#include "ui/activity_type.h"

// Writes down what a room's listeners are told (derived classes say it), and what comes back from the mediator.
struct RoomEar : BaseController {
  void Hear(Ears& on) override {
    on([this](const BaseMediatorSocketData& message) {
      if (!isFed) echoed += message.GetDataType()->name + std::string(" ");
      if (!isFed) lastEchoed = ToJson(message);
    });
  }
  void Note(const std::string& hook) { heard += hook + " "; }
  std::string heard, echoed, lastEchoed;
  bool isFed = false;
};

// The player is number 1. The test speaks as the mediator; the one that is connected only says back what it is told,
// which shows what the game sends.
template <class Ear>
struct RoomManagerTest : LocalServers, ScreenTest {
  using Type = MediatorSocketDataType;

  RoomManagerTest() : LocalServers("tests/net/echo_servers.mjs") {
    KeepMatchesAway(*this);
    WriteLayout(
        "MainScene",
        "<Scene><Node name='Root' template='SceneRoot'><BaseActivity name='Activity'/></Node></Scene>");
    auto user = std::make_shared<User>();
    user->id = 1;
    user->inventory = std::make_shared<Inventory>();
    UserManager::GetInstance()->SetMyUser(user);
    ProjectSettings::MEDIATOR_SOCKET_URL = addresses.at(0);
    ConnectMediatorSocket("me");
    EXPECT_TRUE(WaitFor([] { return GetMediatorSocketConnectionState() == SocketConnectionState::CONNECTED; },
                        Frame));
    TakeSent();
  }

  static void OpenMainScreen() {
    BaseController::StartActivity(ActivityType::MAIN);
    Wait(0.5f);
  }

  static void Frame() { Loop::Frame(0.001F); }

  void Feed(const Type* type, const std::string& json = "{}") {
    auto message = std::static_pointer_cast<BaseMediatorSocketData>(FromJson(json, *type->classType));
    ASSERT_TRUE(message) << json;
    ear.isFed = true;
    SayAsMediator(type, message);
    ear.isFed = false;
  }
  // Messages come back in order: nothing of earlier is missing once this one is there.
  std::string TakeSent() {
    const std::string last = "GET_DAILY_LEADERBOARDS_REQUEST ";
    SendMediatorSocketData(Type::GET_DAILY_LEADERBOARDS_REQUEST);
    EXPECT_TRUE(WaitFor([&] { return ear.echoed.ends_with(last); }, Frame));
    std::string sent = std::exchange(ear.echoed, "");
    return sent.substr(0, sent.size() - last.size());
  }
  std::string TakeHeard() { return std::exchange(ear.heard, ""); }

  static std::string GetOpenActivity() {
    auto stack = ActivityStackManager::GetInstance()->GetActivityTypeStack();
    return stack.empty() ? "none" : stack.back()->name;
  }

  static Ear& MakeEar() {
    Node& node = Node::Create("Ear");
    node.SurviveSceneChanges();
    return node.AddComponent<Ear>();
  }
  Ear& ear = MakeEar();
};
