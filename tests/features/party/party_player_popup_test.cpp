#include "features/party/party_player_popup.h"

#include "tests/features/rooms/room_screens.h"
#include "ui/alert_dialog.h"

namespace {

struct PartyPlayerPopupTest : RoomScreensTest {
  // By a tap on the friend beside me.
  PartyPlayerPopup& OpenMenu() {
    Tap(page.Find<Node>("Character4/CharacterLayout"));
    Wait(0.5f);
    return *Get<PartyPlayerPopup>();
  }

  MainFragment& page = activity->StartFragment<MainFragment>();
};

TEST_F(PartyPlayerPopupTest, TheAdminKicksAMemberAfterAQuestion) {
  Wait(0.5f);
  Say(R"({"type": 422, "isSuccess": true, "party": {"players": [{"id": 1, "isAdmin": true}]}})");
  Say(R"({"type": 403, "player": {"id": 2, "username": "Ines"}})");
  Wait(1);
  for (const char* answer : {"NegativeButton", "PositiveButton"}) {
    Tap(OpenMenu().Find<Node>("KickButton"));
    Wait(1);
    EXPECT_FALSE(Get<PartyPlayerPopup>());
    TakeSent();
    Tap(Get<AlertDialog>()->Find<Node>(answer));
    EXPECT_EQ(TakeSent(), answer[0] == 'N' ? "" : "{\"type\":407,\"userId\":2}\n");
    Wait(1);
  }
  OpenMenu();
  Say(R"({"type": 408, "userId": 2})");
  Wait(0.5f);
  EXPECT_FALSE(Get<PartyPlayerPopup>()) << "the member has gone";
}

}  // namespace
