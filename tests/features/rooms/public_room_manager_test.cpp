#include "features/rooms/public_room_manager.h"

#include "features/match/game_manager.h"
#include "features/party/versus_dialog.h"
#include "model/match/records.h"
#include "model/rooms/public_room_messages.h"
#include "model/rooms/records.h"
#include "net/transport/udp_host.h"
#include "tests/support/room_manager_test.h"
#include "ui/alert_dialog.h"

namespace {

// Players are noted with their id, so "Left3" also proves who it was; events about me have no
// number.
struct PublicRoomEar : RoomEar, PublicRoomListener {
  void OnPublicRoomMeJoined(const Ref<PublicRoom>&) override { Note("MeJoined"); }
  void OnPublicRoomMeLeft() override { Note("MeLeft"); }
  void OnPublicRoomClosed() override { Note("Closed"); }
  void OnPublicRoomPlayerJoined(const Ref<Player>& player) override {
    Note("Joined" + std::to_string(player->id));
  }
  void OnPublicRoomPlayerLeft(const Ref<Player>& player) override {
    Note("Left" + std::to_string(player->id));
  }
};
REGISTER(PublicRoomEar, BaseController);

struct PublicRoomManagerTest : RoomManagerTest<PublicRoomEar> {
  PublicRoomManagerTest() { OpenMainScreen(); }

  static PublicRoomManager& Rooms() { return *PublicRoomManager::GetInstance(); }

  // Leaves the test in the room with nothing left to hear. The game socket is cut at the end, so
  // that a test can report success or failure itself.
  void Join() {
    Feed(Type::JOIN_PUBLIC_ROOM_RESPONSE, R"({"isSuccess": true, "machineZoneName": "Oslo", "publicRoom": {
        "id": "r", "name": "Arena", "matchOptions": {"mapSizeId": 1}, "gameServer": {"publicIp": "127.0.0.1", "port": 9},
        "players": [{"id": 2}, {"id": 1}, {"id": 3}]}})");
    ASSERT_TRUE(known.publicRoom);
    EXPECT_EQ(TakeHeard(), "MeJoined ");
    DisconnectGameSocket();
  }
  // Tells whether an alert was open and closes it, so that the next case starts without one. After
  // the wait the pointer is only compared with null, never followed.
  static bool TakeAlert() {
    auto* alert = Get<AlertDialog>();
    if (alert) alert->Hide();
    Wait(0.5f);
    return alert;
  }
};

TEST_F(PublicRoomManagerTest, PeopleComeAndGo) {
  Feed(Type::PLAYER_JOINED_TO_PUBLIC_ROOM, R"({"player": {"id": 4}})");
  EXPECT_EQ(TakeHeard(), "") << "without a room";
  Join();
  // The steps build on each other: player 4 comes, goes, and the second leaving is silent because
  // they are no longer there. A changed ban removes player 3 even with isBanned false, and a
  // refused leave changes nothing.
  const struct {
    const Type* type;
    const char *json, *heard;
  } steps[] = {
      {Type::PLAYER_JOINED_TO_PUBLIC_ROOM, R"({"player": {"id": 4}})", "Joined4 "},
      {Type::PLAYER_LEFT_FROM_PUBLIC_ROOM, R"({"playerId": 4})", "Left4 "},
      {Type::PLAYER_LEFT_FROM_PUBLIC_ROOM, R"({"playerId": 4})", ""},
      {Type::PLAYER_BAN_TYPE_CHANGED, R"({"userId": 3, "isBanned": false})", "Left3 "},
      {Type::LEAVE_FROM_PUBLIC_ROOM_RESPONSE, R"({"isSuccess": false})", ""},
  };
  for (const auto& step : steps) {
    Feed(step.type, step.json);
    EXPECT_EQ(TakeHeard(), step.heard) << step.json;
  }
  // Three at first, plus 4, minus 4, minus 3: players 2 and 1 remain.
  EXPECT_EQ(known.publicRoom->players.size(), 2u);
  TakeSent();
  // Asking to leave isn't leaving yet: the only "MeLeft" comes with the successful response.
  Rooms().LeaveFromPublicRoom();
  EXPECT_EQ(TakeSent(), "LEAVE_FROM_PUBLIC_ROOM_REQUEST ");
  Feed(Type::LEAVE_FROM_PUBLIC_ROOM_RESPONSE, R"({"isSuccess": true})");
  EXPECT_EQ(TakeHeard(), "MeLeft ");
  EXPECT_FALSE(known.publicRoom);
}

