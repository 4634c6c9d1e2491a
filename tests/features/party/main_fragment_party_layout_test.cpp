#include "features/party/main_fragment_party_layout.h"

#include <set>

#include "core/controller/ears.h"
#include "core/tools/string_key.h"
#include "features/account/user_manager.h"
#include "model/account/user_records.h"
#include "model/mediator_socket_types.h"
#include "net/json_socket.h"
#include "net/servers.h"
#include "tests/features/main_screen/main_screen_test.h"
#include "tests/support/local_servers.h"
#include "tests/support/server_voices.h"
#include "tests/support/wait.h"
#include "ui/alert_dialog.h"

namespace {

// As the mediator says it.
void Hear(const std::string& json) {
  const Ref<BaseMediatorSocketData> data = ReadMediatorSocketData(json);
  SayAsMediator(data->GetDataType(), data);
}

const char* const MY_PARTY = R"({"type": 422, "isSuccess": true, "party": {"players": [{"id": 1}]}})";
const char* const INES_JOINS = R"({"type": 403, "player": {"id": 2, "username": "Ines", "level": 7}})";
const char* const SEARCH_STARTS = R"({"type": 412})";

std::string GetShown(const MainFragment& page) {
  std::string shown;
  for (const char* name : {"Character1", "Character2", "Character4"}) {
    Node& place = page.Find<Node>(name);
    if (place.IsActive()) shown += place.FindBelow("Username")->GetComponent<Label>()->GetText() + " ";
  }
  for (const char* name :
       {"PlayButton", "ReadyButton", "UnreadyButton", "LeaveTeamButton", "CancelButton", "Rooms"}) {
    if (page.Find<Node>(name).IsActive()) shown += std::string(name) + " ";
  }
  return shown;
}

TEST_F(MainScreenTest, FriendsAndButtonsFollowTheParty) {
  MainFragment& page = Open();
  EXPECT_EQ(GetShown(page), "PlayButton Rooms ");
  const auto getPlace = [](const std::string& name) {
    return Get<MainFragmentPartyLayout>()->Find<Rectangle>(name).GetAnchoredPosition();
  };
  for (const std::string place : {"1", "2", "4"})  // friends come where they were invited to
    EXPECT_EQ(getPlace("Character" + place), getPlace("Slot" + place));
  const struct {
    const char *message, *shown;
  } EVENING[] = {
      {MY_PARTY, "PlayButton Rooms "},
      {INES_JOINS, "Ines ReadyButton LeaveTeamButton "},
      {R"({"type": 403, "player": {"id": 3, "username": "Paulo"}})",
       "Paulo Ines ReadyButton LeaveTeamButton "},
      {R"({"type": 403, "player": {"id": 4, "username": "Aiko"}})",
       "Aiko Paulo Ines ReadyButton LeaveTeamButton "},
      {R"({"type": 410, "playerId": 2})", "Aiko Paulo Ines ReadyButton LeaveTeamButton "},
      {R"({"type": 410, "playerId": 1})", "Aiko Paulo Ines UnreadyButton LeaveTeamButton "},
      {SEARCH_STARTS, "Aiko Paulo Ines CancelButton "},
      {R"({"type": 413})", "Aiko Paulo Ines UnreadyButton LeaveTeamButton "},
      {SEARCH_STARTS, "Aiko Paulo Ines CancelButton "},
      {R"({"type": 411, "playerId": 1})", "Aiko Paulo Ines ReadyButton LeaveTeamButton "},
      {R"({"type": 406, "userId": 2, "newAdminUserId": -1})", "Aiko Paulo ReadyButton LeaveTeamButton "},
      {R"({"type": 405, "isSuccess": true})", "PlayButton Rooms "},
      {MY_PARTY, "PlayButton Rooms "},
      {INES_JOINS, "Ines ReadyButton LeaveTeamButton "},
      {SEARCH_STARTS, "Ines CancelButton "},
      {R"({"type": 405, "isSuccess": true})",
       "PlayButton Rooms "},  // the question was open when the search began
      {MY_PARTY, "PlayButton Rooms "},
      {INES_JOINS, "Ines ReadyButton LeaveTeamButton "},
      {R"({"type": 11})", "PlayButton Rooms "},  // the mediator has forgotten it
  };
  for (const auto& [message, shown] : EVENING) {
    Hear(message);
    Wait(0.1f);
    EXPECT_EQ(GetShown(page), shown) << message;
  }
}

TEST_F(MainScreenTest, AFriendIsSeenGettingReadyAndChanging) {
  MainFragment& page = Open();
  Hear(MY_PARTY);
  Hear(INES_JOINS);
  Node& ready = page.Find<Node>("Character4/Ready");
  EXPECT_FALSE(ready.IsActive());
  Hear(R"({"type": 410, "playerId": 2})");
  EXPECT_TRUE(ready.IsActive());
  EXPECT_FALSE(page.Find<Node>("Me/Ready").IsActive());
  Hear(R"({"type": 410, "playerId": 1})");
  EXPECT_TRUE(page.Find<Node>("Me/Ready").IsActive());
  Hear(R"({"type": 13, "playerId": 2, "username": "Ines II"})");
  Wait(0.1f);
  EXPECT_EQ(page.Find<Label>("Character4/Username").GetText(), "Ines II");
}

TEST_F(MainScreenTest, OnTheHighestLevelTheFullBarSaysSo) {
  MainFragment& page = Open();
  const Node& text = page.Find<Node>("Me/Level/ProgressBar/ProgressText");
  EXPECT_FALSE(text.IsActive());
  UserManager::GetInstance()->UpdateUser(
      [](User& me) { me.currentLevelExperience = me.nextLevelExperience = 0; });
  Wait(0.1f);
  EXPECT_TRUE(text.IsActive());
  EXPECT_EQ(text.GetComponent<Label>()->GetText(), GetString(StringKey::GLOBAL_MAX));
  EXPECT_EQ(page.Find<ProgressBar>("Me/Level/ProgressBar").GetPercentage(), 100);
}

struct ButtonsEar : BaseController {
  void Hear(Ears& on) override {
    on([this](const BaseMediatorSocketData& message) { heard.insert(message.GetDataType()); });
  }
  std::set<const MediatorSocketDataType*> heard;
};
REGISTER(ButtonsEar, BaseController);

// With a mediator that says everything back.
struct PartyButtonsTest : LocalServers, MainScreenTest {
  PartyButtonsTest() : LocalServers("tests/net/echo_servers.mjs") {
    ProjectSettings::MEDIATOR_SOCKET_URL = addresses[0];
    ConnectMediatorSocket("anybody");
  }
  static void Frame() { Loop::Frame(TestFinger::FRAME); }
};

TEST_F(PartyButtonsTest, EachTellsTheMediatorWhatThePlayerWants) {
  using Type = MediatorSocketDataType;
  ASSERT_TRUE(
      WaitFor([] { return GetMediatorSocketConnectionState() == SocketConnectionState::CONNECTED; }, Frame));
  MainFragment& page = Open();
  ButtonsEar& ear = Node::Create("ButtonsEar").AddComponent<ButtonsEar>();
  auto tap = [&](const char* name) { return [&page, this, name] { Tap(page.Find<Node>(name)); }; };
  auto leave = [&] {
    Wait(1);
    Tap(Get<AlertDialog>()->Find<Node>("PositiveButton"));
  };
  const struct {
    const char *before, *what;
    std::function<void()> act;
    const Type* sent;
  } CASES[] = {
      {R"({"type": 11})", "play without a party", tap("PlayButton"), Type::CREATE_PARTY_REQUEST},
      {MY_PARTY, "rooms out of a party of one", tap("Rooms"), Type::LEAVE_FROM_PARTY_REQUEST},
      {MY_PARTY, "play", tap("PlayButton"), Type::PLAYER_SETTED_READY_FOR_PARTY},
      {INES_JOINS, "ready", tap("ReadyButton"), Type::PLAYER_SETTED_READY_FOR_PARTY},
      {R"({"type": 410, "playerId": 1})", "unready", tap("UnreadyButton"),
       Type::PLAYER_SETTED_UNREADY_FOR_PARTY},
      {SEARCH_STARTS, "cancel", tap("CancelButton"), Type::PLAYER_SETTED_UNREADY_FOR_PARTY},
      {SEARCH_STARTS, "the back key while searching", [] { PressBack(); },
       Type::PLAYER_SETTED_UNREADY_FOR_PARTY},
      {R"({"type": 413})", "leave",
       [&] {
         tap("LeaveTeamButton")();
         leave();
       },
       Type::LEAVE_FROM_PARTY_REQUEST},
      {R"({"type": 413})", "the back key among friends",
       [&] {
         PressBack();
         leave();
       },
       Type::LEAVE_FROM_PARTY_REQUEST},
  };
  for (const auto& [before, what, act, sent] : CASES) {
    Hear(before);
    Wait(1);
    ear.heard.clear();
    act();
    EXPECT_TRUE(WaitFor([&, type = sent] { return ear.heard.contains(type); }, Frame, 5)) << what;
  }

  // Where Play was, Cancel appears under the finger.
  Hear(R"({"type": 11})");
  Hear(MY_PARTY);
  Wait(1);
  ear.heard.clear();
  tap("PlayButton")();
  Hear(SEARCH_STARTS);
  Wait(0.3f);
  tap("CancelButton")();
  SendMediatorSocketData(Type::GET_ZONES_REQUEST);  // comes back last
  EXPECT_TRUE(WaitFor([&] { return ear.heard.contains(Type::GET_ZONES_REQUEST); }, Frame, 5));
  EXPECT_TRUE(ear.heard.contains(Type::PLAYER_SETTED_READY_FOR_PARTY));
  EXPECT_FALSE(ear.heard.contains(Type::PLAYER_SETTED_UNREADY_FOR_PARTY)) << "after a double tap";
}

}  // namespace