// In the three seconds before the match: it doesn't begin, and nothing of it stays.
TEST_F(PublicRoomManagerTest, WhoIsPutOutIsNotTakenToTheMatch) {
  // A case without a type stands for losing the mediator: the room is gone, but listeners hear
  // nothing and no alert opens.
  const struct {
    const Type* type;
    const char *json, *heard;
  } cases[] = {
      {Type::PUBLIC_ROOM_CLOSED, "{}", "Closed "},
      {Type::PLAYER_LEFT_FROM_PUBLIC_ROOM, R"({"playerId": 1})", "MeLeft "},
      {Type::PLAYER_BAN_TYPE_CHANGED, R"({"userId": 1, "operationUsername": "Mo", "isBanned": true})",
       "MeLeft "},
      {nullptr, "", ""},
  };
  BaseController::StartActivity(ActivityType::MAIN);
  Wait(1);
  for (const auto& test : cases) {
    Join();
    // This begins the wait before the match, with its dialog. The match is set by hand so that
    // there is something to clear away.
    Rooms().OnGameSocketConnect();
    Wait(0.5f);
    EXPECT_TRUE(Get<VersusDialog>());
    GameManager::GetInstance()->SetMatch(std::make_shared<Match>());
    test.type ? Feed(test.type, test.json) : DisconnectMediatorSocket();
    EXPECT_EQ(TakeHeard(), test.heard);
    EXPECT_FALSE(known.publicRoom) << test.json;
    // After a lost mediator the match is left unchecked; only being put out by a message has to
    // clear it.
    if (test.type) {
      EXPECT_FALSE(known.match) << test.json;
    }
    // With the half second before, four seconds have passed, more than the three of the countdown.
    // A start that was still pending would have left the main activity by now.
    Wait(3.5f);
    EXPECT_FALSE(Get<VersusDialog>()) << test.json;
    EXPECT_EQ(GetOpenActivity(), "MAIN") << test.json;
    EXPECT_EQ(TakeAlert(), test.type != nullptr) << test.json;
  }
}

TEST_F(PublicRoomManagerTest, AGameServerOutOfReachGivesThePlaceBack) {
  Join();
  // The failure has to give the place back at once: the room is cleared without any answer from
  // the mediator.
  Rooms().OnGameSocketConnectFail({});
  EXPECT_EQ(TakeSent(), "PUBLIC_ROOM_PLAYER_COULD_NOT_CONNECT_TO_GAME_SERVER ");
  EXPECT_EQ(TakeHeard(), "MeLeft ") << "the chat leaves the room, too";
  EXPECT_TRUE(TakeAlert());
  EXPECT_FALSE(known.publicRoom);
}

TEST_F(PublicRoomManagerTest, EachListBelongsToItsRequest) {
  GetPublicRoomsRequestData request;
  // The responses fed here don't say which request they answer, so they are matched by order: the
  // first one belongs to the first request, and the second is still waiting.
  const int first = Rooms().RequestRooms(request), second = Rooms().RequestRooms(request);
  Feed(Type::GET_PUBLIC_ROOMS_RESPONSE);
  EXPECT_TRUE(Rooms().IsAnswerTo(first));
  EXPECT_FALSE(Rooms().IsAnswerTo(second));
  // A new connection drops the requests still open. Otherwise the next response would be counted
  // as the second's, and the third would wait in vain.
  Rooms().OnMediatorSocketConnect();  // the second is lost
  const int third = Rooms().RequestRooms(request);
  Feed(Type::GET_PUBLIC_ROOMS_RESPONSE);
  EXPECT_TRUE(Rooms().IsAnswerTo(third));
}

}  // namespace
